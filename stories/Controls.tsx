import { Group, LayoutGrid, TextAlignCenter, TextAlignStart } from 'lucide-react'
import { type ReactNode, useState } from 'react'
import * as buttons from '../ui/controls/Button'
import { CheckBox } from '../ui/controls/CheckBox'
import { ChoiceButtons } from '../ui/controls/ChoiceButtons'
import { Radio } from '../ui/controls/Radio'
import { Tab, Tabs } from '../ui/controls/Tabs'
import { SaveProjectShortcut } from '../ui/store/shortcutRecords'
import { WithFace } from './page/WithFace'

const Row = ({ title, children }: { title: string; children: ReactNode }) => (
  <div style={{ display: 'flex', alignItems: 'center', gap: 24, height: 46 }}>
    <span style={{ width: 100 }}>{title}</span>
    {children}
  </div>
)

/** Each control at rest, picked and off; hover, press and focus come with the hand. */
export const All = () => (
  <WithFace>
    <main style={{ padding: 20, background: 'var(--panel)', height: '100vh' }}>
      <Row title="Answer">
        <buttons.ButtonMediumPrimary>OK</buttons.ButtonMediumPrimary>
        <buttons.ButtonMediumPrimary disabled>OK</buttons.ButtonMediumPrimary>
      </Row>
      <Row title="Other answer">
        <buttons.ButtonMediumSecondary>Cancel</buttons.ButtonMediumSecondary>
        <buttons.ButtonMediumSecondary disabled>Cancel</buttons.ButtonMediumSecondary>
      </Row>
      <Row title="Button in a form">
        <buttons.ButtonTextSmall>Browse</buttons.ButtonTextSmall>
        <buttons.ButtonTextSmall disabled>Browse</buttons.ButtonTextSmall>
        <buttons.ButtonTextId>Text ID</buttons.ButtonTextId>
        <buttons.ButtonTextId activated>Text ID</buttons.ButtonTextId>
        <buttons.ButtonTextId activated selected>
          Text ID
        </buttons.ButtonTextId>
        <buttons.ButtonInInputField>Tags</buttons.ButtonInInputField>
        <buttons.ButtonInInputField activated>Tags</buttons.ButtonInInputField>
      </Row>
      <Row title="Icon button">
        <buttons.IconButton label="Save" shortcut={SaveProjectShortcut}>
          <TextAlignStart className="icon" />
        </buttons.IconButton>
        <buttons.IconButton label="Grid" isOn>
          <LayoutGrid className="icon" />
        </buttons.IconButton>
        <buttons.IconButton label="Off" disabled>
          <LayoutGrid className="icon" />
        </buttons.IconButton>
        <buttons.IconButton label="Large" size="large">
          <Group className="icon s20" />
        </buttons.IconButton>
        <buttons.LinkButton>Create new key</buttons.LinkButton>
      </Row>
      <TabRow />
      <Choices />
    </main>
  </WithFace>
)

function TabRow() {
  const [isAlwaysOn, setIsAlwaysOn] = useState(false)
  return (
    <Row title="Tab">
      <Tabs style={{ padding: 0 }}>
        <Tab label="NORMAL" isSelected={!isAlwaysOn} onClick={() => setIsAlwaysOn(false)} />
        <Tab label="ALWAYS-ON" isSelected={isAlwaysOn} onClick={() => setIsAlwaysOn(true)} />
      </Tabs>
    </Row>
  )
}

const HOURS = [
  { value: '12H', label: '12H' },
  { value: '24H', label: '24H' },
] as const
const ALIGNMENTS = [
  { value: '12H', label: 'Left', icon: <TextAlignStart className="icon s14" /> },
  { value: '24H', label: 'Center', icon: <TextAlignCenter className="icon s14" /> },
] as const

function Choices() {
  const [values, setValues] = useState([true, false, true])
  const [chosen, setChosen] = useState<'12H' | '24H'>('12H')
  const set = (isOn: boolean) => setValues([isOn, isOn, isOn])
  return (
    <>
      <Row title="Check box">
        <CheckBox title="Charging" values={values} onChange={set} />
        <CheckBox title="Outlines" selector={state => [state.editor.alignInWindow]} onChange={() => {}} />
        <CheckBox title="Off" values={[true]} disabled onChange={() => {}} />
      </Row>
      <Row title="One of several">
        <Radio name="hours" value="12H" chosen={chosen} title="12H" onChange={setChosen} />
        <Radio name="hours" value="24H" chosen={chosen} title="24H" onChange={setChosen} />
        <Radio name="off" value="off" chosen="off" title="Off" disabled onChange={() => {}} />
        <ChoiceButtons label="Hours" choices={HOURS} values={[chosen]} onChange={setChosen} />
        <ChoiceButtons label="Align" choices={ALIGNMENTS} values={[chosen]} onChange={setChosen} />
        <ChoiceButtons label="Hours" choices={HOURS} values={[chosen]} disabled onChange={setChosen} />
      </Row>
    </>
  )
}
