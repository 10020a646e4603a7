import { TitleBar } from '../ui/frame/TitleBar'

export const WithoutProject = () => <TitleBar title="Olzara" isMaximized={false} />
export const MaximizedWithProject = () => <TitleBar title="Tidewater" isMaximized />
