import type { Element } from '../../../share/types/element'
import type { MediaOption } from '../../../share/types/propertyValues'
import { getActionValue, getImageValue, getMultimediaValue } from '../elements/elementAccessors'
import { getReferenceInfoCategory } from '../elements/resourceCategories'
import { getCurrentStyleValue } from './elementStyles'

/** The file or font that the designer gave the element itself. */
export function getOwnResource(element: Element): string | undefined {
  const { image, multimedia, textAppearance } = element.categories
  if (image) {
    return getImageValue(element)
  }
  return multimedia ? getMultimediaValue(element) : textAppearance?.properties.font.value.value
}

/**
 * The file or font that the element shows, in the style of that index or else in the one that the wearer or a tap has
 * chosen last. Style 0 is the element's own. One without styles always shows its own, one with too few shows nothing.
 */
export function getResourceRef(element: Element, styleIndex?: number): string | undefined {
  const { value: styles = [], savedStyleIndex } = getCurrentStyleValue(element.categories.style) ?? {}
  const getOfStyle = (index = 0) => (index > 0 && styles.length ? styles[index]?.path : getOwnResource(element))
  if (styleIndex !== undefined) {
    return getOfStyle(styleIndex)
  }
  const { type, value = -1 } = getReferenceInfoCategory(element)?.properties.referenceInfo ?? {}
  const media = type === 'action' && value >= 0 ? getTapMedia(element) : undefined
  return media ? (media[value]?.path ?? getOfStyle(savedStyleIndex)) : getOfStyle(type === 'style' ? value : 0)
}

/** The media that a tap steps through, as long as they are of the kind that the element shows. */
function getTapMedia(element: Element): readonly MediaOption[] | undefined {
  const action = getActionValue(element)
  const kind = element.categories.image ? 'changeImage' : 'changeMultimedia'
  return action?.type === kind && Array.isArray(action.value) ? action.value : undefined
}

/** The designer's picture of an animation's own look. One that came with the first style stands in for it. */
export function getOwnThumbnail(element: Element): string | undefined {
  const { name, path } = element.categories.trigger?.properties.thumbnail.value ?? {}
  return (name && path) || getCurrentStyleValue(element.categories.style)?.value?.[0]?.thumbnail?.path || undefined
}

/** The picture that the designer chose to stand for an animation which doesn't play, in the style of that index. */
export function getIdleThumbnail(element: Element, styleIndex?: number): string | undefined {
  const { type, value = -1 } = getReferenceInfoCategory(element)?.properties.referenceInfo ?? {}
  const chosen = type === 'style' ? Math.max(value, 0) : type === 'action' && value >= 0 ? undefined : 0
  const index = styleIndex ?? chosen
  if (index === 0) {
    return getOwnThumbnail(element)
  }
  const styles = getCurrentStyleValue(element.categories.style)?.value
  return (index !== undefined && styles?.[index]?.thumbnail?.path) || undefined
}
