import { Menu } from '@base-ui/react/menu'
import { type ComponentProps, type KeyboardEvent, type RefObject, useState } from 'react'
import { useAppStore } from '../../store/hooks'
import { Shortcut } from '../Shortcut'
import styles from './CustomMenu.module.css'
import { CustomMenuItem, SubmenuItem } from './CustomMenuItem'
import { chooseLine, isLineEnabled, isMenuLine, type MenuEntry, type MenuInfos, type Submenu } from './menuLine'
import { leaveShownLetter } from './shownLetters'

type EntriesProps = {
  menuInfos: MenuInfos
  isOpen: boolean
  /** Takes the whole menu from the screen, at once. */
  close: () => void
  isSubmenu?: boolean
}
type MenuFrameProps = EntriesProps & {
  place?: Pick<
    ComponentProps<typeof Menu.Positioner>,
    'anchor' | 'side' | 'align' | 'sideOffset' | 'alignOffset' | 'collisionAvoidance'
  >
  /** Gets the focus back when the menu closes. */
  opener?: RefObject<HTMLElement | null>
  container?: ComponentProps<typeof Menu.Portal>['container']
}

/** The open list of a menu, or of an entry that opens another one. */
export function MenuFrame({ place, opener, container, ...entries }: MenuFrameProps) {
  const { getState } = useAppStore()
  const close = () => {
    entries.close()
    const target = opener?.current
    if (target) {
      opener.current = null
      // A pressed line takes the focus once more.
      queueMicrotask(() => target.focus())
    }
  }
  return (
    <Menu.Portal container={container}>
      <Menu.Positioner {...place} collisionPadding={4}>
        <Menu.Popup
          className={styles.menu}
          finalFocus={() => opener?.current ?? false}
          onKeyDown={event => {
            keepTabInside(event)
            leaveShownLetter(event, getState())
          }}
        >
          <Entries {...entries} close={close} />
        </Menu.Popup>
      </Menu.Positioner>
    </Menu.Portal>
  )
}

/** Tab would lead out of the menu, and of the dialog around it. */
function keepTabInside(event: KeyboardEvent): void {
  if (event.key === 'Tab') {
    event.preventDefault()
  }
}

/** A view of its own, which begins anew with each opening. */
function Entries({ menuInfos, isOpen, close, isSubmenu = false }: EntriesProps) {
  const { getState } = useAppStore()
  const [entries] = useState(() => (typeof menuInfos === 'function' ? menuInfos(getState()) : menuInfos))
  return (
    <>
      {isOpen && <MenuKeys entries={entries} close={close} isSubmenu={isSubmenu} />}
      {splitByTitle(entries).map((group, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: some begin with a divider, which has nothing but its place
        <Group key={index} entries={group} close={close} />
      ))}
    </>
  )
}

/** A title belongs to the lines up to the next divider. */
function splitByTitle(entries: readonly MenuEntry[]): MenuEntry[][] {
  const groups: MenuEntry[][] = [[]]
  for (const entry of entries) {
    if (entry === 'divider' || isTitle(entry)) {
      groups.push([])
    }
    groups.at(-1)?.push(entry)
  }
  return groups
}

const isTitle = (entry: MenuEntry | undefined): boolean => typeof entry === 'object' && 'title' in entry

function Group({ entries, close }: { entries: readonly MenuEntry[]; close: () => void }) {
  const lines = entries.map((entry, index) => (
    // biome-ignore lint/suspicious/noArrayIndexKey: the same
    <Entry key={index} entry={entry} close={close} />
  ))
  return isTitle(entries[0]) ? <Menu.Group>{lines}</Menu.Group> : lines
}

function Entry({ entry, close }: { entry: MenuEntry; close: () => void }) {
  if (entry === 'divider') {
    return <Menu.Separator className={styles.divider} />
  }
  if ('title' in entry) {
    return <Menu.GroupLabel className={styles.title}>{entry.title}</Menu.GroupLabel>
  }
  return 'subMenuInfos' in entry ? (
    <CustomHoverMenu submenu={entry} close={close} />
  ) : (
    <CustomMenuItem line={entry} close={close} />
  )
}

/** The first line lies beside the entry, in spite of the room above it. */
const BESIDE = { alignOffset: -4 }

/** A submenu opens beside its entry, as soon as that is reached. */
function CustomHoverMenu({ submenu, close }: { submenu: Submenu; close: () => void }) {
  const [isOpen, setIsOpen] = useState(false)
  return (
    <Menu.SubmenuRoot open={isOpen} onOpenChange={setIsOpen}>
      <SubmenuItem submenu={submenu} />
      <MenuFrame menuInfos={submenu.subMenuInfos} isOpen={isOpen} close={close} place={BESIDE} isSubmenu />
    </Menu.SubmenuRoot>
  )
}

/** The keys that the menu shows work while it is open, and no other key reaches what lies behind it. */
function MenuKeys({
  entries,
  close,
  isSubmenu,
}: { entries: readonly MenuEntry[] } & Omit<EntriesProps, 'menuInfos' | 'isOpen'>) {
  const store = useAppStore()
  const lines = entries.filter(isMenuLine)
  const press = (key: string) => {
    // "Lock" and "Unlock" share a key, and only one of them can be chosen.
    const line = lines.find(line => line.shortcut?.name === key && isLineEnabled(line, store.getState()))
    if (line) {
      chooseLine(line, store, close)
    }
  }
  return (
    <Shortcut
      shortcuts={lines.flatMap(({ shortcut }) => shortcut ?? [])}
      callback={press}
      preventDefault={!isSubmenu}
    />
  )
}
