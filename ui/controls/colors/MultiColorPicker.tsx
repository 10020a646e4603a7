import {
  type CSSProperties,
  memo,
  type RefObject,
  useCallback,
  useEffect,
  useEffectEvent,
  useRef,
  useState,
} from 'react'
import type { ColorType, GradientData, GradientKind, GradientStops, RgbaColor } from '../../../share/types/color'
import { rgbToHex } from '../../../share/util/colors'
import { colorToString, parseColorString } from '../../model/colors/colorTexts'
import { GRADIDENT_COLORS, getColorType } from '../../model/colors/gradients'
import { useAppSelector, useStateValue } from '../../store/hooks'
import type { RootState } from '../../store/rootReducer'
import { getRecentColorList } from '../../store/select/panels'
import { BackspaceShortcut, DeleteShortcut } from '../../store/shortcutRecords'
import { Shortcut } from '../Shortcut'
import { GradientPicker, getPickedColor } from './GradientPicker'
import { removeStop, setStopColor } from './gradientStops'
import styles from './MultiColorPicker.module.css'
import { DEFAULT_COLORS } from './recentColors'
import { Swatch } from './Swatch'
import { useEachFrame } from './useEachFrame'
import { useGradientColorController } from './useGradientColorController'

export type MultiColorPickerProps = {
  /** The edited value. */
  colorsSelector: (state: RootState) => RgbaColor | GradientData
  /** The kinds offered besides a single colour. Without them there are no buttons for the kind. */
  supportGradientTypes?: readonly GradientKind[]
  /** Opacity is hidden where there are no gradients, unless this is false. */
  hideOpacity?: boolean
  onChangeColorType?: (kind: ColorType) => void
  /** Gets single colours alone. */
  onChangeColor?: (color: RgbaColor) => void
  /** Gets every value, after the above. A gradient comes as its stops, because the rest of it stays as it is. */
  onChangeColors?: (value: RgbaColor | GradientStops) => void
  /** Gets the CSS text of what is shown, for the swatch. */
  onChangeColorByString?: (text: string) => void
}

type PickerProps = MultiColorPickerProps & {
  /** The colour that is edited now, in a gradient that of the picked stop. */
  newPickedColor: RefObject<RgbaColor>
}

/** Mixes a colour or a gradient, and offers its kinds and the colours used last. */
export function MultiColorPicker({ newPickedColor, ...props }: PickerProps) {
  const { colorsSelector, supportGradientTypes, hideOpacity = !supportGradientTypes } = props
  const { onChangeColorType, onChangeColor, onChangeColors, onChangeColorByString } = props
  const value = useStateValue(colorsSelector)
  const kind = getColorType(value)
  useGradientColorController(kind)
  /** The latest change, until the value has it with the next frame. */
  const [draft, setDraft] = useState<string>()
  const [picked, setIndex] = useState(0)
  // A sweep gradient is edited as a radial one: only colours and places come back, so it stays what it is.
  const text = draft ?? colorToString(value, { supportSweep: false, weightOrdered: true })
  const edited = parseColorString(text)
  // Each kind has stops of its own, maybe fewer.
  const index = 'colors' in edited ? Math.min(picked, edited.colors.length - 1) : picked
  newPickedColor.current = getPickedColor(edited, index)

  const report = useEachFrame((next: RgbaColor | GradientStops) => {
    setDraft(undefined)
    if (!('colors' in next)) {
      onChangeColor?.(next)
    }
    onChangeColors?.(next)
    onChangeColorByString?.(colorToString(next, { colorType: kind }))
  })
  const change = (next: string, at: number) => {
    const changed = parseColorString(next)
    setDraft(next)
    setIndex(at)
    // The dialog may be closed before it is drawn again.
    newPickedColor.current = getPickedColor(changed, at)
    report(changed)
  }
  const showKind = useEffectEvent((colorType: ColorType) =>
    onChangeColorByString?.(colorToString(value, { colorType })),
  )
  useEffect(() => showKind(kind), [kind])

  const changeStops = (next: GradientStops, at: number) => change(colorToString(next, { colorType: 'linear' }), at)
  const pickRecent = (color: RgbaColor) => {
    const opaque = { ...color, a: newPickedColor.current.a }
    if ('colors' in edited) {
      changeStops(setStopColor({ gradient: edited, index }, opaque), index)
    } else {
      change(colorToString(opaque), index)
    }
  }
  const latest = useRef(pickRecent)
  latest.current = pickRecent
  const pickLatest = useCallback((color: RgbaColor) => latest.current(color), [])
  const deleteStop = () => {
    const left = 'colors' in edited && removeStop({ gradient: edited, index })
    if (left) {
      changeStops(left.gradient, left.index)
    }
  }
  return (
    <div className={styles.content}>
      {/* A field that is edited keeps these keys. */}
      <Shortcut shortcuts={[DeleteShortcut, BackspaceShortcut]} callback={deleteStop} />
      <GradientPicker value={text} index={index} hideOpacity={hideOpacity} onPick={setIndex} onChange={change} />
      {supportGradientTypes && (
        <div style={getKindColors(edited)}>
          <ColorTypeButtons
            colorType={kind}
            supportGradientTypes={supportGradientTypes}
            handleColorType={onChangeColorType}
          />
        </div>
      )}
      <RecentColor onPresetClick={pickLatest} />
    </div>
  )
}

type ColorTypeButtonsProps = {
  colorType: ColorType
  supportGradientTypes: readonly GradientKind[]
  handleColorType?: (kind: ColorType) => void
}

/** Not drawn again while a colour is dragged: the look of each kind comes from around the buttons. */
const ColorTypeButtons = memo(({ colorType, supportGradientTypes, handleColorType }: ColorTypeButtonsProps) => (
  <div className={styles.kinds}>
    {(['solid', ...supportGradientTypes] as const).map(kind => (
      <Swatch
        key={kind}
        size="chip"
        label={KIND_NAMES[kind]}
        color={`var(--${kind}-gradient)`}
        isPicked={kind === colorType}
        onClick={() => handleColorType?.(kind)}
      />
    ))}
  </div>
))

/** The look of every kind, in the colours that are edited. */
function getKindColors(edited: RgbaColor | GradientStops): CSSProperties {
  const color = getPickedColor(edited, 0)
  const stops = 'colors' in edited ? edited : { colors: [color, { ...color, a: 0 }], weights: [0, 100] }
  const solid = { colors: [color, color], weights: [0, 100] }
  const kinds = GRADIDENT_COLORS.map(kind => [`--${kind}-gradient`, colorToString(stops, { colorType: kind })])
  return Object.fromEntries([...kinds, ['--solid-gradient', colorToString(solid)]])
}

const KIND_NAMES: Readonly<Record<ColorType, string>> = {
  solid: 'Solid',
  linear: 'Linear',
  radial: 'Radial',
  sweep: 'Sweep',
}

/** Not drawn again while a colour is dragged. */
const RecentColor = memo(({ onPresetClick }: { onPresetClick: (color: RgbaColor) => void }) => {
  const recent = useAppSelector(getRecentColorList)
  return (
    <div className={styles.chips}>
      {[...DEFAULT_COLORS, ...recent].map(color => {
        const text = colorToString({ ...color, a: 255 })
        return (
          <Swatch
            key={text}
            size="chip"
            label={rgbToHex({ r: color.r, g: color.g, b: color.b })}
            color={text}
            onClick={() => onPresetClick(color)}
          />
        )
      })}
    </div>
  )
})
