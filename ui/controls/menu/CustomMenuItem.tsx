import { Menu } from '@base-ui/react/menu'
import { Check, ChevronRight, Info } from 'lucide-react'
import { useAppSelector, useAppStore } from '../../store/hooks'
import { getToolTipVisibility } from '../../store/select/preferences'
import { getKeyLabel } from '../../store/shortcuts'
import { classes } from '../classes'
import { Tooltip } from '../Tooltip'
import styles from './CustomMenu.module.css'
import { chooseLine, getLineName, isLineEnabled, type LineLook, type MenuLine, type Submenu } from './menuLine'
import { leaveShownLetter } from './shownLetters'
import { clickBelow, keepWay } from './submenuWay'

/** A line of a menu that does something. */
export function CustomMenuItem({ line, close }: { line: MenuLine; close: () => void }) {
  const store = useAppStore()
  const { isEnabled, isChecked } = useLineState(line)
  const { shortcut, rightMenuIcon: RightIcon, tooltipForSemantic } = line
  const hint = useAppSelector(state => tooltipForSemantic?.(state))
  return (
    <Menu.Item
      className={getItemClass}
      disabled={!isEnabled}
      {...(isChecked !== undefined && { role: 'menuitemcheckbox', 'aria-checked': isChecked })}
      aria-keyshortcuts={shortcut && getKeyLabel(shortcut)}
      aria-description={hint}
      // The menu has gone before the line acts.
      closeOnClick={false}
      onClick={() => chooseLine(line, store, close)}
    >
      <Pictures line={line} isChecked={isChecked} />
      {getLineName(line)}
      {line.hasNews && <News hasNews={line.hasNews} />}
      {hint ? <Hint text={hint} /> : <Key line={line} />}
      {RightIcon && <RightIcon className={classes('icon s12', styles.hint)} />}
    </Menu.Item>
  )
}

/** A line that opens others beside it. */
export function SubmenuItem({ submenu }: { submenu: Submenu }) {
  const { getState } = useAppStore()
  const { isEnabled, isChecked } = useLineState(submenu)
  return (
    <Menu.SubmenuTrigger
      className={getItemClass}
      disabled={!isEnabled}
      onMouseMove={keepWay}
      onMouseDown={keepWay}
      onClick={clickBelow}
      // The line has the focus while the pointer has opened the lines beside it.
      onKeyDown={event => leaveShownLetter(event, getState())}
    >
      <Pictures line={submenu} isChecked={isChecked} />
      {submenu.name}
      {submenu.hasNews && <News hasNews={submenu.hasNews} />}
      <ChevronRight className={classes('icon s14', styles.arrow)} />
    </Menu.SubmenuTrigger>
  )
}

const getItemClass = ({ highlighted, disabled }: { highlighted: boolean; disabled: boolean }): string =>
  classes(styles.item, highlighted && !disabled && 'on-color')

const useLineState = (line: LineLook) => ({
  isEnabled: useAppSelector(state => isLineEnabled(line, state)),
  /** Nothing for a line that can't be checked. */
  isChecked: useAppSelector(state => line.isChecked?.(state)),
})

function Pictures({ line, isChecked }: { line: LineLook; isChecked: boolean | undefined }) {
  const { leftMenuIcon: Icon, color, isIndented = isChecked !== undefined } = line
  return (
    <>
      {Icon && <Icon className="icon s14" />}
      {isIndented && <span className={styles.mark}>{isChecked && <Check className="icon s14" />}</span>}
      {color && <span className={styles.color} style={{ background: color }} />}
    </>
  )
}

const News = ({ hasNews }: Required<Pick<LineLook, 'hasNews'>>) =>
  useAppSelector(hasNews) && <span role="img" aria-label="New" className="dot" />

const Key = ({ line: { shortcut } }: { line: MenuLine }) =>
  shortcut && (
    <span aria-hidden="true" className={styles.key}>
      {getKeyLabel(shortcut)}
    </span>
  )

/** A mark that tells more, in place of the key. */
const Hint = ({ text }: { text: string }) =>
  useAppSelector(getToolTipVisibility) && (
    <Tooltip title={text} side="right" align="start">
      <span className={styles.hint}>
        <Info className="icon s14" />
      </span>
    </Tooltip>
  )
