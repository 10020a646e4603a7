/*
 * Shows one list of entries twice, as the menu of a button and as the contextual menu of the page.
 * Entries made by line add their name to chosen, which is printed on the page, while the ruler and
 * pivot entries change the store instead. A right click passes through open into the store, with
 * an id that must equal the popupId of the ContextualMenu. The Shortcut on the page writes 'Behind
 * the menu', which shows when a key press got past an open menu.
 */
import { Ellipsis } from 'lucide-react'
import { type MouseEvent, useState } from 'react'
import { IconButton } from '../ui/controls/Button'
import { ContextualMenu } from '../ui/controls/menu/ContextualMenu'
import { CustomMenu } from '../ui/controls/menu/CustomMenu'
import type { MenuEntry, MenuLine } from '../ui/controls/menu/menuLine'
import { Shortcut } from '../ui/controls/Shortcut'
import { changeContextualMenuState } from '../ui/store/editor/editor'
import { useAppDispatch } from '../ui/store/hooks'
import { toggleElementPivotVisibility, toggleRulerVisibility } from '../ui/store/preferences'
import { getElementPivotVisibility, getRulerVisibility } from '../ui/store/select/preferences'
import * as keys from '../ui/store/shortcutRecords'
import { WithFace } from './page/WithFace'

/** Counts the chosen lines, for whoever tries the menu. */
const Page = () => {
  const dispatch = useAppDispatch()
  const [chosen, setChosen] = useState<string[]>([])
  // rest is spread last, so it can replace the shortcut and run as well as add fields.
  const line = (shortcut: (typeof keys)['CutShortcut'], rest?: Partial<MenuLine>): MenuEntry => ({
    shortcut,
    // A name in rest goes before the shortcut's own, so the line for unlocking is recorded as
    // 'Unlock'. The updater form builds on the latest list, even if run was made in an earlier
    // drawing.
    run: () => setChosen(before => [...before, rest?.name ?? shortcut.name]),
    ...rest,
  })
  const menuInfos: MenuEntry[] = [
    line(keys.CutShortcut),
    line(keys.CopyShortcut),
    line(keys.PasteShortcut, { isEnabled: () => false }),
    line(keys.SaveProjectShortcut, {
      isEnabled: () => false,
      tooltipForSemantic: () => 'This project is read-only.',
    }),
    line(keys.LockUnlockLayerShortcut, { name: 'Lock', isEnabled: () => false }),
    line(keys.LockUnlockLayerShortcut, { name: 'Unlock' }),
    'divider',
    { title: 'Time & Date' },
    {
      name: 'View',
      subMenuInfos: [
        {
          name: 'Show Rulers',
          isChecked: getRulerVisibility,
          staysOpen: true,
          // isChecked reads from the store what this toggles, and staysOpen is set so that the
          // mark can be seen changing.
          run: store => store.dispatch(toggleRulerVisibility()),
        },
        {
          shortcut: keys.ShowPivotShortcut,
          isChecked: getElementPivotVisibility,
          staysOpen: true,
          run: store => store.dispatch(toggleElementPivotVisibility()),
        },
        { name: 'More', isIndented: true, subMenuInfos: [line(keys.GroupShortcut)] },
      ],
    },
    { name: 'Guides', isEnabled: () => false, subMenuInfos: [line(keys.GroupShortcut)] },
  ]
  const open = (event: MouseEvent) => {
    // Without this the browser would open its own context menu as well.
    event.preventDefault()
    dispatch(changeContextualMenuState({ id: 'story', x: event.pageX, y: event.pageY }))
  }
  return (
    <main style={{ height: '100vh', padding: 20 }} onContextMenu={open}>
      <CustomMenu
        menuInfos={menuInfos}
        button={
          <IconButton label="Open Main Menu" size="large">
            <Ellipsis className="icon s20" />
          </IconButton>
        }
      />
      <Shortcut shortcuts={[keys.GroupShortcut]} callback={() => setChosen(before => [...before, 'Behind the menu'])} />
      <output>{chosen.join(', ')}</output>
      <ContextualMenu popupId="story" menuInfos={menuInfos} />
    </main>
  )
}

export const All = () => (
  <WithFace>
    <Page />
  </WithFace>
)
