/*
 * Binds the colour picker to the selected elements, once for their fill and once for their
 * outline. Both go through one shared component, which picks the selectors by part and puts that
 * part into the actions it dispatches. They differ in what they offer: gradients and the
 * background opacity belong to the fill, and the theme controls of the outline are separate ones
 * with their own category.
 */
import { shallowEqual } from 'react-redux'
import type { ColorPart, GradientKind } from '../../../share/types/color'
import { canApplyThemeColor } from '../../model/styles/themeColorUse'
import { createListSelector } from '../../store/createDocumentSelector'
import { useAppDispatch, useAppSelector } from '../../store/hooks'
import type { RootState } from '../../store/rootReducer'
import {
  getColors,
  getOpacityValues,
  getSupportedGradientType,
  hasBackgroundOpacity,
} from '../../store/select/colorValues'
import { getColorExpressionValues, getStrokeColorExpressionValues } from '../../store/select/expressionValues'
import { currentElementsTypes } from '../../store/select/selection'
import { getStrokeThemeColors } from '../../store/select/themeColors'
import {
  setCurrentElementsAlphaProperty,
  setCurrentElementsColorInfo,
  setCurrentElementsColorType,
} from '../../store/watchface/colors'
import { setCurrentElementsExpressionProperty, setCurrentElementsProperty } from '../../store/watchface/properties'
import { setApplyThemeColorProperty } from '../../store/watchface/themeColors'
import { ApplyThemeColorWithValue } from './ApplyThemeColor'
import { ColorPicker } from './ColorPicker'

/** The colour of layers, for shapes their fill. */
export function ColorSelector() {
  // Compared by content, so a new list with the same kinds causes no render.
  const kinds = useAppSelector(getSupportedGradientType, shallowEqual)
  // One selected element that can't follow the theme hides the controls for all of them.
  const canFollowTheme = useAppSelector(state => currentElementsTypes(state).every(canApplyThemeColor))
  return <PartColor part="color" supportGradientTypes={kinds} showApplyTheme={canFollowTheme} />
}

/** An outline follows the theme by itself. */
export function StrokeColorSelector() {
  // The picker's own theme controls are switched off, as without the three theme props they would
  // act without the 'stroke' category.
  const dispatch = useAppDispatch()
  return (
    <>
      <PartColor part="stroke" showApplyTheme={false} />
      <ApplyThemeColorWithValue
        values={useAppSelector(getStrokeApplied)}
        typeValues={useAppSelector(getStrokeTypes)}
        update={(enableApplyThemeColor, applyThemeColorType) =>
          dispatch(setApplyThemeColorProperty({ category: 'stroke', enableApplyThemeColor, applyThemeColorType }))
        }
      />
    </>
  )
}
/**
 * Mapping makes a new list on each call, so these selectors are memoized and live outside the
 * component; otherwise every state change would look like a new value.
 */
const getStrokeApplied = createListSelector([getStrokeThemeColors], uses => uses.map(use => use.applyThemeColor))
const getStrokeTypes = createListSelector([getStrokeThemeColors], uses => uses.map(use => use.applyThemeColorType))

/**
 * Defined once for the module, so the picker gets the same functions on each render.
 */
const SELECTORS = {
  color: {
    selector: (state: RootState) => getColors(state, 'color'),
    opacitySelector: (state: RootState) => getOpacityValues(state, 'color'),
    tagSelector: getColorExpressionValues as (state: RootState) => readonly (string | undefined)[],
  },
  stroke: {
    selector: (state: RootState) => getColors(state, 'stroke'),
    opacitySelector: (state: RootState) => getOpacityValues(state, 'stroke'),
    tagSelector: getStrokeColorExpressionValues as (state: RootState) => readonly (string | undefined)[],
  },
}

/**
 * Without `supportGradientTypes`, as for outlines, the picker offers single colours only.
 */
type PartColorProps = { part: ColorPart; supportGradientTypes?: readonly GradientKind[]; showApplyTheme: boolean }

function PartColor({ part, ...offers }: PartColorProps) {
  const dispatch = useAppDispatch()
  // The picker shows its background slider only if it gets a handler, so this decides whether the
  // slider is there.
  const hasTrack = useAppSelector(state => part === 'color' && hasBackgroundOpacity(state))
  // Opacity and its expression are both stored under this category and property.
  const place = { category: part, propName: 'color' } as const
  // `onChangeColors` alone is enough here, since it gets single colours as well as gradients. In
  // its action `type` comes after the spread, so the part wins over a field of that name in the
  // value. The alpha arrives from 0 to 255, the background opacity in per cent.
  return (
    <ColorPicker
      {...SELECTORS[part]}
      {...offers}
      category={part}
      onChangeColorType={colorType => dispatch(setCurrentElementsColorType({ colorType, type: part }))}
      onChangeColors={value => dispatch(setCurrentElementsColorInfo({ ...value, type: part }))}
      onChangeAlpha={propValue => dispatch(setCurrentElementsAlphaProperty({ ...place, propValue }))}
      onChangeBgAlpha={
        hasTrack
          ? propValue =>
              dispatch(setCurrentElementsProperty({ category: 'color', propName: 'backgroundOpacity', propValue }))
          : undefined
      }
      onTagChange={value => dispatch(setCurrentElementsExpressionProperty({ ...place, value }))}
    />
  )
}
