/*
 * Builds the keyboard shortcuts while the module loads and derives from them the lists of keys
 * that matter to text fields. Each makeShortcut call turns a key code and two labels into a
 * record, adds it to a shared array and returns that same object. The letter list is filtered from
 * the array once, so a shortcut made below the filter would not enter it. The text-field list
 * takes in that result and names its other records by hand. The array must stand above the first
 * call and the two bounds above the filter, or loading throws.
 */
import type { ShortcutRecord } from './shortcuts'

/**
 * Both bounds are inclusive. The key codes of the figures run from 48 to 57 and those of the
 * letters from 65 to 90, so Delete at 46 and F9 at 120 fall outside.
 */
const DIGIT_0 = 48
const LETTER_Z = 90
const records: ShortcutRecord[] = []

/** A record for each key that does something. Menus and tooltips show its name and label. */
export const NewProjectShortcut = makeShortcut('New Project', 78, 'Ctrl + N', '⌘ + N')
export const OpenProjectShortcut = makeShortcut('Open Project', 79, 'Ctrl + O', '⌘ + O')
export const SaveProjectShortcut = makeShortcut('Save', 83, 'Ctrl + S', '⌘ + S')
/**
 * Shares key code 83 with Save. Only the Shift in the Windows label tells the two records apart,
 * so editing that label changes the key combination and not just the text.
 */
export const SaveAsProjectShortcut = makeShortcut('Save as', 83, 'Ctrl + Shift + S', '⌘ + ⇧ + S')
export const CloseProjectShortcut = makeShortcut('Close', 87, 'Ctrl + W', '⌘ + W')
export const QuitShortcut = makeShortcut('Quit', 81, 'Ctrl + Q', '⌘ + Q')
export const UndoShortcut = makeShortcut('Undo', 90, 'Ctrl + Z', '⌘ + Z')
export const RedoShortcut = makeShortcut('Redo', 89, 'Ctrl + Y', '⌘ + Y')
export const CutShortcut = makeShortcut('Cut', 88, 'Ctrl + X', '⌘ + X')
export const CopyShortcut = makeShortcut('Copy', 67, 'Ctrl + C', '⌘ + C')
export const PasteShortcut = makeShortcut('Paste', 86, 'Ctrl + V', '⌘ + V')
export const DuplicateShortcut = makeShortcut('Duplicate', 68, 'Ctrl + D', '⌘ + D')
export const StyleCopyShortcut = makeShortcut('Style Copy', 67, 'Ctrl + Shift + C', '⌘ + ⇧ + C')
export const StylePasteShortcut = makeShortcut('Style Paste', 86, 'Ctrl + Shift + V', '⌘ + ⇧ + V')
export const GroupShortcut = makeShortcut('Group', 71, 'Ctrl + G', '⌘ + G')
export const UngroupShortcut = makeShortcut('Ungroup', 71, 'Ctrl + Shift + G', '⌘ + ⇧ + G')
export const MaskShortcut = makeShortcut('Mask', 77, 'Ctrl + M', '⌘ + M')
export const UnmaskShortcut = makeShortcut('Unmask', 77, 'Ctrl + Shift + M', '⌘ + ⇧ + M')
export const ShowHideLayerShortcut = makeShortcut('Show/Hide Layer', 72, 'Ctrl + Shift + H', '⌘ + ⇧ + H')
export const RunOnDeviceShortcut = makeShortcut('Run on Device', 120, 'F9', 'F9')
/**
 * Key code 121 serves three combinations: alone here, with Ctrl, Shift and Alt for Feature Flags,
 * and with Shift for the second menu record.
 */
export const BuildShortcut = makeShortcut('Publish', 121, 'F10', 'F10')
export const ShowPivotShortcut = makeShortcut('Show Pivot', 80, 'Ctrl + P', '⌘ + P')
export const SelectAllShortcut = makeShortcut('Select All', 65, 'Ctrl + A', '⌘ + A')
/**
 * Codes 219, 220 and 221 are the keys [, \ and ] on a US keyboard. Code 221 has three records:
 * Ctrl moves forward, Ctrl with Alt brings to front, and Ctrl with Shift aligns right.
 */
export const BringToFrontShortcut = makeShortcut('Bring to Front', 221, 'Ctrl + Alt + ]', ' ⌘ + ⌥ + ]')
export const BringForwardShortcut = makeShortcut('Forward', 221, 'Ctrl + ]', '⌘ + ]')
export const SendBackwardShortcut = makeShortcut('Backward', 219, 'Ctrl + [', '⌘ + [')
export const SendToBackShortcut = makeShortcut('Send to Back', 219, 'Ctrl + Alt + [', ' ⌘ + ⌥ + [')
export const AlignCenterShortcut = makeShortcut('Align Center', 220, 'Ctrl + \\', '⌘ + \\')
/**
 * Code 187 is the key that holds = and +. The label names only Ctrl, so isShiftPressed is false.
 */
export const ZoomInShortcut = makeShortcut('Zoom in', 187, 'Ctrl + +', '⌘ + +')
export const ZoomOutShortcut = makeShortcut('Zoom out', 189, 'Ctrl + -', '⌘ + -')
export const FitInWindowShortcut = makeShortcut('Fit in Window', 48, 'Ctrl + 0', '⌘ + 0')
export const ActualSizeShortcut = makeShortcut('Actual Size(100%)', 49, 'Ctrl + 1', '⌘ + 1')
export const LockUnlockLayerShortcut = makeShortcut('Lock/Unlock', 76, 'Ctrl + Shift + L', '⌘ + ⇧ + L')
export const DeleteShortcut = makeShortcut('Delete', 46, 'Del', 'Del')
export const BackspaceShortcut = makeShortcut('Backspace', 8, 'Backspace', 'Backspace')
export const MoveLeftObjectShortcut = makeShortcut('Move Left Object', 37, '←', '←')
export const MoveUpObjectShortcut = makeShortcut('Move Up Object', 38, '↑', '↑')
export const MoveRightObjectShortcut = makeShortcut('Move Right Object', 39, '→', '→')
export const MoveDownObjectShortcut = makeShortcut('Move Down Object', 40, '↓', '↓')
export const MoveLongLeftObjectShortcut = makeShortcut('Move Long Left Object', 37, 'Shift + ←', '⇧ ←')
export const MoveLongUpObjectShortcut = makeShortcut('Move Long Up Object', 38, 'Shift + ↑', '⇧ ↑')
export const MoveLongRightObjectShortcut = makeShortcut('Move Long Right Object', 39, 'Shift + →', '⇧ →')
export const MoveLongDownObjectShortcut = makeShortcut('Move Long Down Object', 40, 'Shift + ↓', '⇧ ↓')
/**
 * Code 32 lies below DIGIT_0, so the letter filter passes over the space bar and
 * basicTextInputShortcutInfos has to name this record itself.
 */
export const HandToolShortcut = makeShortcut('Hand Tool', 32, 'Spacebar', 'Spacebar')
export const LeftAlignShortcut = makeShortcut('Left Align', 219, 'Ctrl + Shift + [', '⌘ + ⇧ + [')
export const CenterAlignShortcut = makeShortcut('Center Align', 220, 'Ctrl + Shift + \\', '⌘ + ⇧ + \\')
export const RightAlignShortcut = makeShortcut('Right Align', 221, 'Ctrl + Shift + ]', '⌘ + ⇧ + ]')
export const JusifyShortcut = makeShortcut('Justify', 74, 'Ctrl + Shift + J', '⌘ + ⇧ + J')
export const FeatureFlagsShortcut = makeShortcut('Feature Flags', 121, 'Ctrl + Shift + Alt + F10', '⇧  ⌘ + ⌥ + F10')
export const PrintXmlShortcut = makeShortcut('print XML', 118, 'F7', 'F7')
export const OpenTagsShortcut = makeShortcut('Tags', 40, 'Alt + ↓', '⌥ + ↓')
export const EnterKeyShortcut = makeShortcut('Enter', 13, 'Enter', 'Enter')
export const EscapeKeyShortcut = makeShortcut('Escape', 27, 'Escape', 'Escape')
/**
 * From here to Add Analog Clock the labels are bare letters. With neither Ctrl nor Alt and with
 * codes from 65 to 88, these eleven records make up the whole of alphabetShortcutInfos.
 */
export const AddTextShortcut = makeShortcut('Add Text', 84, 'T', 'T')
export const AddImageShortcut = makeShortcut('Add Image', 73, 'I', 'I')
export const AddRectangleShortcut = makeShortcut('Add Rectangle', 82, 'R', 'R')
export const AddRoundRectangleShortcut = makeShortcut('Add Round Rectangle', 79, 'O', 'O')
export const AddEllipseShortcut = makeShortcut('Add Ellipse', 69, 'E', 'E')
export const AddProgressBarShortcut = makeShortcut('Add Progress Bar', 80, 'P', 'P')
export const AddAnimationShortcut = makeShortcut('Add Animation', 78, 'N', 'N')
export const AddMultimediaShortcut = makeShortcut('Add Multimedia', 85, 'U', 'U')
export const AddIndexShortcut = makeShortcut('Add Index', 88, 'X', 'X')
export const AddIcuDateShortcut = makeShortcut('Add Icu Date and Time', 70, 'F', 'F')
export const AddAnalogClockShortcut = makeShortcut('Add Analog Clock', 65, 'A', 'A')
export const PageUpShortcut = makeShortcut('PageUp', 33, 'PgUp', 'PgUp')
export const PageDownShortcut = makeShortcut('PageDown', 34, 'PgDn', 'PgDn')
export const HomeShortcut = makeShortcut('Home', 36, 'Home', 'Home')
export const EndShortcut = makeShortcut('End', 35, 'End', 'End')
export const TabShortcut = makeShortcut('Tab', 9, 'Tab', 'Tab')

/** The two ways to open a menu by keyboard. */
export const menuShortcutInfos: readonly ShortcutRecord[] = [
  makeShortcut('Menu', 93, 'Menu', 'Menu'),
  makeShortcut('Menu', 121, 'Shift + F10', '⇧ + F10'),
]

/** The keys that also type a letter or a figure. */
export const alphabetShortcutInfos: readonly ShortcutRecord[] = records.filter(
  ({ isCtrlPressed, isAltPressed, keyCode }) =>
    !isCtrlPressed && !isAltPressed && keyCode >= DIGIT_0 && keyCode <= LETTER_Z,
)

/** The keys that a focused text field keeps for itself. */
export const basicTextInputShortcutInfos: readonly ShortcutRecord[] = [
  ...alphabetShortcutInfos,
  CopyShortcut,
  CutShortcut,
  DeleteShortcut,
  BackspaceShortcut,
  EnterKeyShortcut,
  EscapeKeyShortcut,
  HandToolShortcut,
  MoveDownObjectShortcut,
  MoveLeftObjectShortcut,
  MoveRightObjectShortcut,
  MoveUpObjectShortcut,
  MoveLongDownObjectShortcut,
  MoveLongLeftObjectShortcut,
  MoveLongRightObjectShortcut,
  MoveLongUpObjectShortcut,
  PasteShortcut,
  SelectAllShortcut,
  RedoShortcut,
  UndoShortcut,
]

/** Makes a record, whose modifiers are read from the label. */
function makeShortcut(name: string, keyCode: number, windows: string, mac: string): ShortcutRecord {
  // Only the Windows label is searched, so the Mac label has to be kept in step by hand. The three
  // names on the left depend on the order of the keys in the array: 'Ctrl + Shift + S' gives true
  // for Ctrl, false for Alt and true for Shift. The search minds case, so 'ctrl' would leave its
  // flag false.
  const [isCtrlPressed = false, isAltPressed = false, isShiftPressed = false] = ['Ctrl', 'Alt', 'Shift'].map(key =>
    windows.includes(key),
  )
  const record = { name, isCtrlPressed, isAltPressed, isShiftPressed, keyCode, windows, mac }
  // Without this step a new letter key would be missing from alphabetShortcutInfos, and through it
  // from basicTextInputShortcutInfos.
  records.push(record)
  return record
}
