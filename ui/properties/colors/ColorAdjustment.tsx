/*
 * Builds four slider rows, one for each part of the tint. Every row carries an edit whose selector
 * reads one part from the colours in the store and whose change writes that part back. The rows
 * are made once when the module loads, so their selectors stay the same from one render to the
 * next.
 */
import type { ComponentProps } from 'react'
import type { AdjustmentColor } from '../../../share/types/color'
import { DefaultAdjustmentColor } from '../../../share/util/colors'
import { createListSelector } from '../../store/createDocumentSelector'
import { getAdjustmentColorValuesWithCategory } from '../../store/select/behaviorValues'
import { setCurrentElementsAdjustmentColorProperty } from '../../store/watchface/colors'
import type { Edit } from '../edits/edit'
import { SliderRow } from '../rows/SliderRow'

/** The tint of pictures. Their files stay as they are. */
export const ColorAdjustment = () => ROWS.map(row => <SliderRow key={row.title} {...row} />)

/** The other three parts stay as they are in each picture. */
const editPart = (hslaType: keyof AdjustmentColor): Edit<number> => ({
  getValues: createListSelector([getAdjustmentColorValuesWithCategory], all => all.map(color => color[hslaType])),
  // Moving the hue to 30 gives { hslaType: 'h', value: 30 }.
  change: value => [setCurrentElementsAdjustmentColorProperty({ hslaType, value })],
})

/**
 * `editPart` runs while this list is built, so it has to be defined above it. The hue scale puts
 * red in the middle, where the value is 0; blue at 17% lies near -180 + 0.17 * 360 = -119.
 */
const ROWS: readonly ComponentProps<typeof SliderRow>[] = [
  {
    title: 'Hue',
    edit: editPart('h'),
    min: -180,
    max: 180,
    symbol: '°',
    decimalPoint: 1,
    mixedValue: DefaultAdjustmentColor.h,
    scale: 'linear-gradient(90deg, #0ff, #00f 17%, #f0f 33%, #f00 50%, #ff0 67%, #0f0 83%, #0ff)',
  },
  {
    title: 'Saturation',
    edit: editPart('s'),
    min: -100,
    max: 100,
    symbol: '%',
    decimalPoint: 0,
    mixedValue: DefaultAdjustmentColor.s,
    scale: 'linear-gradient(90deg, #808080, #f00)',
  },
  {
    title: 'Lightness',
    edit: editPart('l'),
    min: -100,
    max: 100,
    symbol: '%',
    decimalPoint: 0,
    mixedValue: DefaultAdjustmentColor.l,
    scale: 'linear-gradient(90deg, #000, #fff)',
  },
  {
    title: 'Opacity',
    edit: editPart('a'),
    max: 100,
    symbol: '%',
    decimalPoint: 0,
    mixedValue: DefaultAdjustmentColor.a,
  },
]
