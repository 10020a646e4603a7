import { type ComponentProps, type ComponentType, useState } from 'react'
import { askToOverwrite } from '../share/util/projectNames'
import { LinkButton } from '../ui/controls/Button'
import { BottomSaveProject } from '../ui/controls/dialog/BottomButton'
import { Contents } from '../ui/controls/dialog/Contents'
import { Popup } from '../ui/controls/dialog/Popup'
import { NumberField } from '../ui/controls/fields/NumberField'
import { SelectList } from '../ui/controls/list/SelectList'
import { NoticeDialog, WarningDialog } from '../ui/dialogs/message/MessageDialog'
import type { MessageOptions } from '../ui/store/dialogs'
import { WithFace } from './page/WithFace'

type View = ComponentType<{ options: MessageOptions; onClose: () => void }>
const show = (options: MessageOptions, View: View = WarningDialog) => (
  <WithFace>
    <View options={options} onClose={() => {}} />
  </WithFace>
)

export const Warning = () => show({ msg: 'Invalid project file.' })
export const Question = () => show({ msg: askToOverwrite('Face'), cancelable: true })
export const Done = () => show({ msg: 'Install Success', icon: 'Complete' }, NoticeDialog)
export const LongWord = () => show({ msg: `/home/${'folder'.repeat(300)}` })
export const HigherThanWindow = () => show({ msg: 'One more line.\n'.repeat(200), cancelable: true })

const frame = (props: Omit<ComponentProps<typeof Popup>, 'title'> & { title?: string }) => (
  <WithFace>
    <Popup {...props} />
  </WithFace>
)

export const Save = () =>
  frame({
    title: 'Save',
    content: <Contents message="Save Project?" />,
    bottom: <BottomSaveProject onClick={() => {}} />,
  })
export const Untitled = () => {
  const [isSilenced, setIsSilenced] = useState(false)
  return frame({
    content: (
      <Contents
        message="Rotation is reset."
        subText="It follows the path."
        subWarningText="This can't be undone."
        doNotShowAgain={{ value: isSilenced, onChange: setIsSilenced }}
      />
    ),
  })
}

export const Reopened = () => (
  <WithFace>
    <ReopenedPage />
  </WithFace>
)
function ReopenedPage() {
  const [isOpen, setIsOpen] = useState(false)
  return (
    <>
      <LinkButton onClick={() => setIsOpen(true)}>Open</LinkButton>
      {isOpen && (
        <Popup title="Open" cancelable isRisky content={<Contents message="" />} onClose={() => setIsOpen(false)} />
      )}
    </>
  )
}

/** The second dialog takes the place of the first. */
export const InTurn = () => (
  <WithFace>
    <InTurnPage />
  </WithFace>
)
function InTurnPage() {
  const [open, setOpen] = useState('')
  return (
    <>
      <LinkButton onClick={() => setOpen('First')}>Open</LinkButton>
      {open === 'First' && <Popup title="First" content="" onClose={() => setOpen('Second')} />}
      {open === 'Second' && <Popup title="Second" content="" onClose={() => setOpen('')} />}
    </>
  )
}

/** Two dialogs, the front one with a place for each kind of focus, and their answers. */
export const Keys = () => (
  <WithFace>
    <KeysPage />
  </WithFace>
)
const PRESETS = [20, 55].map(value => ({ label: `${value}`, value }))
function KeysPage() {
  const [answers, setAnswers] = useState<string[]>([])
  const [width, setWidth] = useState(20)
  const [isFrontOpen, setIsFrontOpen] = useState(false)
  const [isSilenced, setIsSilenced] = useState(false)
  const answer = (name: string) => (isConfirmed: boolean) => setAnswers(before => [...before, `${name} ${isConfirmed}`])
  const content = (
    <>
      <NumberField label="Width" values={[width]} onChange={setWidth} />
      <SelectList label="Preset" values={[width]} options={PRESETS} onChange={setWidth} />
      <Contents message="" doNotShowAgain={{ value: isSilenced, onChange: setIsSilenced }} />
    </>
  )
  const wishes = new URLSearchParams(location.search)
  const looks = { draggable: wishes.has('draggable'), backdropAutoClose: wishes.has('outside') }
  return (
    <>
      <output>{answers.join(', ')}</output>
      <Popup
        title="Behind"
        content={<LinkButton onClick={() => setIsFrontOpen(true)}>Open another one</LinkButton>}
        onClose={answer('behind')}
      />
      {isFrontOpen && <Popup title="Front" cancelable {...looks} content={content} onClose={answer('front')} />}
    </>
  )
}
