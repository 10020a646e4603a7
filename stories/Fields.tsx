import { type ReactNode, useState } from 'react'
import { ButtonTextSmall } from '../ui/controls/Button'
import { CollapseComponent } from '../ui/controls/CollapseComponent'
import { NumberField } from '../ui/controls/fields/NumberField'
import { SearchField } from '../ui/controls/fields/SearchField'
import { TextField } from '../ui/controls/fields/TextField'
import { HighlightedText } from '../ui/controls/HighlightedText'
import { SelectList } from '../ui/controls/list/SelectList'
import { Slider } from '../ui/controls/Slider'
import { LocalizationTextField } from '../ui/controls/textIds/LocalizationTextField'
import { usePressStep } from '../ui/controls/usePressStep'
import { dispatchUndoable } from '../ui/store/dispatchUndoable'
import { useAppDispatch, useAppSelector } from '../ui/store/hooks'
import { getAllElementIds } from '../ui/store/select/face'
import { selectProperty } from '../ui/store/select/selectedValues'
import { getSelectedIds } from '../ui/store/select/selection'
import { setUserStringResource } from '../ui/store/stringResource'
import { setCurrentElementsProperty } from '../ui/store/watchface/properties'
import { changeCurrentElements } from '../ui/store/watchface/selection'
import { WithFace } from './page/WithFace'

const getWidths = selectProperty('dimension', 'width')
const getHeights = selectProperty('dimension', 'height')

/** Fields that are bound to the selected layers, as in a panel: all that one press changes is one step. */
export const InPanel = () => (
  <WithFace face="rectangles" selected={[0]}>
    <Panel />
  </WithFace>
)

function Panel() {
  const dispatch = useAppDispatch()
  const selection = useAppSelector(getSelectedIds).join()
  const set = (propName: 'width' | 'height') => (propValue: number) =>
    dispatchUndoable(dispatch, setCurrentElementsProperty({ category: 'dimension', propName, propValue }))
  return (
    <aside {...usePressStep()} style={{ display: 'grid', gap: 8, width: 250, padding: 20, background: 'var(--panel)' }}>
      {useAppSelector(getAllElementIds).map((id, index) => (
        <ButtonTextSmall key={id} onClick={() => dispatch(changeCurrentElements({ elements: [id] }))}>
          Layer {index}
        </ButtonTextSmall>
      ))}
      <NumberField
        key={`width ${selection}`}
        title="Width"
        selector={getWidths}
        min={0}
        max={450}
        decimalPoint={0}
        onChange={set('width')}
      />
      <Slider key={`height ${selection}`} label="Height" selector={getHeights} max={450} onChange={set('height')} />
    </aside>
  )
}

/** Fields for a Text ID in a form, off, and in rows of a list, with the designer's texts in the store. */
export const TextIds = () => (
  <WithFace prepare={({ dispatch }) => dispatch(setUserStringResource(TEXTS))}>
    <TextIdPage />
  </WithFace>
)

function TextIdPage() {
  const [id, setId] = useState('ID_TIDE_HIGH')
  const field = { textId: id, onChange: setId, resetValue: '' }
  return (
    <main style={{ display: 'grid', gap: 16, width: 250, padding: 20, background: 'var(--panel)' }}>
      <LocalizationTextField {...field} deletable />
      <LocalizationTextField {...field} disabled />
      <LocalizationTextField {...field} isSelected={false} />
      <div className="on-color" style={{ padding: '0 8px', borderRadius: 6, background: 'var(--pick)' }}>
        <LocalizationTextField {...field} isSelected resettable onTogglePanel={() => {}} />
      </div>
    </main>
  )
}

const TEXTS = {
  default: {
    ID_APP_LABEL: 'Meridian',
    ID_DIAL: 'Dial',
    ID_TIDE_HIGH: 'High tide',
    ID_TIDE_LOW: 'Low tide, which may be a long text',
    constructor: 'A name as good as any other',
  },
}

const Row = ({ title, children }: { title: string; children: ReactNode }) => (
  <div
    style={{
      display: 'grid',
      gridTemplateColumns: '100px repeat(6, 140px)',
      gap: 16,
      alignItems: 'end',
      lineHeight: 'var(--control)',
      height: 46,
    }}
  >
    <span>{title}</span>
    {children}
  </div>
)

/** Each field with a value, off, mixed, wrong and with tags. A typed value goes to all fields of the row. */
export const All = () => (
  <WithFace>
    <Page />
  </WithFace>
)

function Page() {
  const [numbers, setNumbers] = useState([177.5])
  const [texts, setTexts] = useState(['Meridian'])
  const [folder, setFolder] = useState('/faces')
  const [search, setSearch] = useState('')
  const [expression, setExpression] = useState('[SEC] * 0.5')
  const [tagged, setTagged] = useState('[HOUR_0_23_Z]:[MIN_Z] is now')
  const [kind, setKind] = useState('analog')
  const [sort, setSort] = useState(['created', 'ascending'])
  const [zone, setZone] = useState(100)
  const chooseSort = (value: string, _index: number, group = 0) => setSort(sort.with(group, value))
  const number = { onChange: (value: number) => setNumbers([value]), decimalPoint: 1, symbol: 'X', label: 'X' }
  const text = { label: 'Name', onChange: (value: string) => setTexts([value]) }
  return (
    <main style={{ padding: 20, background: 'var(--panel)', height: '100vh', display: 'grid', alignContent: 'start' }}>
      <Row title="Text">
        <TextField {...text} values={texts} clearButton />
        <TextField {...text} values={texts} disabled />
        <TextField {...text} values={['a', 'b']} onTagChange={text.onChange} />
        <TextField {...text} values={texts} isWrong />
        <TextField title="Text" values={[tagged]} onTagChange={setTagged} onChange={setTagged} />
        <TextField
          label="Folder"
          values={[folder]}
          onChangeDynamic={setFolder}
          onChange={text => setFolder(text || '/start')}
        />
      </Row>
      <Row title="Search">
        <SearchField value={search} onChange={setSearch} />
        <p>
          <HighlightedText text="Steps Value" search={search || 'ste'} />
        </p>
      </Row>
      <Row title="Number">
        <NumberField {...number} values={numbers} />
        <NumberField {...number} values={numbers} disabled />
        <NumberField {...number} values={[1, 2]} tagSelector={() => [expression, '']} onTagChange={setExpression} />
        <NumberField {...number} values={numbers} isWrong />
        <NumberField
          {...number}
          values={numbers}
          label="Angle"
          title="Angle"
          unit="°"
          symbol=""
          tagSelector={() => [expression]}
          onTagChange={setExpression}
        />
        <NumberField {...number} values={numbers} tagSelector={() => [expression]} onTagChange={setExpression} />
      </Row>
      <Row title="List">
        <SelectList label="Type" values={[kind]} options={KINDS} onChange={setKind} />
        <SelectList label="Type" values={[kind]} options={KINDS} onChange={setKind} disabled />
        <SelectList label="Type" values={['analog', 'digital']} options={KINDS} onChange={setKind} />
        <SelectList label="Type" values={[kind]} options={KINDS} onChange={setKind} isWrong />
        <SelectList label="Sort" values={sort} options={SORTS} onChange={chooseSort} />
        <SelectList title="Zone" values={[zone]} options={ZONES} onChange={setZone} />
      </Row>
      <Row title="Slider">
        <Slider values={numbers} max={360} onChange={value => setNumbers([value])} />
        <Slider values={numbers} max={360} onChange={value => setNumbers([value])} disabled />
        <Slider values={[50, 80]} onChange={() => {}} />
        <Slider values={numbers} max={360} scale={HUES} onChange={value => setNumbers([value])} />
      </Row>
      <div style={{ width: 250, marginTop: 16 }}>
        <CollapseComponent title="Placement">
          <NumberField {...number} values={numbers} />
        </CollapseComponent>
        <CollapseComponent title="Folded" open={false}>
          Hidden
        </CollapseComponent>
        <CollapseComponent title="Off, and with a title that is too long" enabled={false}>
          Hidden
        </CollapseComponent>
      </div>
    </main>
  )
}

const option = (label: string) => ({ label, value: label.toLowerCase() })
const KINDS = [option('Analog'), option('Digital'), option('Both of them, in a name that is too long for a row')]
const SORTS = [
  { label: 'Key', options: [option('Last opened'), { label: 'Date created', value: 'created' }, option('Name')] },
  { label: 'Order', options: [option('Ascending'), option('Descending')] },
]
const ZONES = Array.from({ length: 222 }, (_, value) => ({ label: `${'ABCDEF'[value % 6]}${value} Zone`, value }))
const HUES = 'linear-gradient(90deg, #4cc, #44c, #c4c, #c44, #cc4, #4c4, #4cc)'
