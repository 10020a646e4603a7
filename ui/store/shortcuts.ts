import { createSlice, type PayloadAction, type Store } from '@reduxjs/toolkit'
import { Environment } from '../../share/constant/environment'
import type { KeyInput } from '../../share/types/keyInput'

/** A command's key. */
export type ShortcutRecord = {
  name: string
  isCtrlPressed: boolean
  isAltPressed: boolean
  isShiftPressed: boolean
  keyCode: number
  /** The key as menus write it. */
  windows: string
  mac: string
}

/** The key as the running system writes it. */
export const getKeyLabel = ({ mac, windows }: ShortcutRecord): string => (Environment.isDarwin ? mac : windows)

type PressedKey = Pick<ShortcutRecord, 'isCtrlPressed' | 'isAltPressed' | 'isShiftPressed' | 'keyCode'>

/** A view that wants keys, for as long as it is shown. */
export type ShortcutTaker = {
  takerId: string
  shortcuts: ShortcutRecord[]
  /** Whether keys that the taker does not claim reach nobody below it. */
  preventDefault?: boolean
  /** Whether a text is being typed. No other taker is raised above this one, for the press may be in that text. */
  isTyping?: boolean
}

/** The taker of the editor's commands. Panels with keys of their own raise it when the designer goes on elsewhere. */
export const GlobalShortcutName = 'globalShortcut'

/** The taker's id for a key that nobody takes. */
export const EMPTY_TAKER = 'empty'

type ShortcutsState = {
  /** The views that want keys, of which the last one is asked first. */
  shortcutsTaken: ShortcutTaker[]
  dispatchedShortcut: { takerId: string; shortcut: ShortcutRecord | PressedKey }
}
type WithShortcuts = { shortcuts: ShortcutsState }

const noKey: PressedKey = { isCtrlPressed: false, isAltPressed: false, isShiftPressed: false, keyCode: 0 }
const initialState: ShortcutsState = {
  shortcutsTaken: [],
  dispatchedShortcut: { takerId: EMPTY_TAKER, shortcut: noKey },
}

const shortcutsSlice = createSlice({
  name: 'shortcuts',
  initialState,
  reducers: {
    initShortcutsSlice: () => initialState,
    takeKeyboard(state, { payload }: PayloadAction<ShortcutTaker & { withoutFocus?: boolean }>) {
      const { withoutFocus, ...taker } = payload
      if (withoutFocus) {
        state.shortcutsTaken.unshift(taker)
      } else {
        state.shortcutsTaken.push(taker)
      }
    },
    rebaseKeyboard(state, { payload: name }: PayloadAction<string>) {
      const id = getShortcutsTakerId(name)
      const raised = state.shortcutsTaken.filter(({ takerId }) => takerId === id)
      const others = state.shortcutsTaken.filter(({ takerId }) => takerId !== id)
      const typing = others.findIndex(({ isTyping }) => isTyping)
      others.splice(typing < 0 ? others.length : typing, 0, ...raised)
      // Work by keyboard raises its view at each key, which mostly changes nothing.
      if (others.some(({ takerId }, at) => takerId !== state.shortcutsTaken[at]?.takerId)) {
        state.shortcutsTaken = others
      }
    },
    releaseKeyboard(state, { payload: id }: PayloadAction<string>) {
      state.shortcutsTaken = state.shortcutsTaken.filter(({ takerId }) => takerId !== id)
    },
    keyDown(state, { payload: key }: PayloadAction<KeyInput>) {
      const pressed: PressedKey = {
        isCtrlPressed: key.ctrlKey || (Environment.isDarwin && key.metaKey),
        isAltPressed: key.altKey,
        isShiftPressed: key.shiftKey,
        keyCode: key.which,
      }
      state.dispatchedShortcut = getShortcutTaker(state.shortcutsTaken, pressed)
    },
    keyHandled(state) {
      state.dispatchedShortcut = initialState.dispatchedShortcut
    },
  },
})

export const shortcutsReducer = shortcutsSlice.reducer
export const { initShortcutsSlice, takeKeyboard, rebaseKeyboard, releaseKeyboard, keyDown, keyHandled } =
  shortcutsSlice.actions

export function getShortcutTaker(
  takers: readonly ShortcutTaker[],
  pressed: PressedKey,
): ShortcutsState['dispatchedShortcut'] {
  for (const { takerId, shortcuts, preventDefault } of takers.toReversed()) {
    const shortcut = shortcuts.find(
      record =>
        record.keyCode === pressed.keyCode &&
        record.isCtrlPressed === pressed.isCtrlPressed &&
        record.isAltPressed === pressed.isAltPressed &&
        record.isShiftPressed === pressed.isShiftPressed,
    )
    if (shortcut) {
      return { takerId, shortcut: { ...shortcut } }
    }
    if (preventDefault) {
      break
    }
  }
  return { takerId: EMPTY_TAKER, shortcut: pressed }
}

/** Whether the view of this name would get the key now. */
export const isTakenBy = ({ shortcuts }: WithShortcuts, key: ShortcutRecord, name: string): boolean =>
  getShortcutTaker(shortcuts.shortcutsTaken, key).takerId === getShortcutsTakerId(name)

/** Whether a letter typed without a further key is a command's now. */
export const isLetterTaken = ({ shortcuts }: WithShortcuts, keyCode: number, isShiftPressed: boolean): boolean =>
  getShortcutTaker(shortcuts.shortcutsTaken, { ...noKey, keyCode, isShiftPressed }).takerId !== EMPTY_TAKER

/** Whether the designer works in the view of this name and not on the layers. Views above both take no part. */
export function isRaised({ shortcuts }: WithShortcuts, name: string): boolean {
  const findPlace = (wanted: string) =>
    shortcuts.shortcutsTaken.findIndex(({ takerId }) => takerId === getShortcutsTakerId(wanted))
  return findPlace(name) > findPlace(GlobalShortcutName)
}

// Takers that can be raised again by their name, when the designer works in their panel.
const takerIds = new Map<string, string>()
export const setShortcutsTakerName = (name: string, takerId: string) => void takerIds.set(name, takerId)
export const getShortcutsTakerId = (name: string) => takerIds.get(name)
export const removeShortcutsTaker = (name: string) => void takerIds.delete(name)

type Callback = (name: string, isRepeated: boolean) => void
const callbacks = new Map<string, Callback>()

/** Calls back for each key of a taker, again and again for a held one. Gives the function that ends it. */
export function onShortcut(takerId: string, callback: Callback): () => void {
  callbacks.set(takerId, callback)
  return () => void callbacks.delete(takerId)
}

/**
 * Brings a key press to its taker at once, because a view that hears of it only at its next drawing would lose the
 * second of two quick presses. Gives false when nobody wants the key.
 */
export function pressKey(
  { dispatch, getState }: Pick<Store<WithShortcuts>, 'dispatch' | 'getState'>,
  key: KeyInput,
): boolean {
  dispatch(keyDown(key))
  const { takerId, shortcut } = getState().shortcuts.dispatchedShortcut
  dispatch(keyHandled())
  if ('name' in shortcut) {
    console.log(`[shortcut]matched ${shortcut.name}`)
    callbacks.get(takerId)?.(shortcut.name, key.repeat ?? false)
  }
  return takerId !== EMPTY_TAKER
}
