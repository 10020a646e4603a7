import { type ComponentType, memo } from 'react'
import type { ElementType } from '../../share/types/element'
import { getOwn } from '../../share/util/objects'
import { ArcShape } from './content/ArcShape'
import { Bar } from './content/Bar'
import type { ContentProps } from './content/contentProps'
import { Hand } from './content/Hand'
import { ImageContent } from './content/ImageContent'
import { IndexRing } from './content/IndexRing'
import { Multimedia } from './content/Multimedia'
import { Ellipse, Rectangle } from './content/Shape'
import { TextContent } from './content/TextContent'

/** The content of each kind of element in its box. Containers show their children alone. */
const CONTENTS: Readonly<Record<ElementType, ComponentType<ContentProps> | undefined>> = {
  drawRectangle: Rectangle,
  drawRoundRect: Rectangle,
  drawEllipse: Ellipse,
  drawArc: ArcShape,
  progressBar: Bar,
  text: TextContent,
  colon: TextContent,
  date: TextContent,
  digitalClock: TextContent,
  image: ImageContent,
  index: IndexRing,
  animation: Multimedia,
  multimedia: Multimedia,
  analogHandHour: Hand,
  analogHandMin: Hand,
  analogHandSec: Hand,
  analogHandCustom: Hand,
  group: undefined,
  mask: undefined,
  analogClock: undefined,
  digitalClockGroup: undefined,
  complicationSlot: undefined,
  complicationSlotGroup: undefined,
}

export const ElementContent = memo(function ElementContent({ type, ...props }: ContentProps & { type: ElementType }) {
  const Content = getOwn(CONTENTS, type)
  return Content && <Content {...props} />
})
