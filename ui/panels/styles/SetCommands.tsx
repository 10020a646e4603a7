import { BringToFront, type LucideIcon, Merge, SendToBack, Split } from 'lucide-react'
import type { Command } from '../../command/command'
import {
  backwardSetCommand,
  divideSetCommand,
  forwardSetCommand,
  mergeSetCommand,
} from '../../command/styleSetCommands'
import { IconButton } from '../../controls/Button'
import { runLine } from '../../controls/menu/menuLine'
import { useAppSelector, useAppStore } from '../../store/hooks'
import styles from './SetList.module.css'

/** What can be done with the selected rows. */
export const SetCommands = () => (
  <footer className={styles.foot}>
    <CommandButton command={mergeSetCommand} icon={Merge} />
    <CommandButton command={divideSetCommand} icon={Split} />
    <span className="spacer" />
    <CommandButton command={forwardSetCommand} icon={BringToFront} />
    <CommandButton command={backwardSetCommand} icon={SendToBack} />
  </footer>
)

function CommandButton({ command, icon: Icon }: { command: Command; icon: LucideIcon }) {
  const store = useAppStore()
  const isEnabled = useAppSelector(state => command.isEnabled?.(state) ?? true)
  return (
    <IconButton size="small" label={command.name ?? ''} disabled={!isEnabled} onClick={() => runLine(command, store)}>
      <Icon className="icon s14" />
    </IconButton>
  )
}
