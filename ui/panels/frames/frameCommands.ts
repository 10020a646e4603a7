import type { SequenceFrame } from '../../../share/types/propertyValues'
import { getAddableImages, importFrames } from '../../command/sequences'
import type { MenuEntry, MenuLine } from '../../controls/menu/menuLine'
import { getFrames, removeFrames } from '../../model/elements/sequenceFrames'
import type { AppStore } from '../../store/rootReducer'
import * as keys from '../../store/shortcutRecords'
import { editSequence, getSequence } from './frameEdits'
import type { Picks } from './pickFrame'

/** The part of the panel that outlives a change to another sequence. */
export type FrameDesk = {
  /** The frame that was clicked last: new ones come behind it. -1 for none. */
  last: number
  copied: readonly SequenceFrame[]
  /** Cut frames can be pasted once. */
  isCut: boolean
}

/** The commands for the picked frames, in the menu and with keys. */
export function makeFrameCommands(
  store: AppStore,
  { id, picks, pick, desk }: { id: string; picks: Picks; pick: (picks: Picks) => void; desk: FrameDesk },
): { menu: MenuEntry[]; keys: MenuLine[] } {
  const frames = getSequence(store, id)
  const hasPicks = () => picks.length > 0
  const canRemove = () => hasPicks() && frames.length > 1
  const copyFrames = (isCut: boolean) => {
    desk.copied = getFrames(frames, picks)
    desk.isCut = isCut
  }
  const removePicked = () => {
    // Imported frames can have come before them while the menu was open.
    const picked = picks.flatMap(place => frames[place] ?? [])
    const findPlaces = (all: readonly SequenceFrame[]) => picked.map(frame => all.indexOf(frame))
    editSequence(store, id, all => removeFrames(all, findPlaces(all)))
    pick([])
  }
  const pasteFrames = () => {
    const added = getAddableImages(store, frames.length, desk.copied).map(frame => ({ ...frame }))
    if (added.length > 0) {
      editSequence(store, id, all => all.toSpliced(desk.last + 1, 0, ...added))
      pick([])
      desk.copied = desk.isCut ? [] : desk.copied
    }
  }
  const selectAll = () => pick([...frames.keys()])

  const cut: MenuLine = {
    shortcut: keys.CutShortcut,
    isEnabled: canRemove,
    run: () => {
      copyFrames(true)
      removePicked()
    },
  }
  const copy: MenuLine = { shortcut: keys.CopyShortcut, isEnabled: hasPicks, run: () => copyFrames(false) }
  const paste: MenuLine = {
    shortcut: keys.PasteShortcut,
    isEnabled: () => desk.copied.length > 0,
    run: pasteFrames,
  }
  const insert: MenuLine = {
    name: 'Insert',
    isEnabled: () => picks.length <= 1,
    opensFiles: true,
    run: () => {
      pick(desk.last in frames ? [desk.last] : [])
      importFrames(store, id, desk.last + 1)
    },
  }
  const remove = { isEnabled: canRemove, run: removePicked }
  return {
    menu: [cut, copy, paste, 'divider', insert, { name: 'Remove', ...remove }],
    keys: [
      cut,
      copy,
      paste,
      { shortcut: keys.SelectAllShortcut, run: selectAll },
      { shortcut: keys.DeleteShortcut, ...remove },
      { shortcut: keys.BackspaceShortcut, ...remove },
    ],
  }
}
