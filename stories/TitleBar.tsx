import { TitleBar } from '../ui/frame/TitleBar'
import { setIsMaximizedWindow } from '../ui/store/editor/editor'
import { setProjectName } from '../ui/store/projects'
import { WithFace } from './page/WithFace'

const show = (projectName: string, isMaximized = false) => (
  <WithFace
    prepare={({ dispatch }) => {
      dispatch(setProjectName({ projectName, isSaveAs: false }))
      dispatch(setIsMaximizedWindow(isMaximized))
    }}
  >
    <TitleBar />
  </WithFace>
)

export const WithoutProject = () => show('')
export const MaximizedWithProject = () => show('Tidewater', true)
export const LongestName = () => show('時計'.repeat(60))
