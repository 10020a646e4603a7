import { saveProjectSameProjectExistedErrMsg } from '../share/util/projectNames'
import { WarningDialog } from '../ui/dialogs/message/WarningDialog'
import { WithFace } from './page/WithFace'

const show = (msg: string, cancelable?: boolean) => (
  <WithFace>
    <WarningDialog options={{ msg, cancelable }} onClose={() => {}} />
  </WithFace>
)

export const Warning = () => show('Invalid project file.')
export const Question = () => show(saveProjectSameProjectExistedErrMsg, true)
export const LongWord = () => show(`/home/${'folder'.repeat(60)}`)
