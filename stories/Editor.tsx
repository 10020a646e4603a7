import { EditorPage } from '../ui/frame/editor/EditorPage'
import { useKeyboardListener } from '../ui/frame/useKeyboardListener'
import { WithFace } from './page/WithFace'

export const WithRectangles = () => (
  <WithFace face="rectangles" selected={[0]}>
    <Page />
  </WithFace>
)
export const Empty = () => (
  <WithFace>
    <Page />
  </WithFace>
)

function Page() {
  useKeyboardListener()
  return <EditorPage />
}
