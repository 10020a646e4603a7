import { Menu } from '@base-ui/react/menu'
import type { ReactElement } from 'react'
import { useAppSelector, useAppStore } from '../../store/hooks'
import { classes } from '../classes'
import styles from './CustomMenu.module.css'
import { getKeyLabel, getLineName, type MenuEntry, type MenuLine, runLine } from './menuLine'

/** A button that opens a list of commands. */
export function CustomMenu({ button, entries }: { button: ReactElement; entries: readonly MenuEntry[] }) {
  return (
    <Menu.Root>
      <Menu.Trigger render={button} />
      <Menu.Portal>
        <Menu.Positioner sideOffset={4} align="start">
          <Menu.Popup className={styles.menu}>
            {entries.map((entry, index) =>
              entry === 'divider' ? (
                // biome-ignore lint/suspicious/noArrayIndexKey: dividers have nothing but their place
                <Menu.Separator key={index} className={styles.divider} />
              ) : (
                <CustomMenuItem key={getLineName(entry)} line={entry} />
              ),
            )}
          </Menu.Popup>
        </Menu.Positioner>
      </Menu.Portal>
    </Menu.Root>
  )
}

function CustomMenuItem({ line }: { line: MenuLine }) {
  const store = useAppStore()
  const isEnabled = useAppSelector(state => line.isEnabled?.(state) ?? true)
  return (
    <Menu.Item
      className={({ highlighted, disabled }) => classes(styles.item, highlighted && !disabled && 'on-color')}
      disabled={!isEnabled}
      aria-keyshortcuts={line.shortcut && getKeyLabel(line.shortcut)}
      onClick={() => runLine(line, store)}
    >
      {getLineName(line)}
      {line.shortcut && (
        <span aria-hidden="true" className={styles.key}>
          {getKeyLabel(line.shortcut)}
        </span>
      )}
    </Menu.Item>
  )
}
