/*
 * Draws a menu command as an icon button that takes its name, shortcut and enabled state from the
 * command, and runs it through runLine at a click.
 */
import type { LucideIcon } from 'lucide-react'
import { useAppSelector, useAppStore } from '../../store/hooks'
import { IconButton } from '../Button'
import { getLineName, isLineEnabled, type MenuLine, runLine } from './menuLine'

type CommandButtonProps = { command: MenuLine; icon: LucideIcon; size?: 'mini' | 'small' }

/** A command that a panel has at hand. Its tooltip tells its name and its key. */
export function CommandButton({ command, icon: Icon, size = 'small' }: CommandButtonProps) {
  const store = useAppStore()
  const isEnabled = useAppSelector(state => isLineEnabled(command, state))
  // React would write a false data attribute as "false", so undefined is what leaves data-once out
  // for repeated commands.
  return (
    <IconButton
      size={size}
      label={getLineName(command)}
      shortcut={command.shortcut}
      disabled={!isEnabled}
      data-once={!command.isRepeated || undefined}
      onClick={() => runLine(command, store)}
    >
      <Icon className="icon s14" />
    </IconButton>
  )
}
