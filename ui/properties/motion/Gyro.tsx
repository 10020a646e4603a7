/*
 * Shows what a tilt does to the selected elements, as nested switches: gyro as a whole, then the X
 * and Y axes, then the negative and positive side of each. A level is drawn once the switch above
 * it is on for the whole selection. The edits behind the rows are built once at module load from
 * the table of figures, and the components hand them down through props to the rows.
 */
import type { GyroTilt } from '../../../share/types/propertyValues'
import { Titled } from '../../controls/fields/Titled'
import { useAppSelector } from '../../store/hooks'
import type { Edit } from '../edits/edit'
import { editTilt, editTiltAxis, type TiltAxis, type TiltSide, tiltAppliedEdit } from '../edits/tilt'
import { CheckRow } from '../rows/CheckRow'
import { NumberRow } from '../rows/NumberRow'
import rows from '../rows/rows.module.css'
import styles from './motion.module.css'

/** The changes of the selected elements when the wrist is tilted. */
export function Gyro() {
  // Elements that disagree count as off, so the axes stay hidden until the box is ticked for all.
  // An empty list of values would count as on.
  const isApplied = useAppSelector(state => tiltAppliedEdit.getValues(state).every(Boolean))
  return (
    <>
      <CheckRow edit={tiltAppliedEdit} title="Apply Gyro" />
      {isApplied && AXES.map(axis => <Axis key={axis.title} {...axis} />)}
    </>
  )
}

/**
 * A field needs its own title where its line has none, because the label is built from one or the
 * other. Without min and max a figure may go below zero, as a displacement does.
 */
type Field = { name: keyof GyroTilt; title?: string; symbol: string; unit?: string; min?: number; max?: number }

/** The figures of the tilted element, line by line. */
const FIELDS: readonly { title?: string; fields: readonly Field[] }[] = [
  {
    title: 'Scale',
    fields: [
      { name: 'dimensionWidth', symbol: 'W', unit: '%', min: 0 },
      { name: 'dimensionHeight', symbol: 'H', unit: '%', min: 0 },
    ],
  },
  {
    title: 'Displacement',
    fields: [
      { name: 'displacementX', symbol: 'X', unit: 'px' },
      { name: 'displacementY', symbol: 'Y', unit: 'px' },
    ],
  },
  {
    fields: [
      { name: 'rotation', title: 'Rotate', symbol: '°' },
      { name: 'opacity', title: 'Opacity', symbol: '%', min: 0, max: 100 },
    ],
  },
]

/**
 * Each side gets seven edits: one for the range and one for each of the six figures.
 */
const makeSide = (axis: TiltAxis, side: TiltSide) => ({
  side,
  range: editTilt(axis, side, 'range'),
  lines: FIELDS.map(({ title, fields }) => ({
    title,
    fields: fields.map(field => ({ ...field, edit: editTilt(axis, side, field.name) })),
  })),
})
const makeAxis = (axis: TiltAxis) => ({
  title: `${axis.toUpperCase()}-AXIS`,
  edit: editTiltAxis(axis),
  sides: [makeSide(axis, 'negative'), makeSide(axis, 'positive')],
})
const AXES = [makeAxis('x'), makeAxis('y')]

function Axis({ title, edit, sides }: (typeof AXES)[number]) {
  const isOn = useAppSelector(state => edit.getValues(state).every(Boolean))
  return (
    <>
      <div className={styles.axis}>
        <CheckRow edit={edit} title={title} />
      </div>
      {isOn && sides.map(side => <Side key={side.side} {...side} />)}
    </>
  )
}

/**
 * The label joins the title of the line, or else of the field, with the symbol: "Scale W", "Rotate
 * °".
 */
function Side({ side, range, lines }: (typeof AXES)[number]['sides'][number]) {
  return (
    <>
      <Range side={side} edit={range} />
      <div className={styles.changing}>
        <h4>Changing to</h4>
        {lines.map(({ title, fields }) => (
          <Titled key={title ?? ''} title={title}>
            <div className={rows.two}>
              {fields.map(({ name, ...field }) => (
                <NumberRow key={name} {...field} label={`${title ?? field.title} ${field.symbol}`} />
              ))}
            </div>
          </Titled>
        ))}
      </div>
    </>
  )
}

/** The range from level to the angle at which the element no longer changes. */
function Range({ side, edit }: { side: TiltSide; edit: Edit<number> }) {
  // The sign belongs to the stored number: -90 to -1 on this side, 1 to 90 on the other. The field
  // swaps places with the fixed 0°, so the smaller angle stands on the left.
  const isNegative = side === 'negative'
  const field = <NumberRow edit={edit} label="Range" {...(isNegative ? { min: -90, max: -1 } : { min: 1, max: 90 })} />
  return (
    <Titled title="Range">
      <div className={styles.range}>
        {isNegative ? field : <span>0°</span>}
        <span>–</span>
        {isNegative ? <span>0°</span> : field}
      </div>
    </Titled>
  )
}
