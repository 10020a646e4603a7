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

/** One page of the launcher: its projects, and how the designer looks at them. */
export type LandingPageInfo = {
  projectList: ProjectListItem[]
  searchText: string
  sortOption: ProjectSortKey
  viewType: ViewType
  sortType: ProjectSortOrder
  /** A kind of project, or "all". */
  pluginType: string
}

/** What waits behind the question whether to save. */
export type CallerName = 'new' | 'open' | 'recent' | 'close' | 'closeAll' | 'GoToDashboard' | 'SecondInstance'

export type LeaveRequest = {
  name: CallerName
  open?: false
  /** The designer has already seen a save that does not end. */
  hasWaited?: true
}

/** With an origin the project is a copy of that one. */
export type LoadProjectRequest = {
  password: string
  dirPath: string
  projectName: string
  originDirPath?: string
  originProjectName?: string
}

/** What it does not say is that of a watch. */
export type NewProjectRequest = {
  projectName: string
  workspacePath: string
  /** Its content has yet to be loaded, and the launcher stays until then. */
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
  /** Of the open project, as all up to `presentState`. */
  isStarred: StarColor
  /** Without extension; empty while no project is open. */
  projectName: string
  /** Counts the projects that were opened, also the same one again. */
  opening: number
  /** The folder of the project's file. */
  saveLocation: string
  password: string
  isSaving: boolean
  /** The last save did not reach the disk. */
  hasSaveFailed: boolean
  /** The save waits for the designer, not for a disk. */
  isChoosingPlace: boolean
  /** The project goes into another file, which then is its own. */
  isMoving: boolean
  /** How many imports are still to bring their files into the project. */
  imports: number
  /** Fingerprint of the document as it was last loaded or saved. */
  presentState: number
  /** The project's file as it was then. */
  file: 'none' | 'writable' | 'readOnly'
  /** A project or one of the launcher's lists is being fetched. */
  isLoading: boolean
  /** The document in the editor is giving way to another. */
  isOpening: boolean
  isMyWorkspaceLoading: boolean
  renameInfo: RenameInfo
  isRunning: boolean
  connectedDeviceList: ConnectedDevice[]
  selectededDevice: { id: string; exposable: boolean }
  saveDialogCallerName: CallerName | ''
  /** A project that came from outside is being opened. */
  isDirectOpenState: boolean
  /** The launcher's entry that a command is about. */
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
  isMoving: false,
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
