import { runLine } from '../controls/menu/menuLine'
import { Shortcut } from '../controls/Shortcut'
import { useAppStore } from '../store/hooks'
import type { Command } from './command'

type CommandKeysProps = {
  /** The name under which this view takes keys. */
  name: string
  /** Commands with a key. Their keys are read once. */
  commands: readonly Command[]
}

/** Runs the commands by their keys for as long as this view is shown. */
export function CommandKeys({ name, commands }: CommandKeysProps) {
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
