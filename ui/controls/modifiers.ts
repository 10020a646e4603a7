import { Environment } from '../../share/constant/environment'

export type Modifiers = { ctrlKey: boolean; metaKey: boolean; shiftKey: boolean }

/** Held to pick one more. */
export const isCtrl = ({ ctrlKey, metaKey }: Modifiers): boolean => (Environment.isDarwin ? metaKey : ctrlKey)
