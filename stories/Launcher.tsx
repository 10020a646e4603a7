/*
 * Draws the dashboard over a made-up host, in one state for each export. All stories go through
 * show, which installs the host's answers and gives WithFace a step that sets the workspace path,
 * asks for the project list and then runs the story's own step. The router keeps its location in
 * memory, so a story's route picks the page without touching the browser's address. Dialogs are
 * opened by store actions and drawn by DialogWrapperGroup beside the page.
 */
import { Router } from 'wouter'
import { memoryLocation } from 'wouter/memory-location'
import * as channel from '../share/constant/ipcMessages'
import type { ProjectListItem } from '../share/types/project'
import { provideHost } from '../ui/desktop/hostMessages'
import { DialogWrapperGroup } from '../ui/frame/dialogViews'
import { Dashboard } from '../ui/frame/launcher/Dashboard'
import { type DialogName, openDialog } from '../ui/store/dialogs'
import { setDecryptedDialogInfo, setMigrationInformation, setShowReleaseNote } from '../ui/store/editor/editor'
import { setSoftwareVersionUpdateVisibility } from '../ui/store/persistence'
import { setWorkspacePath } from '../ui/store/preferences'
import {
  loadProjectList,
  setNewProjectDialogInfo,
  setProjectName,
  setSaveDialogState,
  setSearchText,
} from '../ui/store/projects'
import type { AppStore } from '../ui/store/rootReducer'
import { WholePage } from './page/WholePage'
import { WithFace } from './page/WithFace'

const previews = Object.values(
  import.meta.glob<string>('../art/previews/*.png', { query: '?url', import: 'default', eager: true }),
).map(address => decodeURIComponent(new URL(address, location.href).pathname).replace(/^\/@fs/, ''))

const projectDir = '/home/mira/Olzara'
/**
 * The index picks the pictures in rotation and stars every third project from the first on: 0 and
 * 3 are yellow, 1 and 2 are not. The name 'No preview' gives false instead of a picture, and with
 * no previews at all the lookup gives undefined; both end at '/gone.png'.
 */
const make = (projectName: string, index: number): ProjectListItem => ({
  projectInfo: { projectName, projectDir, isEncrypted: projectName.endsWith('_Locked') },
  thumbnail: (projectName !== 'No preview' && previews[index % previews.length]) || '/gone.png',
  isStarred: index % 3 ? 'none' : 'yellow',
})
const SAMPLES = ['Blue Hour', 'Evening Hills', 'Koi Pond', 'Night Run'].map(make)
const FEW = [
  'Meridian',
  'Kiln_Locked',
  'Tide Table',
  'A name that is much longer than the picture above it is wide',
  'No preview',
].map(make)
/**
 * Names count from 1 but the index from 0, so Face 1, Face 4 and Face 7 are the starred ones.
 */
const MANY = Array.from({ length: 300 }, (_, index) => make(`Face ${index + 1}`, index))

type Wishes = {
  projects?: readonly ProjectListItem[]
  route?: string
  prepare?: (store: AppStore) => void
}

/** The real page with a host that knows these projects, but none of their files. */
function show({ projects = FEW, route = 'recent/grid', prepare }: Wishes) {
  provideHost({
    // projectDir passes this test, an empty path does not.
    [channel.IPC_MESSAGE_CHECK_VALID_WORKSPACE]: folder => folder.startsWith('/home/'),
    [channel.IPC_MESSAGE_GET_INITIAL_WORKSPACE_PATH]: () => projectDir,
    // The copy turns the readonly list into an ordinary array and keeps the constants, which
    // several stories share, out of the answer.
    [channel.IPC_MESSAGE_LOAD_PROJECT_LIST]: () => ({ projectList: [...projects], recentList: [] }),
    [channel.IPC_MESSAGE_LOAD_SAMPLE_PROJECT_LIST]: () => SAMPLES,
    [channel.IPC_MESSAGE_CHECK_PROJECT_EXISTENCE]: () => true,
    // No save ever ends by itself.
    [channel.IPC_MESSAGE_SAVE_PROJECT_TO_TEMP_AS_JSON]: () => new Promise(() => {}),
    // Leaves a visible trace in the title, since there is no application window to close here.
    [channel.IPC_MESSAGE_CONFIRM_APP_CLOSE]: () => {
      document.title = 'Closed'
      return true
    },
    [channel.IPC_MESSAGE_READ_OPEN_SOURCE_FILE]: () => 'A package 1.0.0 (MIT)\n\nIts licence.\n\n'.repeat(200),
    'project:details': infos =>
      infos.map(({ projectName }, index) => ({
        path: `${projectDir}/${projectName}.olz`,
        data: `${index + 2} days ago`,
        usedPlugins: projectName === 'Tide Table' ? ['tides'] : undefined,
      })),
  })
  return (
    <WithFace
      prepare={store => {
        store.dispatch(setWorkspacePath({ workspacePath: projectDir }))
        store.dispatch(loadProjectList())
        prepare?.(store)
      }}
    >
      <Router hook={memoryLocation({ path: `/dashboard/${route}` }).hook}>
        <WholePage>
          <Dashboard />
        </WholePage>
        <DialogWrapperGroup />
      </Router>
    </WithFace>
  )
}

export const Recent = () => show({})
export const Lines = () => show({ route: 'recent/list' })
/**
 * The empty array is kept as it is, because the default FEW steps in only for undefined.
 */
export const Empty = () => show({ projects: [], route: 'starred/list' })
/** The host never answers what is in the folder. */
export const Loading = () => show({ route: 'workspace/list' })
export const ThreeHundred = () => show({ projects: MANY })
/**
 * The names are written "Face 29" and "Face 290" to "Face 299", so the capital E finds these
 * eleven only if the search ignores case.
 */
export const Found = () =>
  show({ projects: MANY, prepare: ({ dispatch }) => void dispatch(setSearchText({ info: 'E 29' })) })

/**
 * The type of the options depends on the dialog's name, which is a variable here, so undefined is
 * cast to fit them all. A dialog that cannot do without options needs a story of its own.
 */
const showDialog = (dialog: DialogName) =>
  show({
    prepare: ({ dispatch }) => {
      dispatch(setProjectName({ projectName: 'Meridian', isSaveAs: true }))
      dispatch(openDialog(dialog, undefined as never))
    },
  })
export const NewProject = () =>
  show({ prepare: ({ dispatch }) => void dispatch(setNewProjectDialogInfo({ open: true, mode: 'New Project' })) })
/**
 * Runs after show has set projectDir, so the empty path is the one that stays.
 */
export const Workspace = () =>
  show({ prepare: ({ dispatch }) => void dispatch(setWorkspacePath({ workspacePath: '' })) })
export const SavePrompt = () =>
  show({
    prepare: ({ dispatch }) => {
      // Set before the dialog opens, so that its first drawing already finds this state.
      dispatch(setSaveDialogState({ name: 'closeAll' }))
      dispatch(openDialog('SaveProjectDialog'))
    },
  })
export const Password = () =>
  show({
    prepare: ({ dispatch }) =>
      void dispatch(setDecryptedDialogInfo({ open: true, projectName: 'Kiln_Locked', projectDir })),
  })
export const Protect = () => showDialog('ExportEncryptedDialog')
export const LaterVersion = () => showDialog('OldVersionWarningDialog')
export const Migration = () =>
  show({
    prepare: ({ dispatch }) => {
      const options = { font: true, component: true, lottie: false, removeHR: false, complicationToSlot: false }
      dispatch(setMigrationInformation({ visibility: true, options, fonts: ['Orbit Sans', 'Quill'] }))
    },
  })
export const About = () => showDialog('AboutDialog')
export const AboutOutdated = () =>
  show({
    prepare: ({ dispatch }) => {
      // The flag is the only difference from About, and is set before the same dialog opens.
      dispatch(setSoftwareVersionUpdateVisibility(true))
      dispatch(openDialog('AboutDialog'))
    },
  })
export const ReleaseNote = () => show({ prepare: ({ dispatch }) => void dispatch(setShowReleaseNote(true)) })
export const Licences = () => showDialog('OpenSourceDialog')
