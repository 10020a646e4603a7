import { useEffect } from 'react'
import { TitleBar } from '../ui/frame/TitleBar'
import { setIsMaximizedWindow } from '../ui/store/editor/editor'
import { useAppDispatch } from '../ui/store/hooks'
import { setProjectName } from '../ui/store/projects'
import { WithFace } from './page/WithFace'

const show = (projectName: string, isMaximized = false) => (
  <WithFace>
    <Bar projectName={projectName} isMaximized={isMaximized} />
  </WithFace>
)

function Bar({ projectName, isMaximized }: { projectName: string; isMaximized: boolean }) {
  const dispatch = useAppDispatch()
  useEffect(() => {
    dispatch(setProjectName({ projectName, isSaveAs: false }))
    dispatch(setIsMaximizedWindow(isMaximized))
  }, [dispatch, projectName, isMaximized])
  return <TitleBar />
}

export const WithoutProject = () => show('')
export const MaximizedWithProject = () => show('Tidewater', true)
export const LongestName = () => show('時計'.repeat(60))
