/*
 * Puts the line settings of an arc above its ellipse settings.
 */
import { arcCurve } from '../edits/curve'
import { ArcStroke } from './ArcStroke'
import { CircularRange } from './CircularRange'

export const ArcAppearance = () => (
  <>
    <ArcStroke />
    <CircularRange curve={arcCurve} />
  </>
)
