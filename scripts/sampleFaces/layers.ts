import type { CategoryKey } from '../../share/types/category'
import type { PropertyChange, PropertyName, PropertyValue } from '../../share/types/propertyChange'
import type { LetterCase } from '../../share/types/propertyValues'
import { hexToRgba } from '../../share/util/colors'
import { findSystemFont } from '../../ui/model/templates/systemFonts'
import type { Edit } from '../../ui/properties/edits/edit'
import { sourceEdit } from '../../ui/properties/edits/hands'
import { xEdit, yEdit } from '../../ui/properties/edits/position'
import { heightEdit, widthEdit } from '../../ui/properties/edits/size'
import type { AppStore } from '../../ui/store/rootReducer'
import { getSelectedIds } from '../../ui/store/select/selection'
import { setCurrentElementsColorInfo } from '../../ui/store/watchface/colors'
import { hideSelected, renameElement, setIsAodEnabled, showSelected } from '../../ui/store/watchface/layerStates'
import { setCurrentElementsProperty } from '../../ui/store/watchface/properties'
import { setCurrentElementsTextProperty, setFontProperty, setTextSizeProperty } from '../../ui/store/watchface/texts'

// What the panels do to the selected layers, by the same actions. A new layer is selected and lies on top.

/** The looks of a layer. What is left out stays as the editor makes it. */
export type Look = {
  name: string
  at?: readonly [x: number, y: number]
  size?: readonly [width: number, height: number]
  /** The colour as it is typed: "#DFE9F5", or "#00000066" with an opacity. */
  color?: string
  isAlwaysOn?: boolean
}

/** Gives a new layer its looks. It is shown in the normal mode, and in the always-on one where that is asked for. */
export function settle({ dispatch, getState }: AppStore, { name, at, size, color, isAlwaysOn }: Look): void {
  const change = (edit: Edit<number>, value?: number) =>
    value !== undefined && edit.change(value, getState()).forEach(dispatch)
  for (const id of getSelectedIds(getState())) {
    dispatch(renameElement({ id, name }))
  }
  change(widthEdit, size?.[0])
  change(heightEdit, size?.[1])
  change(xEdit, at?.[0])
  change(yEdit, at?.[1])
  if (color) {
    dispatch(setCurrentElementsColorInfo(hexToRgba(color)))
  }
  dispatch(showSelected())
  dispatch(setIsAodEnabled({ value: true }))
  dispatch(isAlwaysOn ? showSelected() : hideSelected())
  dispatch(setIsAodEnabled({ value: false }))
}

export type Letters = { text?: string; font?: string; size?: number; letterCase?: LetterCase }

export function write(store: AppStore, { text, font, size, letterCase }: Letters): void {
  const category = 'textAppearance'
  if (text !== undefined) {
    store.dispatch(setCurrentElementsTextProperty({ category: 'text', propName: 'text', propValue: text }))
  }
  if (font) {
    const propValue = findSystemFont(font, 'name')
    if (!propValue) {
      throw new Error(`there is no font "${font}"`)
    }
    store.dispatch(setFontProperty({ category, propName: 'font', propValue }))
  }
  if (size) {
    store.dispatch(setTextSizeProperty({ category, propName: 'textSize', propValue: size }))
  }
  if (letterCase) {
    set(store, category, { letterCase })
  }
}

/** Turns a radial indicator with a source of data, as its menu of sources does, and then as asked. */
export function follow(store: AppStore, syncWith: string, wishes: Values<'rotation'>): void {
  sourceEdit.change(syncWith, store.getState()).forEach(store.dispatch)
  set(store, 'rotation', wishes)
}

type Values<Key extends CategoryKey> = { [Name in PropertyName<Key>]?: PropertyValue<Key, Name> }

export function set<Key extends CategoryKey>({ dispatch }: AppStore, category: Key, values: Values<Key>): void {
  for (const [propName, propValue] of Object.entries(values)) {
    dispatch(setCurrentElementsProperty({ category, propName, propValue } as PropertyChange))
  }
}
