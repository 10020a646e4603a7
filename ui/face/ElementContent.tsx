import { type ComponentType, memo } from 'react'
import type { ElementType } from '../../share/types/element'
import { Shape } from './content/Shape'

/** What each kind of element shows in its box. Containers show their children alone. */
const CONTENTS: Partial<Record<ElementType, ComponentType<{ id: string }>>> = {
  drawRectangle: Shape,
  drawRoundRect: Shape,
  drawEllipse: Shape,
}

export const ElementContent = memo(function ElementContent({ id, type }: { id: string; type: ElementType }) {
  const Content = CONTENTS[type]
  return Content && <Content id={id} />
})
