/*
 * Ties the keys of the property sections to the components that draw their contents. Entries
 * either name a component directly or wrap one in an arrow function that fixes a prop, where
 * several keys share a view. The record is partial, so a lookup can give undefined and the caller
 * has to allow for that. Which sections appear, and in which order, comes from getShownSections
 * and not from the order here.
 */
import type { ComponentType } from 'react'
import { BackgroundColorSelector } from './colors/BackgroundColorSelector'
import { ColorAdjustment } from './colors/ColorAdjustment'
import { ColorSelector } from './colors/ColorSelector'
import { ComplicationImage } from './complications/ComplicationImage'
import { ComplicationRange } from './complications/ComplicationRange'
import { ComplicationSlotPreview } from './complications/ComplicationSlotPreview'
import { ComplicationText } from './complications/ComplicationText'
import { ArcAppearance } from './curves/ArcAppearance'
import { CurvedText } from './curves/CurvedText'
import { ProgressBarType } from './curves/ProgressBarType'
import { Range } from './curves/Range'
import { blinkingEdits } from './edits/clocks'
import { Corner } from './geometry/Corner'
import { Dimension } from './geometry/Dimension'
import { Placement } from './geometry/Placement'
import { Rotate } from './geometry/Rotate'
import { Stroke } from './geometry/Stroke'
import { Gyro } from './motion/Gyro'
import { IndexSettings } from './motion/IndexSettings'
import { PlaySettings } from './motion/PlaySettings'
import type { SectionKey } from './shownSections'
import { TapSettings } from './taps/TapSettings'
import { Text } from './texts/Text'
import { TextAppearance } from './texts/TextAppearance'
import { ClockRotation } from './time/ClockRotation'
import { DateSettings } from './time/DateSettings'
import { DigitalClockType } from './time/DigitalClockType'

/** The view of each category. One without a view shows its title alone. */
export const SECTIONS: Partial<Record<SectionKey, ComponentType>> = {
  backgroundColor: BackgroundColorSelector,
  complicationSlotPreview: ComplicationSlotPreview,
  // These wrappers are created once with the module, so React sees the same component type on each
  // render. Created during a render, they would be new types every time, and the section would be
  // mounted afresh and lose its state.
  shortText: () => <ComplicationText field="shortText" />,
  shortTitle: () => <ComplicationText field="shortTitle" />,
  longText: () => <ComplicationText field="longText" />,
  longTitle: () => <ComplicationText field="longTitle" />,
  // The three picture sections share one view, and `field` repeats the key to tell it which one it
  // is for.
  icon: () => <ComplicationImage field="icon" />,
  smallImage: () => <ComplicationImage field="smallImage" />,
  largeImage: () => <ComplicationImage field="largeImage" />,
  rangedValue: ComplicationRange,
  placement: Placement,
  dimension: Dimension,
  corner: Corner,
  rotate: Rotate,
  image: ColorAdjustment,
  stroke: Stroke,
  color: ColorSelector,
  gyro: Gyro,
  action: TapSettings,
  rotation: ClockRotation,
  date: DateSettings,
  // The clock type and the colon use the same view and differ only in the edit for blinking that
  // they pass.
  digitalClockType: () => <DigitalClockType blinkingEdit={blinkingEdits.digitalClockType} />,
  colon: () => <DigitalClockType blinkingEdit={blinkingEdits.colon} />,
  index: IndexSettings,
  trigger: PlaySettings,
  progressBarType: ProgressBarType,
  range: Range,
  arc: ArcAppearance,
  text: Text,
  textAppearance: TextAppearance,
  curvedText: CurvedText,
}
