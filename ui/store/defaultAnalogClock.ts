import type { Dispatch } from '@reduxjs/toolkit'
import { getDefaultAnalogClockResource } from '../model/creation/analogClockHands'
import { importMultipleImage } from './watchface/imageImports'

/** Imports the hands that come with the application, and the import makes a clock of them. */
export function createDefaultAnalogClock(dispatch: Dispatch): void {
  dispatch(importMultipleImage({ requests: [...getDefaultAnalogClockResource()] }))
}
