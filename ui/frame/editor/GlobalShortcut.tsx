import type { Command } from '../../command/command'
import { developerCommands, keyCommands } from '../../command/keyCommands'
import { runLine } from '../../controls/menu/menuLine'
import { Shortcut } from '../../controls/Shortcut'
import { useAppStore } from '../../store/hooks'
import { GlobalShortcutName } from '../../store/shortcuts'

/** The keys that work anywhere in the editor. */
export const GlobalShortcut = () => (
  <>
    <CommandKeys name={GlobalShortcutName} commands={keyCommands} />
    <CommandKeys name="devShortcut" commands={developerCommands} />
  </>
)

function CommandKeys({ name, commands }: { name: string; commands: readonly Command[] }) {
  const store = useAppStore()
  const press = (key: string, isHeld: boolean) => {
    const command = commands.find(({ shortcut }) => shortcut?.name === key)
    if (command && (!isHeld || command.isRepeated)) {
      console.log(`handleShortcut ${key}`)
      runLine(command, store)
    }
  }
  const shortcuts = commands.flatMap(({ shortcut }) => shortcut ?? [])
  return <Shortcut name={name} shortcuts={shortcuts} callback={press} takesRepeats />
}
