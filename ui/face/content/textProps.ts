import type { SVGProps } from 'react'
import type { FontInfo } from '../../../share/types/propertyValues'
import type { ContentProps } from './contentProps'

export type TextProps = ContentProps & {
  font: FontInfo
  /** Given for texts that can be typed into. */
  focusProps?: Pick<SVGProps<SVGSVGElement>, 'role' | 'aria-label' | 'tabIndex' | 'onFocus'>
}
