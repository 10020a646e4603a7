import { Ellipsis } from 'lucide-react'
import type { ProjectInfo } from '../../../share/types/project'
import { isSampleFolder } from '../../../share/util/projectNames'
import { IconButton } from '../../controls/Button'
import { CustomMenu } from '../../controls/menu/CustomMenu'
import type { MenuEntry } from '../../controls/menu/menuLine'
import { useAppSelector } from '../../store/hooks'
import { getPluginTypes } from '../../store/select/plugins'
import { getCurrentPage } from '../../store/select/projects'
import * as actions from './projectActions'

type ProjectMenuProps = {
  project: ProjectInfo
  /** A plug-in has set the project up. */
  hasPlugin: boolean
  tabIndex: number
  className?: string
  onRename: () => void
}

/** Commands for a project that is not open. */
export function ProjectMenu({ project, hasPlugin, onRename, ...button }: ProjectMenuProps) {
  const isInWorkspace = useAppSelector(getCurrentPage) === 'workspace'
  const hasKinds = useAppSelector(getPluginTypes).length > 0
  const offer = (isOffered: boolean, ...entries: MenuEntry[]) => (isOffered ? entries : [])
  const line = (name: string, act: actions.ProjectAction): MenuEntry => ({ name, run: store => act(store, project) })
  const menuInfos = [
    ...offer(hasPlugin, line('Plugin Info', actions.showPluginInfo), 'divider'),
    line('Show in Folder', actions.showEntryInFolder),
    ...offer(!isInWorkspace, line('Move to Workspace', actions.moveEntryToWorkspace)),
    line('Duplicate', actions.duplicateEntry),
    // A project that ships with the application keeps its name.
    ...offer(
      !isSampleFolder(project.projectDir),
      line('Rename', store => actions.startRenaming(store, project, onRename)),
    ),
    'divider' as const,
    ...offer(
      hasKinds && !hasPlugin && !project.isEncrypted,
      line('Create project from', actions.createProjectFromEntry),
    ),
    line('Delete', actions.deleteEntry),
  ]
  return (
    <CustomMenu
      menuInfos={menuInfos}
      button={
        <IconButton label="More" {...button}>
          <Ellipsis className="icon" />
        </IconButton>
      }
    />
  )
}
