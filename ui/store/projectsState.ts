import type { ConnectedDevice } from '../../share/types/device'
import type {
  ProjectInfo,
  ProjectListItem,
  ProjectSortKey,
  ProjectSortOrder,
  StarColor,
} from '../../share/types/project'
import type { ProjectSettings } from '../../share/types/projectDocument'
import { NoPassword } from '../../share/util/projectNames'

export type DashboardPage = 'workspace' | 'recent' | 'starred' | 'sample'
export type ViewType = 'grid' | 'list'

/** One page of the launcher: its projects, and their order and filters. */
export type LandingPageInfo = {
  projectList: ProjectListItem[]
  searchText: string
  sortOption: ProjectSortKey
  viewType: ViewType
  sortType: ProjectSortOrder
  /** A kind of project, or "all". */
  pluginType: string
}

/** The work that waits behind the question whether to save. */
export type CallerName = 'new' | 'open' | 'recent' | 'close' | 'closeAll' | 'GoToDashboard' | 'SecondInstance'

export type LeaveRequest = {
  name: CallerName
  open?: false
  /** Whether the designer has already seen a save that does not end. */
  hasWaited?: true
}

/** A project to load. With an `origin` it is a copy of that one. */
export type LoadProjectRequest = {
  password: string
  dirPath: string
  projectName: string
  originDirPath?: string
  originProjectName?: string
}

/** A project to make. Missing settings are those of a watch. */
export type NewProjectRequest = {
  projectName: string
  workspacePath: string
  /** Whether the content is still to be loaded. The launcher stays until then. */
  isCopy?: boolean
} & Partial<Pick<ProjectSettings, 'profileType' | 'shape' | 'width' | 'height'>>

export type NewProjectDialogInfo = {
  open: boolean
  mode: 'New Project' | 'Create Project From'
  sourcePath?: { dirPath: string; projectName: string }
}
type LauncherMessage = { open: boolean; content: string; cancelable: boolean }
type RenameInfo = { oldName: string; newName: string; workspacePath: string }

export type ProjectsState = {
  landingPageInfo: Record<DashboardPage, LandingPageInfo>
  currentPage: DashboardPage
  /** The star of the open project, which the fields up to `presentState` are about. */
  isStarred: StarColor
  /** The name without extension; empty while no project is open. */
  projectName: string
  /** The number of projects that were opened, the same one counted again. */
  opening: number
  /** The folder of the project's file. */
  saveLocation: string
  password: string
  isSaving: boolean
  /** Whether the last save did not reach the disk. */
  hasSaveFailed: boolean
  /** Whether the save waits for the designer, not for a disk. */
  isChoosingPlace: boolean
  /** The number of imports whose files are not in the project yet. */
  imports: number
  /** The fingerprint of the document as it was last loaded or saved. */
  presentState: number
  /** The state of the project's file at that time. */
  file: 'none' | 'writable' | 'readOnly'
  /** Whether a project or one of the launcher's lists is being fetched. */
  isLoading: boolean
  /** Whether the document in the editor is giving way to another. */
  isOpening: boolean
  isMyWorkspaceLoading: boolean
  renameInfo: RenameInfo
  isRunning: boolean
  connectedDeviceList: ConnectedDevice[]
  selectededDevice: { id: string; exposable: boolean }
  saveDialogCallerName: CallerName | ''
  /** Whether a project that came from outside is being opened. */
  isDirectOpenState: boolean
  /** The launcher's entry to which a command applies. */
  selectedProject: ProjectInfo
  workspaceDialogVisibility: boolean
  newProjectDialogInfo: NewProjectDialogInfo
  warningMsgDialogVisibility: LauncherMessage
  duplicateMsgDialogVisibility: LauncherMessage
  deleteMsgDialogVisibility: LauncherMessage
  sampleProjectVisibility: boolean
}

export const initProjectInfo: ProjectInfo = { projectName: '', projectDir: '', isEncrypted: false }
export const NO_MESSAGE: LauncherMessage = { open: false, content: '', cancelable: false }

const makePage = (sortOption: ProjectSortKey): LandingPageInfo => ({
  projectList: [],
  searchText: '',
  sortOption,
  viewType: 'grid',
  sortType: 'ascending',
  pluginType: 'all',
})

export const projectsInitialState: ProjectsState = {
  landingPageInfo: {
    workspace: makePage('date created'),
    recent: makePage('last opened'),
    starred: makePage('last opened'),
    sample: makePage('last opened'),
  },
  currentPage: 'recent',
  isStarred: 'none',
  projectName: '',
  opening: 0,
  saveLocation: '',
  password: NoPassword,
  isSaving: false,
  hasSaveFailed: false,
  isChoosingPlace: false,
  imports: 0,
  presentState: 0,
  file: 'none',
  isLoading: false,
  isOpening: false,
  isMyWorkspaceLoading: false,
  renameInfo: { oldName: '', newName: '', workspacePath: '' },
  isRunning: false,
  connectedDeviceList: [],
  selectededDevice: { id: '', exposable: false },
  saveDialogCallerName: '',
  isDirectOpenState: false,
  selectedProject: initProjectInfo,
  workspaceDialogVisibility: false,
  newProjectDialogInfo: { open: false, mode: 'New Project' },
  warningMsgDialogVisibility: NO_MESSAGE,
  duplicateMsgDialogVisibility: NO_MESSAGE,
  deleteMsgDialogVisibility: NO_MESSAGE,
  sampleProjectVisibility: true,
}
