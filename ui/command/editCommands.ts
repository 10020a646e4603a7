/*
 * Defines the commands for undo, the clipboard, deletion, selection, styles and swapping media,
 * and the edit menu made of them. A command joins a key or a name with a rule that reads the state
 * and a `run` that gets the store. The same objects serve the menus and the keys: `keyCommands`
 * gathers the exports of this module that have a `shortcut`, so a new command must be exported by
 * itself to answer its key.
 */
import { Environment } from '../../share/constant/environment'
import type { MenuEntry } from '../controls/menu/menuLine'
import {
  defaultClipboardStyleType,
  duplicateSelected,
  type StyleKey,
  styleCopySelected,
  stylePasteSelected,
  toggleStyleCopyInfo,
} from '../store/clipboard'
import { canDoRedo, canDoUndo, redo, undo } from '../store/history'
import { getStyleCopyInfo } from '../store/select/clipboard'
import * as rules from '../store/select/editRules'
import { isSwapMediaPossible } from '../store/select/selection'
import * as keys from '../store/shortcutRecords'
import { deleteSelected } from '../store/watchface/layerTree'
import { setSelectedElementAll } from '../store/watchface/selection'
import { swapMedia } from './chooseMedia'
import { copy, cut, paste } from './clipboard'
import { type Command, edit, send } from './command'
import { groupingCommands } from './layerCommands'

export const undoCommand: Command = {
  shortcut: keys.UndoShortcut,
  isEnabled: canDoUndo,
  isRepeated: true,
  run: send(undo),
}
export const redoCommand: Command = {
  shortcut: keys.RedoShortcut,
  isEnabled: canDoRedo,
  isRepeated: true,
  run: send(redo),
}

/**
 * Besides removing the layers in one undo step, cutting empties the system clipboard, so that the
 * next paste takes these layers.
 */
export const cutCommand: Command = { shortcut: keys.CutShortcut, isEnabled: rules.canDoCut, run: cut }
export const copyCommand: Command = { shortcut: keys.CopyShortcut, isEnabled: rules.canDoCopy, run: copy }
export const pasteCommand: Command = {
  shortcut: keys.PasteShortcut,
  isEnabled: rules.canDoPaste,
  // Pasting may wait for another program's files. `void` lets the promise go, so the layers or the
  // dialog can appear after `run` has returned.
  run: store => void paste(store),
}
export const duplicateCommand: Command = {
  shortcut: keys.DuplicateShortcut,
  isEnabled: rules.canDoCopy,
  run: send(duplicateSelected),
}

/**
 * Shares its rule and action with `backspaceCommand`; a change here is needed there too.
 */
export const deleteCommand: Command = {
  shortcut: keys.DeleteShortcut,
  isEnabled: rules.canDoDelete,
  run: edit(deleteSelected),
}
/** The only delete key of a Mac; elsewhere it does nothing. */
export const backspaceCommand: Command = {
  shortcut: keys.BackspaceShortcut,
  isEnabled: rules.canDoDelete,
  run: Environment.isDarwin ? edit(deleteSelected) : () => {},
}

/** The commands for a right click on layers. */
export const clipboardCommands: readonly Command[] = [
  cutCommand,
  copyCommand,
  pasteCommand,
  duplicateCommand,
  deleteCommand,
]

export const selectAllCommand: Command = { shortcut: keys.SelectAllShortcut, run: send(setSelectedElementAll) }

/**
 * Takes the style of a single layer: with none or two selected it is disabled.
 */
export const styleCopyCommand: Command = {
  shortcut: keys.StyleCopyShortcut,
  isEnabled: rules.canDoStyleCopy,
  run: send(styleCopySelected),
}
export const stylePasteCommand: Command = {
  shortcut: keys.StylePasteShortcut,
  isEnabled: rules.canDoStylePaste,
  run: send(stylePasteSelected),
}
/** Chooses whether a pasted style brings this part of it along. */
const pickStyle = (style: StyleKey): Command => ({
  name: style.charAt(0).toUpperCase() + style.slice(1),
  // Read from the state at each call, so the menu below can be built once and still show the
  // current choice.
  isChecked: state => getStyleCopyInfo(state)[style],
  staysOpen: true,
  run: send(() => toggleStyleCopyInfo({ style })),
})

/**
 * Has no key, so `keyCommands` passes it over and it is reached through menus.
 */
export const swapMediaCommand: Command = {
  name: 'Swap Media',
  isEnabled: isSwapMediaPossible,
  opensFiles: true,
  run: swapMedia,
}

/**
 * The spread makes a separate copy of the style command for its submenu, and the key is still
 * answered by the exported one. The parts of a style follow in the key order of
 * `defaultClipboardStyleType`.
 */
export const editMenu: readonly MenuEntry[] = [
  undoCommand,
  redoCommand,
  cutCommand,
  copyCommand,
  pasteCommand,
  {
    name: 'Style Copy',
    subMenuInfos: [
      { ...styleCopyCommand, isIndented: true },
      ...(Object.keys(defaultClipboardStyleType) as StyleKey[]).map(pickStyle),
    ],
  },
  stylePasteCommand,
  ...groupingCommands,
  { name: 'Swap Media', subMenuInfos: [swapMediaCommand] },
]
