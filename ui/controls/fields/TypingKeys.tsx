import { basicTextInputShortcutInfos, TabShortcut } from '../../store/shortcutRecords'
import type { ShortcutRecord } from '../../store/shortcuts'
import { Shortcut } from '../Shortcut'

const KEYS = [...basicTextInputShortcutInfos, TabShortcut]

/** While it is shown, the keys that edit a text do nothing else. */
export const TypingKeys = ({ more = [] }: { more?: readonly ShortcutRecord[] }) => (
  <Shortcut shortcuts={[...KEYS, ...more]} callback={() => {}} isTyping />
)
