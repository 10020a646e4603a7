import type { LayerItemColor } from '../../share/types/element'

/**
 * Sizes in pixels and colours that code computes with. `ui/controls/tokens.css` has the same values for the styles, and
 * a test compares the two.
 */
export const variables = {
  titleBarHeight: 30,
  topMenuBarHeight: 70,
  leftNaviBarWidth: 34,
  rulerWidth: 30,
  timeControlerHeight: 81,
  editorFooterHeight: 26,
  scrollbarWidth: 5,
  /** The width of a small dialog, by which other views place themselves. */
  smallWidth: 305,
  /** The milliseconds that the pointer rests before a tooltip shows. */
  tooltipDelay: 500,
  watchfaceBgColor: '#000000',
  watchfaceBorderColor: '#404040',
}

/** The colour of a layer, in the layer list and of its outline on the canvas. */
export const LAYER_COLORS: Readonly<Record<LayerItemColor, string>> = {
  Default: '#408bf4',
  Blue: '#408bf4',
  Violet: '#ab8fff',
  Pink: '#ea74df',
  Orange: '#ff934b',
  Yellow: '#fcbf1e',
  Green: '#19cf73',
}

/** The tint behind the name of a layer with a colour of its own. Each theme has other ones. */
export const LAYER_TINTS: Readonly<Record<LayerItemColor, string>> = {
  Default: 'rgba(255, 255, 255, 0)',
  Blue: 'var(--themeLayerItemBGBlueColor)',
  Violet: 'var(--themeLayerItemBGVioletColor)',
  Pink: 'var(--themeLayerItemBGPinkColor)',
  Orange: 'var(--themeLayerItemBGOrangeColor)',
  Yellow: 'var(--themeLayerItemBGYellowColor)',
  Green: 'var(--themeLayerItemBGGreenColor)',
}
