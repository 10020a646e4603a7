/*
 * Tells what can be pasted, from the system's clipboard or from the editor's own. The system is
 * asked anew on each call, while the rest comes from the store, where one content serves layers
 * and styles and clipboardType tells them apart.
 */
import { getClipboardFormats } from '../../desktop/clipboard'
import type { StyleKey } from '../clipboard'
import type { RootState } from '../rootReducer'

const SUPPORTED_CLIPBOARD_FORMATS: readonly string[] = ['image/png', 'text/uri-list']

/** The formats on the system's clipboard that can be pasted. */
export function getExternalClipboardFormats(): readonly string[] {
  const offered = getClipboardFormats()
  // The order is that of the supported list, so a picture comes before a list of addresses.
  return SUPPORTED_CLIPBOARD_FORMATS.filter(format => offered.includes(format))
}

export const getClipboardContent = ({ clipboard }: RootState): string => clipboard.content
export const hasClipboard = ({ clipboard }: RootState): boolean =>
  clipboard.clipboardType === 'Layer' && clipboard.content !== ''
export const hasStyleClipboard = ({ clipboard }: RootState): boolean =>
  clipboard.clipboardType === 'Style' && clipboard.content !== ''
export const getStyleCopyInfo = ({ clipboard }: RootState): Record<StyleKey, boolean> => clipboard.styleCopyInfo
