import { TitleBar } from '../ui/frame/TitleBar'

export const WithoutProject = () => <TitleBar title="Olzara" isMaximized={false} />
export const MaximizedWithProject = () => <TitleBar title="Tidewater" isMaximized />
export const LongestName = () => <TitleBar title={'時計'.repeat(60)} isMaximized={false} />
