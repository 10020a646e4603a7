import { MAX_STYLE_COUNT } from '../../../share/constant/limits'
import type { StyleCategory, StyleListProperty } from '../../../share/types/category'
import type { Element } from '../../../share/types/element'
import type { NamedPath, ReferenceInfo, StyleEntry } from '../../../share/types/propertyValues'
import { moveItemTo } from '../../../share/util/lists'
import { getImageValue, getMultimediaValue } from '../elements/elementAccessors'
import { isElementMultimedia, isFontStyleableElementType, isStyleableElement } from '../elements/elementTypes'
import { getReferenceInfoCategory, hasReferenceInfoProperty } from '../elements/resourceCategories'

// An element can have a list of alternative images, fonts or animations, among which the wearer chooses. The first
// entry stands for the element's own resource and comes and goes with the others.

export const getStyleName = (index: number): string => `Style ${index + 1}`

/** The list of the kind of styles that the element has at present. */
export const getCurrentStyleValue = (category?: StyleCategory): StyleListProperty | undefined =>
  category?.properties[category.styleType ?? 'images']

/** The resource of the element's first style: the name of a font, or else the file. */
export function getOriginalResource(element: Element): string {
  if (isFontStyleableElementType(element.type)) {
    return element.categories.textAppearance?.properties.font.value.name ?? ''
  }
  return isElementMultimedia(element) ? getMultimediaValue(element) : getImageValue(element)
}

/** The styles among which the wearer chooses; nothing where there is no choice. */
export function getStyle(element: Element): readonly StyleEntry[] | undefined {
  const styles = isStyleableElement(element) ? getCurrentStyleValue(element.categories.style)?.value : undefined
  return styles && styles.length > 1 && getOriginalResource(element) ? styles : undefined
}

/** `defaultThumbnail` is the path of the picture of an animation's first frame, which the host makes beforehand. */
type StyleOptions = { defaultThumbnail?: string; insertPosition?: number }

/** Adds a style, unless the list is full. */
export function setStyleRes(element: Element, resource: NamedPath, options: StyleOptions = {}): void {
  const { style } = element.categories
  const styles = getCurrentStyleValue(style)?.value
  if (!styles || styles.length >= MAX_STYLE_COUNT) {
    return
  }
  if (!styles.length) {
    const name = getStyleName(0)
    styles.push({ name, path: '', defaultThumbnail: { name, path: '' }, needDelete: false })
  }
  styles.splice(options.insertPosition ?? styles.length, 0, makeEntry(style, resource, options.defaultThumbnail))
}

/** Another picture or font for the style that shows the file, which stays where it is and in use. */
export function replaceStyle(element: Element, file: string, resource: NamedPath, defaultThumbnail?: string): void {
  const { style } = element.categories
  const styles = getCurrentStyleValue(style)?.value
  const index = styles?.findIndex(({ path }, at) => at > 0 && path === file) ?? -1
  if (styles && index > 0) {
    styles[index] = makeEntry(style, resource, defaultThumbnail)
  }
}

function makeEntry(category: StyleCategory | undefined, { name, path }: NamedPath, thumbnail = ''): StyleEntry {
  const entry: StyleEntry = { name, path, needDelete: false }
  if ((category?.styleType ?? 'images') === 'images') {
    entry.defaultThumbnail = { name, path: thumbnail }
  }
  return entry
}

/** Gives a style another place among the others, behind the element's own. False when there is no such place. */
export function moveStyle(element: Element, from: number, to: number): boolean {
  const styles = getCurrentStyleValue(element.categories.style)?.value
  const isPossible = !!styles && from !== to && Math.min(from, to) > 0 && Math.max(from, to) < styles.length
  if (isPossible) {
    moveItemTo(styles, from, to)
  }
  return isPossible
}

/** Keeps the chosen style chosen after a move has changed its place. */
export function followMovedStyle(element: Element, from: number, to: number): void {
  const list = getCurrentStyleValue(element.categories.style)
  if (list?.savedStyleIndex !== undefined) {
    const places = [...list.value.keys()]
    moveItemTo(places, from, to)
    chooseStyle(element, places.indexOf(list.savedStyleIndex))
  }
}

/** Removes the style at the index. The chosen style stays chosen, unless it is that one. */
export function deleteImageRefInfo(element: Element, { value: index }: { value: number }): void {
  const list = getCurrentStyleValue(element.categories.style)
  if (!list || !getReferenceInfo(element)) {
    return
  }
  const chosen = list.savedStyleIndex
  if (index in list.value) {
    list.value.splice(index, 1)
  }
  if (list.value.length === 1) {
    list.value = []
    chooseStyle(element, undefined)
  } else if (chosen !== undefined && chosen >= index) {
    chooseStyle(element, chosen === index ? undefined : chosen - 1)
  }
}

/** Notes the entry of the element's styles or of its tap action that supplies the resource. */
export function setResourceRefInfo(element: Element, info: ReferenceInfo): void {
  const properties = getReferenceInfoCategory(element)?.properties
  if (!properties || !hasReferenceInfoProperty(properties)) {
    return
  }
  properties.referenceInfo = info
  const list = getCurrentStyleValue(element.categories.style)
  if (info.type === 'style' && list) {
    list.savedStyleIndex = info.value
  }
}

/** Makes the elements of a style set show the same style. */
export function updateStyleGroupSelectedItemIndex(elements: readonly Element[], index?: number): void {
  for (const element of elements) {
    chooseStyle(element, index)
  }
}

/** Shows the style that was last chosen in the element's list, after a change to another list. */
export function showSavedStyle(element: Element): void {
  const reference = getReferenceInfo(element)
  if (reference) {
    reference.value = getCurrentStyleValue(element.categories.style)?.savedStyleIndex ?? 0
  }
}

function chooseStyle(element: Element, index: number | undefined): void {
  const list = getCurrentStyleValue(element.categories.style)
  const reference = getReferenceInfo(element)
  if (!list || !reference) {
    return
  }
  list.savedStyleIndex = index
  if (reference.type === 'style') {
    reference.value = index ?? -1
  }
}

const getReferenceInfo = (element: Element) => getReferenceInfoCategory(element)?.properties.referenceInfo
