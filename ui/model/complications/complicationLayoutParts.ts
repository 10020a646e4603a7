/*
 * Tells which data fields a layout shows and turns the neutral keys `text` and `title` into the
 * fields of a slot's shape. The layout builder walks an entry key by key, so reordering keys here
 * reorders the elements of new layouts.
 */
import type { ComplicationField } from '../../../share/types/category'
import type { ComplicationSlotType } from '../../../share/types/element'

// `text` and `title` stand for the text fields of the slot's shape.
type Parts = Readonly<Partial<Record<ComplicationField | 'text' | 'title', string>>>

/** The fields that each layout shows and the names of their parts, in drawing order. */
export const complicationLayoutParts = {
  shortText: { shortText: 'Text' },
  shortTextIcon: { icon: 'Icon', shortText: 'Text' },
  shortTextTitle: { shortText: 'Text', shortTitle: 'Title' },
  shortTextIconTitle: { icon: 'Icon', shortText: 'Text', shortTitle: 'Title' },
  longText: { longText: 'Long Text' },
  longTextImage: { smallImage: 'Image', longText: 'Long Text' },
  longTextTitle: { longTitle: 'Long Title', longText: 'Long Text' },
  longTextImageTitle: { smallImage: 'Image', longTitle: 'Long Title', longText: 'Long Text' },
  longTextIconImageTitle: { smallImage: 'Image', icon: 'Icon', longTitle: 'Long Title', longText: 'Long Text' },
  icon: { icon: 'Icon' },
  smallImage: { smallImage: 'Image' },
  rangedValue: { rangedValue: 'Progress Bar' },
  rangeIcon: { rangedValue: 'Progress Bar', icon: 'Icon' },
  rangeText: { rangedValue: 'Progress Bar', text: 'Text' },
  rangeTextTitle: { rangedValue: 'Progress Bar', text: 'Text', title: 'Title' },
  rangeIconText: { rangedValue: 'Progress Bar', icon: 'Icon', text: 'Text' },
  rangeIconTextTitle: { rangedValue: 'Progress Bar', icon: 'Icon', text: 'Text', title: 'Title' },
} as const satisfies Record<string, Parts>
/**
 * Holds just the names that have parts. Other names, such as 'rangeTitle', are plain strings and
 * must be checked against the table first.
 */
export type ComplicationLayoutName = keyof typeof complicationLayoutParts

/**
 * An edge slot gets the short fields too; its long text layouts name longText outright and don't
 * pass through here.
 */
export function getDataFieldsNameBy(shape: ComplicationSlotType) {
  return shape === 'largeBox'
    ? ({ text: 'longText', title: 'longTitle' } as const)
    : ({ text: 'shortText', title: 'shortTitle' } as const)
}
