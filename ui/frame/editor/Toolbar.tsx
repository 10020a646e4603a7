import {
  BringToFront,
  ChevronDown,
  Group,
  LayoutGrid,
  LoaderCircle,
  type LucideIcon,
  Package,
  Plus,
  SendToBack,
  Smartphone,
  SquaresIntersect,
  Stethoscope,
  Ungroup,
  Watch,
} from 'lucide-react'
import { getAddMenu } from '../../command/addCommands'
import type { Command } from '../../command/command'
import { backwardButton, forwardButton, groupCommand, maskCommand, ungroupCommand } from '../../command/layerCommands'
import { mainMenu } from '../../command/menus'
import { closeProjectCommand } from '../../command/projectCommands'
import { diagnosisButton, publishButton, runOnDeviceButton } from '../../command/runCommands'
import { IconButton } from '../../controls/Button'
import { CustomMenu } from '../../controls/menu/CustomMenu'
import { getLineName, isLineEnabled, runLine } from '../../controls/menu/menuLine'
import { ToolBarButton } from '../../controls/ToolBarButton'
import { Tooltip } from '../../controls/Tooltip'
import { Wordmark } from '../../controls/Wordmark'
import { useAppSelector, useAppStore } from '../../store/hooks'
import type { RootState } from '../../store/rootReducer'
import { getMemoryFootPrintState, getRunOnDeviceState } from '../../store/select/editor'
import { getProfileType } from '../../store/select/settings'
import { MainMenu } from '../MainMenu'
import styles from './Toolbar.module.css'

export const Toolbar = () => (
  <nav className={styles.toolbar}>
    <ToolBarLayoutLeft />
    <ToolBarLayoutCenter />
    <ToolBarLayoutRight />
  </nav>
)

function ToolBarLayoutLeft() {
  const store = useAppStore()
  return (
    <div className={styles.group}>
      <MainMenu menuInfos={mainMenu} />
      <IconButton label="Go to Dashboard" size="large" onClick={() => runLine(closeProjectCommand, store)}>
        <LayoutGrid className="icon s20" />
      </IconButton>
      <Wordmark />
    </div>
  )
}

const ToolBarLayoutCenter = () => (
  <div className={styles.group}>
    <AddComponent />
    <CommandButton command={forwardButton} icon={BringToFront} />
    <CommandButton command={backwardButton} icon={SendToBack} />
    <CommandButton command={groupCommand} icon={Group} />
    <CommandButton command={ungroupCommand} icon={Ungroup} />
    <CommandButton command={maskCommand} icon={SquaresIntersect} />
  </div>
)

const AddComponent = () => (
  <CustomMenu
    menuInfos={getAddMenu}
    button={
      <ToolBarButton className={styles.add}>
        <span className={styles.plus}>
          <Plus className="icon s18" />
        </span>
        <span className={styles.caption}>
          Add Component
          <ChevronDown className="icon s12" />
        </span>
      </ToolBarButton>
    }
  />
)

function ToolBarLayoutRight() {
  const isWatch = useAppSelector(getProfileType) === 'watch'
  return (
    <div className={styles.group}>
      {isWatch && <CommandButton command={diagnosisButton} icon={Stethoscope} isRunning={getMemoryFootPrintState} />}
      {isWatch ? <CommandButton command={publishButton} icon={Package} /> : <span className={styles.emptyPlace} />}
      <CommandButton command={runOnDeviceButton} icon={isWatch ? Watch : Smartphone} isRunning={getRunOnDeviceState} />
    </div>
  )
}

type CommandButtonProps = {
  command: Command
  icon: LucideIcon
  /** While this holds, the button shows that it is at work, and can't be pressed again. */
  isRunning?: (state: RootState) => boolean
}

function CommandButton({ command, icon: Icon, isRunning }: CommandButtonProps) {
  const store = useAppStore()
  const isEnabled = useAppSelector(state => isLineEnabled(command, state))
  const isBusy = useAppSelector(state => isRunning?.(state) ?? false)
  const hint = useAppSelector(state => command.tooltipForSemantic?.(state))
  return (
    <Tooltip title={hint ?? ''}>
      <ToolBarButton
        disabled={!isEnabled}
        aria-busy={isBusy}
        aria-description={hint}
        data-once={!command.isRepeated || undefined}
        onClick={isBusy ? undefined : () => runLine(command, store)}
      >
        {isBusy ? <LoaderCircle className="icon s20 busy" /> : <Icon className="icon s20" />}
        {getLineName(command)}
      </ToolBarButton>
    </Tooltip>
  )
}
