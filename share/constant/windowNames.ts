/** The names under which the page opens its child windows, and by which the host finds them. */
export const RUN_PREVIEW_WINDOW_NAME = 'RunPreview'
export const OFF_SCREEN_WINDOW_NAME = 'OffScreen'

export type OffScreenWindowKind =
  'OPRObserver' | 'OPRCapture' | 'ScreenCapture' | 'StyleCapture' | 'MultimediaCapture' | 'RunPreviewCapture'

export function getOffScreenWindowName(kind: OffScreenWindowKind) {
  return `${OFF_SCREEN_WINDOW_NAME}_${kind}` as const
}
