/*
 * Holds the reducers that change colours of elements and of the canvas behind the current scene.
 * Edits of elements name one element by id or go through the selection, and those of a part take
 * the fill unless the payload asks for the outline. Gradient work is left to the model, while
 * plain colours are merged field by field, so that a change of opacity keeps red, green and blue.
 * Canvas edits share one helper that picks the view.
 */
import type { PayloadAction } from '@reduxjs/toolkit'
import type { AdjustmentColor, ColorPart, ColorType, GradientStops, RgbaColor } from '../../../share/types/color'
import type { PropertyChange, PropertyPlace } from '../../../share/types/propertyChange'
import { getAdjustmentColorProperty } from '../../model/colors/colorEdits'
import {
  type GradientControl,
  type GradientStop,
  setColorType,
  setGradientControl,
  setGradientStop,
  setGradientStops,
  setSolidColor,
} from '../../model/colors/gradientEdits'
import { isGradientDataType } from '../../model/colors/gradients'
import { updateElementProperty } from '../../model/elements/elementProperties'
import { createEdits, findElement, findSelectedElements } from './createEdits'
import { updateFields } from './propertyChanges'
import type { WatchfaceState } from './state'

/** A change of one part of an element: of the outline for the `type` "stroke", else of the fill. */
type OfPart<Change> = PayloadAction<Change & { type?: ColorPart }>
type ColorChange = PropertyPlace<RgbaColor> & { propValue: RgbaColor }
type AlphaChange = PropertyPlace<RgbaColor> & { propValue: number }
/**
 * The flag picks which of the two canvas colours is changed: that of the always-on view or the
 * normal one.
 */
type BackgroundUpdate<Change> = PayloadAction<Change & { isAodMode: boolean }>

/** The colours of elements, solid or as gradients, and that of the canvas. */
const colorEdits = createEdits({
  setRgbProperty(state, { payload }: PayloadAction<{ id: string } & ColorChange>) {
    // Called for its error alone. It stands outside the try block, so an unknown id still fails
    // the whole action, whereas an error in the update below is logged and goes no further.
    findElement(state, payload.id)
    try {
      updateFields<RgbaColor>(state, payload, () => pickRgba(payload.propValue))
    } catch (error) {
      console.error(`failed to set color ${error}`)
    }
  },
  /** Sets a property of the selected elements without anything that would follow from it. */
  setCurrentElementsRgbProperty(state, { payload }: PayloadAction<PropertyChange>) {
    for (const element of findSelectedElements(state)) {
      updateElementProperty(element, payload.category, payload.propName, payload.propValue)
    }
  },
  setAlphaProperty(state, { payload }: PayloadAction<{ id: string } & AlphaChange>) {
    // The callback returns just the fields to change. A colour of 136, 136, 136 that gets the
    // opacity 7 keeps its three channels.
    updateFields<RgbaColor>(state, payload, () => ({ a: payload.propValue }))
  },
  setCurrentElementsAlphaProperty(state, { payload }: PayloadAction<AlphaChange>) {
    for (const id of state.selectedElements) {
      updateFields<RgbaColor>(state, { ...payload, id }, () => ({ a: payload.propValue }))
    }
  },
  /** Makes the part solid with a colour, or gives its gradient new stops. */
  setCurrentElementsColorInfo(state, { payload }: OfPart<RgbaColor | GradientStops>) {
    const { type = 'color' } = payload
    for (const element of findSelectedElements(state)) {
      // The shape of the payload decides, not a flag: data of a gradient replaces the stops, and
      // anything else is taken as a plain colour.
      if (isGradientDataType(payload)) {
        setGradientStops(element, type, payload)
      } else {
        // The payload may also carry the part in `type`. Picking the four channels keeps that
        // field out of the stored colour.
        setSolidColor(element, type, pickRgba(payload as RgbaColor))
      }
    }
  },
  setCurrentElementsColorPoint(state, { payload }: OfPart<GradientStop>) {
    for (const element of findSelectedElements(state)) {
      setGradientStop(element, payload.type ?? 'color', payload)
    }
  },
  setCurrentElementsColorType(state, { payload }: OfPart<{ colorType: ColorType }>) {
    for (const element of findSelectedElements(state)) {
      setColorType(element, payload.type ?? 'color', payload.colorType)
    }
  },
  setCurrentElementsGradientControl(state, { payload }: OfPart<GradientControl>) {
    for (const element of findSelectedElements(state)) {
      setGradientControl(element, payload.type ?? 'color', payload)
    }
  },
  setCurrentElementsAdjustmentColorProperty(
    state,
    { payload }: PayloadAction<{ hslaType: keyof AdjustmentColor; value: number }>,
  ) {
    // Elements that have no adjustment colour yield nothing here and are skipped, so a mixed
    // selection is fine.
    for (const property of findSelectedElements(state).map(getAdjustmentColorProperty)) {
      if (property) {
        property.value = { ...property.value, [payload.hslaType]: payload.value }
      }
    }
  },
  setBackgroundRgbColor(state, { payload }: BackgroundUpdate<{ color: RgbaColor }>) {
    updateBackgroundColor(state, payload.isAodMode, pickRgba(payload.color))
  },
  setBackgroundAlpha(state, { payload }: BackgroundUpdate<{ alpha: number }>) {
    updateBackgroundColor(state, payload.isAodMode, { a: payload.alpha })
  },
  /** Opens or closes the section of the canvas colour, in the normal and the always-on view. */
  setBackgroundIsExpanded(state, { payload }: PayloadAction<{ isExpanded: boolean }>) {
    // Backgrounds are matched to scenes by position in the list. Without an entry for the current
    // scene the action does nothing.
    const background = state.background[state.currentScene]
    if (background) {
      background.categories.color.isExpanded = payload.isExpanded
    }
  },
})

/**
 * Copies the four channels into a new object and leaves out whatever else the argument carries.
 */
const pickRgba = ({ r, g, b, a }: RgbaColor): RgbaColor => ({ r, g, b, a })

/**
 * Merges the change into the canvas colour of one view of the current scene. With `{ a: 9 }` a
 * black canvas stays black and gets the opacity 9; a full colour replaces all four channels. If
 * the scene has no background, nothing happens.
 */
function updateBackgroundColor(state: WatchfaceState, isAodMode: boolean, change: Partial<RgbaColor>): void {
  const property = state.background[state.currentScene]?.categories[isAodMode ? 'aodColor' : 'color'].properties.color
  if (property) {
    property.value = { ...property.value, ...change }
  }
}

export const colorReducer = colorEdits.reducer
export const {
  setRgbProperty,
  setCurrentElementsRgbProperty,
  setAlphaProperty,
  setCurrentElementsAlphaProperty,
  setCurrentElementsColorInfo,
  setCurrentElementsColorPoint,
  setCurrentElementsColorType,
  setCurrentElementsGradientControl,
  setCurrentElementsAdjustmentColorProperty,
  setBackgroundRgbColor,
  setBackgroundAlpha,
  setBackgroundIsExpanded,
} = colorEdits.actions
