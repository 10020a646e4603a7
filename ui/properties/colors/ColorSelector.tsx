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
import {
  getApplyThemeColorTypeValues,
  getApplyThemeColorValues,
  getStrokeThemeColors,
} from '../../store/select/themeColors'
import {
  setCurrentElementsAlphaProperty,
  setCurrentElementsColorInfo,
  setCurrentElementsColorType,
} from '../../store/watchface/colors'
import { setCurrentElementsExpressionProperty, setCurrentElementsProperty } from '../../store/watchface/properties'
import { setApplyThemeColorProperty } from '../../store/watchface/themeColors'
import { ApplyThemeColor } from './ApplyThemeColor'
import { ColorPicker } from './ColorPicker'

/** The colour of layers, for shapes their fill. */
export function ColorSelector() {
  const kinds = useAppSelector(getSupportedGradientType, shallowEqual)
  const canFollowTheme = useAppSelector(state => currentElementsTypes(state).every(canApplyThemeColor))
  return (
    <>
      <PartColor part="color" supportGradientTypes={kinds} />
      {canFollowTheme && <PartTheme part="color" />}
    </>
  )
}

/** An outline follows the theme by itself. */
export const StrokeColorSelector = () => (
  <>
    <PartColor part="stroke" />
    <PartTheme part="stroke" />
  </>
)

const THEME_USES = {
  color: { category: undefined, getApplied: getApplyThemeColorValues, getTypes: getApplyThemeColorTypeValues },
  stroke: {
    category: 'stroke',
    getApplied: createListSelector([getStrokeThemeColors], uses => uses.map(use => use.applyThemeColor)),
    getTypes: createListSelector([getStrokeThemeColors], uses => uses.map(use => use.applyThemeColorType)),
  },
}

function PartTheme({ part }: { part: ColorPart }) {
  const dispatch = useAppDispatch()
  const { category, getApplied, getTypes } = THEME_USES[part]
  return (
    <ApplyThemeColor
      values={useAppSelector(getApplied)}
      typeValues={useAppSelector(getTypes)}
      update={(enableApplyThemeColor, applyThemeColorType) =>
        dispatch(setApplyThemeColorProperty({ category, enableApplyThemeColor, applyThemeColorType }))
      }
    />
  )
}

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

function PartColor({
  part,
  supportGradientTypes,
}: {
  part: ColorPart
  supportGradientTypes?: readonly GradientKind[]
}) {
  const dispatch = useAppDispatch()
  const hasTrack = useAppSelector(state => part === 'color' && hasBackgroundOpacity(state))
  const place = { category: part, propName: 'color' } as const
  return (
    <ColorPicker
      {...SELECTORS[part]}
      category={part}
      supportGradientTypes={supportGradientTypes}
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
