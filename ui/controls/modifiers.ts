import { Environment } from '../../share/constant/environment'

export type Modifiers = { ctrlKey: boolean; metaKey: boolean; shiftKey: boolean }

const NONE: Modifiers = { ctrlKey: false, metaKey: false, shiftKey: false }

/** Whether a press picks or drags. The other buttons, and a click with Ctrl on macOS, only open the menu. */
export const isMainPress = ({ button, ctrlKey }: Modifiers & { button: number }): boolean =>
  button === 0 && !(Environment.isDarwin && ctrlKey)

/** The modifiers for picking with the right button. Shift can be a part of the menu key, and then it picks no more. */
export const getMenuModifiers = (event: Modifiers & { button: number }): Modifiers =>
  event.button === 2 ? event : NONE

/** The key that picks one more. */
export const isCtrl = ({ ctrlKey, metaKey }: Modifiers): boolean => (Environment.isDarwin ? metaKey : ctrlKey)
