import type { TurnDirection } from '../../../share/types/propertyValues'
import { deepFreeze } from '../../../share/util/deepFreeze'

/** Degrees. */
type ArcAngles = { startAngle: number; sweepAngle: number }
export type CurvePreset = 'topRight' | 'bottomRight' | 'bottomLeft' | 'topLeft' | 'top' | 'bottom'

const arc = (startAngle: number, sweepAngle: number): ArcAngles => ({ startAngle, sweepAngle })

export const CURVED_TEXT_PRESET_VALUES: Readonly<Record<CurvePreset, ArcAngles & { direction: TurnDirection }>> =
  deepFreeze({
    topRight: { ...arc(0, 90), direction: 'CW' },
    bottomRight: { ...arc(180, 90), direction: 'CCW' },
    bottomLeft: { ...arc(270, 90), direction: 'CCW' },
    topLeft: { ...arc(270, 90), direction: 'CW' },
    top: { ...arc(270, 180), direction: 'CW' },
    bottom: { ...arc(270, 180), direction: 'CCW' },
  })

/** The angles of each preset, by the direction in which the bar fills. */
export const CIRCULAR_PROGRESS_BAR_PRESET_VALUES: Readonly<Record<CurvePreset, Record<TurnDirection, ArcAngles>>> =
  deepFreeze({
    topRight: { CW: arc(0, 90), CCW: arc(90, 90) },
    bottomRight: { CW: arc(90, 90), CCW: arc(180, 90) },
    bottomLeft: { CW: arc(180, 90), CCW: arc(270, 90) },
    topLeft: { CW: arc(270, 90), CCW: arc(360, 90) },
    top: { CW: arc(270, 180), CCW: arc(90, 180) },
    bottom: { CW: arc(90, 180), CCW: arc(270, 180) },
  })
