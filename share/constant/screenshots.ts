/** The kinds of screenshots, in the order of the menu. */
export const SCREENSHOT_TYPES = ['Icon', 'Screenshot', 'MaskedScreenshot'] as const
export type ScreenshotType = (typeof SCREENSHOT_TYPES)[number]

/** How a capture of each kind is saved: as captured where no size is given. */
type ScreenshotSpec = { size?: { width: number; height: number }; transparent: boolean; suffix: string }
export const SCREEN_SHOT_SPEC: Readonly<Record<ScreenshotType, ScreenshotSpec>> = {
  MaskedScreenshot: { transparent: true, suffix: '' },
  Icon: { size: { width: 512, height: 512 }, transparent: true, suffix: '_Icon' },
  Screenshot: { transparent: false, suffix: '_Screenshot' },
}

/** The corners of a rectangular watch, in pixels. */
export const RUN_PREVIEW_BORDER_RADIUS = 8
