import type { ComplicationSlotType, EdgePosition } from '../../../share/types/element'
import type { ComplicationType } from '../../../share/types/propertyValues'
import { getOwn } from '../../../share/util/objects'
import { getLayoutsOfType } from './complicationSlotTypes'
import { ComplicationSlotSupportedType, SUPPORTED_TYPE_REFERENCE } from './complicationTypes'
import { getLayoutPicture, type LayoutPicture } from './layoutPictures'

/** A layout as the designer is offered it. */
type LayoutPreview = { label: string; preview?: LayoutPicture }

const LABELS: Readonly<Record<string, string>> = {
  shortText: 'Text',
  shortTextIcon: 'Icon + Text',
  shortTextTitle: 'Text + Title',
  shortTextIconTitle: 'Icon + Text + Title',
  longText: 'Long Text',
  longTextImage: 'Image + Long Text',
  longTextTitle: 'Long Text + Title',
  longTextImageTitle: 'Long Text + Image + Title',
  longTextIconImageTitle: 'Long Text + Icon + Image + Title',
  icon: 'Icon',
  smallImage: 'Image',
  rangedValue: 'Progress bar',
  rangeIcon: 'Progress bar + Icon',
  rangeText: 'Progress bar + Text',
  rangeTextTitle: 'Progress bar + Text + Title',
  rangeIconText: 'Progress bar + Icon + Text',
  rangeTitle: 'Progress bar + Title',
  rangeIconTitle: 'Progress bar + Icon + Title',
  rangeIconTextTitle: 'Progress bar + Text + Title + Icon',
}
const LARGE_BOX_LABELS: Readonly<Record<string, string>> = { rangeIconTextTitle: 'Progress bar + Icon + Text + Title' }

export const isComplicationSupportedType = (shape: ComplicationSlotType, type: ComplicationType): boolean =>
  ComplicationSlotSupportedType[shape].includes(type)

/** Takes the type that has the layouts itself. A layout that slots of the shape don't have gets no label. */
export function getComplicationLayoutPreview(
  shape: ComplicationSlotType,
  type: ComplicationType,
  layout: string,
  position?: EdgePosition,
): LayoutPreview {
  const isKnown = !(type in SUPPORTED_TYPE_REFERENCE[shape]) && getLayoutsOfType(shape, type).includes(layout)
  const isOffered = !position || isComplicationSupportedType(shape, type)
  const label = (shape === 'largeBox' && getOwn(LARGE_BOX_LABELS, layout)) || getOwn(LABELS, layout)
  return isKnown && isOffered && label
    ? { label, preview: getLayoutPicture(layout, shape, shape === 'edge' ? (position ?? 'left') : undefined) }
    : { label: '' }
}
