/*
 * Edits the grid, guideline and snap preferences of the draft. A control sends a patch that is
 * merged into the latest view, and some switches govern others: without the grid its settings are
 * disabled, without outlines the label switch, without snapping the snap targets. The grid colour
 * has a component of its own, since the draft must also remember which colour the entry "Custom"
 * stands for. Choosing that entry opens a mixer instead of setting a colour.
 */
import { useState } from 'react'
import { colorToHex, hexToRgba } from '../../../share/util/colors'
import { CheckBox } from '../../controls/CheckBox'
import { MultiColorPickerDialog } from '../../controls/colors/MultiColorPickerDialog'
import { Form, FormLine, FormList, FormTitle, WideLine } from '../../controls/dialog/Form'
import { TextField } from '../../controls/fields/TextField'
import { OptionText } from '../../controls/list/List'
import { SelectList } from '../../controls/list/SelectList'
import { featureFlags } from '../../model/featureFlags'
import { setDialogPositionInfo } from '../../store/editor/editor'
import { useAppDispatch } from '../../store/hooks'
import type { ViewPreference } from '../../store/preferences'
import styles from './Preferences.module.css'
import { type PreferencePageProps, readGridSpacing } from './preferenceDraft'

const CUSTOM = 'Custom'
/**
 * The last digit keeps these apart from mixed colours, as `isCustomColor` looks at index 8.
 * '#00fffffe' has 'e' there and stays Cyan, whereas a mixed '#00ffffff' has 'f' and becomes the
 * "Custom" entry when Preferences opens again. A new entry ending in 'ff' would blur the two.
 */
const COLORS = [
  { label: 'Cyan', value: '#00fffffe' },
  { label: 'Red', value: '#ff0000fe' },
  { label: 'Magenta', value: '#ff00fffe' },
  { label: 'Yellow', value: '#ffff00fe' },
  { label: 'Light Gray', value: '#d3d3d3fe' },
  { label: 'Black', value: '#000000fe' },
]
const STYLES = [
  { label: 'Lines', value: 'Lines' },
  { label: 'Dashed line', value: 'Dashed line' },
] as const
/**
 * Index 0 gives '1' and index 99 gives '100', so zero cannot be chosen.
 */
const SUBDIVISIONS = Array.from({ length: 100 }, (_, index) => String(index + 1)).map(value => ({
  label: value,
  value,
}))

/**
 * The names of those preferences that are boolean; the others map to never, which drops out of the
 * union. This keeps `box` from being called with 'gridStyle', say, where a check box would write
 * true or false over a text.
 */
type Switch = {
  [Name in keyof ViewPreference]: ViewPreference[Name] extends boolean ? Name : never
}[keyof ViewPreference]

export function ViewPage({ draft, onChange, readDraft }: PreferencePageProps) {
  const { view } = draft
  // Merges into the latest view, so that one patch does not undo another made since the render.
  // The spacing field reads the latest draft too: '2' is no spacing yet, so the last valid value
  // is written again, while '25' is kept and '5000' becomes '1000'.
  const change = (part: Partial<ViewPreference>) => onChange({ view: { ...readDraft().view, ...part } })
  const hasGrid = view.previewGridVisibility
  // Disabling a box leaves its value in the draft, so "Snap to align" returns as it was once
  // snapping is on again. The outline box below does not use this helper because it sets the label
  // switch along with itself, both on and off.
  const box = (name: Switch, title: string, isEnabled = true) => (
    <CheckBox title={title} disabled={!isEnabled} values={[view[name]]} onChange={isOn => change({ [name]: isOn })} />
  )
  return (
    <Form>
      <FormTitle>Grid</FormTitle>
      <FormLine>{box('previewGridVisibility', 'Show grid')}</FormLine>
      <FormLine label="Color">
        <GridColor draft={draft} onChange={onChange} readDraft={readDraft} />
      </FormLine>
      <FormList
        label="Style"
        disabled={!hasGrid}
        options={STYLES}
        values={[view.gridStyle]}
        onChange={gridStyle => change({ gridStyle })}
      />
      <FormLine label="Gridline Every">
        <TextField
          label="Gridline Every"
          disabled={!hasGrid}
          style={{ flex: 'none', width: 88 }}
          values={[view.gridlineEvery]}
          onChangeDynamic={text => change({ gridlineEvery: readGridSpacing(text) ?? readDraft().view.gridlineEvery })}
        />
        <span className={styles.unit}>Pixel</span>
      </FormLine>
      <FormList
        label="Subdivisions"
        disabled={!hasGrid}
        options={SUBDIVISIONS}
        values={[view.subdivisions]}
        onChange={subdivisions => change({ subdivisions })}
      />
      <FormTitle>Guidelines</FormTitle>
      <WideLine>
        <div className={styles.boxes}>
          {box('previewAxesVisibility', 'Show axes')}
          <CheckBox
            title="Show outlines"
            values={[view.elementOutlineVisibility]}
            onChange={isOn => change({ elementOutlineVisibility: isOn, elementOutlineWithLabelVisibility: isOn })}
          />
          {box('elementOutlineWithLabelVisibility', 'Show label', view.elementOutlineVisibility)}
          {box('rulerVisibility', 'Show rulers')}
          {box('elementHighlightVisibility', 'Show highlight')}
        </div>
      </WideLine>
      <FormTitle>Snap</FormTitle>
      <WideLine>
        <div className={styles.boxes}>
          {box('enableMovableSnap', 'Enable snap')}
          {box('enableMovableSnapToAlign', 'Snap to align', view.enableMovableSnap)}
          {box('enableMovableSnapToGuidelines', 'Snap to guides', view.enableMovableSnap)}
          {featureFlags.SNAP_TO_GRID && box('enableMovableSnapToGrid', 'Snap to grid', view.enableMovableSnap)}
          {featureFlags.SNAP_TO_OBJECT && box('enableMovableSnapToObject', 'Snap to object', view.enableMovableSnap)}
        </div>
      </WideLine>
    </Form>
  )
}

/** A colour of the list, or one that the designer mixes. */
function GridColor({ draft, onChange, readDraft }: PreferencePageProps) {
  const dispatch = useAppDispatch()
  const [isMixing, setIsMixing] = useState(false)
  const { view, customColor } = draft
  // Both colours go out in one patch. A colour of the list leaves `custom` at its default, so the
  // "Custom" entry keeps what was mixed before; the mixer passes its colour twice to replace both.
  const setColor = (gridColor: string, custom = customColor) =>
    onChange({ view: { ...readDraft().view, gridColor }, customColor: custom })
  const choose = (color: string) => {
    // The "Custom" entry has `customColor` as its value, which is how the choice is recognised.
    // The grid keeps its colour for now: the mixer starts from the one in use, and a change in the
    // mixer sets the new one.
    if (color === customColor) {
      dispatch(setDialogPositionInfo({ x: 0, y: 0 }))
      setIsMixing(true)
    } else {
      setColor(color)
    }
  }
  const color = view.gridColor
  return (
    <>
      <SelectList
        label="Color"
        disabled={!view.previewGridVisibility}
        options={[{ label: CUSTOM, value: customColor }, ...COLORS]}
        values={[color]}
        fieldStyle={{
          paddingLeft: 16,
          background: `radial-gradient(circle at 5px 50%, ${color} 4.5px, transparent 5px)`,
        }}
        customOptionElement={({ label, value }, isChecked) => (
          <>
            <OptionText label={label} isChecked={isChecked} />
            {label !== CUSTOM && <span className={styles.swatch} style={{ background: value }} />}
          </>
        )}
        onChange={choose}
      />
      {isMixing && (
        <MultiColorPickerDialog
          colorsSelector={() => hexToRgba(color)}
          hideOpacity={false}
          onChangeColor={mixed => setColor(colorToHex(mixed), colorToHex(mixed))}
          onCloseDialog={() => setIsMixing(false)}
        />
      )}
    </>
  )
}
