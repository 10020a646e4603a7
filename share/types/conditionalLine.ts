export type ConditionIndex = 'Time' | 'Battery' | 'Steps' | 'Hour' | 'Event' | 'Weather'

/** A range in which the element is visible: half-open on the time line, closed on the others. */
export type ConditionalLineBar = { id: string; barId: string; start: number; end: number }
export type HourMode = 'none' | 'all' | '12h' | '24h'
export type EventType = 'none' | 'NoEvent' | 'BatteryLow' | 'UnReadNoti'

/** The times and values at which an element is visible. Only the list of the active condition counts. */
export type ConditionalLine = {
  id: string
  activatedCondition: ConditionIndex
  timeItems: ConditionalLineBar[]
  batteryItems: ConditionalLineBar[]
  stepsItems: ConditionalLineBar[]
  weatherItems: ConditionalLineBar[]
  hourItem: { id: string; barId: string; hourMode: HourMode }
  event: { id: string; barId: string; eventType: EventType }
  isLoop: boolean
  loopStartIdx: number
  loopBlockLength: number
  loopStartValue: number
  duration: number
  timeLoop: ConditionalLineBar[]
  batteryLoop: ConditionalLineBar[]
  stepsLoop: ConditionalLineBar[]
}

/** A selected cell of a line; `interval` is the cell's width in the line's unit. */
export type ConditionalLineFrame = {
  conditionIndex: ConditionIndex
  pickerId: string
  index: number
  startValue: number
  interval: number
}
