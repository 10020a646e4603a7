import type { ComplicationField } from '../../../share/types/category'
import { deepFreeze } from '../../../share/util/deepFreeze'

type HiddenComplicationLayoutType = 'rangeText' | 'rangeIconText' | 'longTextImage' | 'longTextImageTitle'

export const HIDDEN_COMPLICATION_LAYOUTS: readonly HiddenComplicationLayoutType[] = deepFreeze([
  'rangeText',
  'rangeIconText',
  'longTextImage',
  'longTextImageTitle',
])

/** The other layout that each hidden layout stands for. */
export const HiddenComplicationLayout: Readonly<Record<HiddenComplicationLayoutType, string>> = deepFreeze({
  rangeText: 'rangeTitle',
  rangeIconText: 'rangeIconTitle',
  longTextImage: 'longTextIcon',
  longTextImageTitle: 'longTextIconTitle',
})

/** The field whose sample a preview shows where it has none of the part's own field. */
export const HiddenComplicationFieldType: Readonly<
  Record<HiddenComplicationLayoutType, Readonly<Partial<Record<ComplicationField, ComplicationField>>>>
> = deepFreeze({
  rangeText: {},
  rangeIconText: {},
  longTextImage: { smallImage: 'icon' },
  longTextImageTitle: { smallImage: 'icon' },
})

export function isHiddenComplicationLayoutType(name?: string): name is HiddenComplicationLayoutType {
  return HIDDEN_COMPLICATION_LAYOUTS.some(layout => layout === name)
}

/** Whether a written watch face repeats the layout under the other name that it stands for. */
export function shouldBuildLayout(name: string): boolean {
  return name !== 'rangeText' && name !== 'rangeIconText'
}
