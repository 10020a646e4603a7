import type { RefObject } from 'react'
import type { ColorPart, RgbaColor } from '../../../share/types/color'
import type { ThemeColorUse } from '../../../share/types/propertyValues'
import type { ElementRecord } from '../../store/elementRecords'
import { useElementValue, useSteadyValue } from '../../store/hooks'
import { getThemeColor, getThemeColors } from '../../store/select/themeColors'
import { useNumbers, useSame, useSurface } from '../surface'
import { blendColor, getOpacity, getOwnColor, isOpacityLive, type OpacityOptions } from '../values/colors'
import type { Surroundings } from '../values/surroundings'

/** The tint that containers and theme give to an element's colours. */
export function useTint(id: string, { color }: Surroundings, part: ColorPart = 'color'): RgbaColor {
  const { ignoresTheme, hasDefaultLook } = useSurface()
  const use = useElementValue(id, element => getThemeColorUse(element, part))
  const isThemed = use.applyThemeColor && !ignoresTheme
  return useSteadyValue(
    state => (isThemed ? getThemeColor(getThemeColors(state), color, use, hasDefaultLook) : color),
    isThemed,
  )
}

function getThemeColorUse({ applyThemeColor, applyThemeColorType, categories }: ElementRecord, part: ColorPart) {
  const use: ThemeColorUse | undefined =
    part === 'stroke' ? categories.stroke?.properties.themeColorInfo.value : { applyThemeColor, applyThemeColorType }
  return { applyThemeColor: use?.applyThemeColor ?? false, applyThemeColorType: use?.applyThemeColorType ?? 0 }
}

/** The colour in which the element is drawn, always opaque: `useOpacity` writes the opacity. */
export function useColor(id: string, around: Surroundings, part?: ColorPart): RgbaColor {
  const tint = useTint(id, around, part)
  const own = useElementValue(id, element => getOwnColor(element, part))
  return useSame(blendColor(own, tint))
}

type OpacityStyle = 'opacity' | 'fillOpacity' | 'strokeOpacity'

/** Writes the element's opacity into a style of the node. */
export function useOpacity(
  node: RefObject<(Element & ElementCSSInlineStyle) | null>,
  id: string,
  { isOpened }: Surroundings,
  { style = 'opacity', ...options }: OpacityOptions & { style?: OpacityStyle } = {},
): void {
  const categories = useElementValue(id, ({ categories: { color, stroke, gyro } }) => ({ color, stroke, gyro }))
  useNumbers(
    useSurface(),
    node,
    (target, moment) => {
      const opacity = getOpacity({ categories }, moment, { isOpened, ...options })
      target.style[style] = opacity === 1 ? '' : String(opacity)
    },
    isOpacityLive({ categories }, options.part),
  )
}
