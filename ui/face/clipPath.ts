import { RUN_PREVIEW_BORDER_RADIUS } from '../../share/constant/screenshots'
import type { Shape } from '../store/editor/state'

/** The edge of a watch's screen of this width. */
export const getClipPath = (shape: Shape, width: number): string =>
  shape === 'circle' ? `circle(${(width - 1) / 2}px)` : `inset(0 round ${RUN_PREVIEW_BORDER_RADIUS}px)`
