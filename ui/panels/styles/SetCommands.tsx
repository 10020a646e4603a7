/*
 * Lays out the foot of the set list, with merging and dividing at one end and the stacking order
 * at the other. Each button gets a whole command, so nothing here decides what it does.
 */
import { BringToFront, Merge, SendToBack, Split } from 'lucide-react'
import {
  backwardSetCommand,
  divideSetCommand,
  forwardSetCommand,
  mergeSetCommand,
} from '../../command/styleSetCommands'
import { CommandButton } from '../../controls/menu/CommandButton'
import styles from './SetList.module.css'

export const SetCommands = () => (
  <footer className={styles.foot}>
    <CommandButton command={mergeSetCommand} icon={Merge} />
    <CommandButton command={divideSetCommand} icon={Split} />
    <span className="spacer" />
    <CommandButton command={forwardSetCommand} icon={BringToFront} />
    <CommandButton command={backwardSetCommand} icon={SendToBack} />
  </footer>
)
