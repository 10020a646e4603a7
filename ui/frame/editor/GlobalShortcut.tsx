import { CommandKeys } from '../../command/CommandKeys'
import { developerCommands, keyCommands } from '../../command/keyCommands'
import { GlobalShortcutName } from '../../store/shortcuts'

/** The keys that work anywhere in the editor. */
export const GlobalShortcut = () => (
  <>
    <CommandKeys name={GlobalShortcutName} commands={keyCommands} />
    <CommandKeys name="devShortcut" commands={developerCommands} />
  </>
)
