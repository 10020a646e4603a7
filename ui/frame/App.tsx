import { TitleBar } from './TitleBar'
import { WindowEdges } from './WindowEdges'

/** The application's root. */
export function App() {
  return (
    <>
      <TitleBar title="Olzara" isMaximized={false} />
      <WindowEdges />
    </>
  )
}
