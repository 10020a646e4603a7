/** The kinds of screenshots, in the order of the menu. */
export const SCREENSHOT_TYPES = ['Icon', 'Screenshot', 'MaskedScreenshot'] as const
export type ScreenshotType = (typeof SCREENSHOT_TYPES)[number]

/** The form in which a kind of capture is saved. Without a size it stays as large as it was captured. */
type ScreenshotSpec = { size?: { width: number; height: number }; transparent: boolean; suffix: string }
export const SCREEN_SHOT_SPEC: Readonly<Record<ScreenshotType, ScreenshotSpec>> = {
  MaskedScreenshot: { transparent: true, suffix: '' },
  Icon: { size: { width: 512, height: 512 }, transparent: true, suffix: '_Icon' },
  Screenshot: { transparent: false, suffix: '_Screenshot' },
}

/** The corners of a rectangular watch, in pixels. */
export const RUN_PREVIEW_BORDER_RADIUS = 8
