import { basicTextInputShortcutInfos } from '../../store/shortcutRecords'
import type { ShortcutRecord } from '../../store/shortcuts'
import { Shortcut } from '../Shortcut'

/** While it is shown, the keys that edit a text do nothing else. */
export const TypingKeys = ({ more = [] }: { more?: readonly ShortcutRecord[] }) => (
  <Shortcut shortcuts={[...basicTextInputShortcutInfos, ...more]} callback={() => {}} isTyping />
)
