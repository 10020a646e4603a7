import { type PointerEvent, useRef, useState } from 'react'
import { RgbaColorPicker, RgbColorPicker } from 'react-colorful'
import { flushSync } from 'react-dom'
import type { GradientStops, RgbaColor } from '../../../share/types/color'
import { hexToRgba, isHexaCode, rgbToHex, roundNormalizeAlpha } from '../../../share/util/colors'
import { colorToString, parseColorString } from '../../model/colors/colorTexts'
import { classes } from '../classes'
import { NumberFieldWithValue } from '../fields/NumberField'
import { TextFieldWithValue } from '../fields/TextField'
import { GradientBar } from './GradientBar'
import styles from './GradientPicker.module.css'
import { setStopColor } from './gradientStops'

type GradientPickerProps = {
  /** CSS text of a colour, or of a linear or radial gradient. */
  value: string
  /** The stop that is edited. */
  index: number
  hideOpacity?: boolean
  onPick: (index: number) => void
  onChange: (value: string, index: number) => void
}

/** Mixes one colour, or those of a gradient. */
export function GradientPicker({ value, index, hideOpacity, onPick, onChange }: GradientPickerProps) {
  const edited = parseColorString(value)
  const gradient = 'colors' in edited ? edited : undefined
  const color = getPickedColor(edited, index)
  const write = (next: RgbaColor | GradientStops, at = index) =>
    onChange(colorToString(next, { colorType: value.startsWith('radial') ? 'radial' : 'linear' }), at)
  const setColor = (next: RgbaColor) => write(gradient ? setStopColor({ gradient, index }, next) : next)

  const { areaKey, followPointer } = useAreaKey()
  const { r, g, b } = color
  // The picker keeps its hue only while it gets back the very figures that it has given.
  const area = hideOpacity ? (
    <RgbColorPicker key={areaKey} color={{ r, g, b }} onChange={next => setColor({ ...next, a: color.a })} />
  ) : (
    <RgbaColorPicker
      key={areaKey}
      color={{ r, g, b, a: roundNormalizeAlpha(color.a) }}
      onChange={next => setColor({ ...next, a: Math.round(next.a * 255) })}
    />
  )
  const figure = (label: string, key: 'r' | 'g' | 'b') => (
    <NumberFieldWithValue
      label={label}
      values={[color[key]]}
      min={0}
      max={255}
      decimalPoint={0}
      onChange={next => setColor({ ...color, [key]: next })}
    />
  )
  return (
    <div className={styles.picker} onPointerDown={followPointer} onPointerMove={followPointer}>
      {area}
      {gradient && (
        <GradientBar
          gradient={gradient}
          index={index}
          onPick={onPick}
          onChange={changed => write(changed.gradient, changed.index)}
        />
      )}
      <div className={classes(styles.values, !hideOpacity && styles.withOpacity)}>
        <TextFieldWithValue
          label="Hex"
          values={[rgbToHex({ r, g, b }).slice(1).toUpperCase()]}
          onChange={text => isHexaCode(text) && setColor({ ...hexToRgba(text), a: color.a })}
        />
        {figure('Red', 'r')}
        {figure('Green', 'g')}
        {figure('Blue', 'b')}
        {!hideOpacity && (
          <NumberFieldWithValue
            label="Opacity"
            values={[(color.a / 255) * 100]}
            min={0}
            max={100}
            decimalPoint={0}
            onChange={percent => setColor({ ...color, a: Math.round((percent / 100) * 255) })}
          />
        )}
      </div>
    </div>
  )
}

/** An area that a finger has touched heeds no mouse and no pen any more. So these get a new one. */
function useAreaKey() {
  const [areaKey, setAreaKey] = useState(0)
  const isTouched = useRef(false)
  const followPointer = ({ pointerType }: PointerEvent) => {
    if (isTouched.current && pointerType !== 'touch') {
      // At once, since the press may come right after the move.
      flushSync(() => setAreaKey(areaKey + 1))
    }
    isTouched.current = pointerType === 'touch'
  }
  return { areaKey, followPointer }
}

/** The colour, or that of the edited stop. */
export const getPickedColor = (value: RgbaColor | GradientStops, index: number): RgbaColor =>
  'colors' in value ? (value.colors[index] ?? value.colors[0] ?? DEFAULT) : value
const DEFAULT: RgbaColor = { r: 0, g: 0, b: 0, a: 255 }
