import type { LucideIcon } from 'lucide-react'
import type { LayerItemColor } from '../../../share/types/element'
import { isElementAnimation } from '../../model/elements/elementTypes'
import type { RootState } from '../../store/rootReducer'
import { getIsLayerSearching, getLayerSearchText, getRenamingElement } from '../../store/select/editor'
import { findElementById, getDimState, isShown } from '../../store/select/face'
import { canElementApplyThemeColor, canElementHide, isPartOfWhole } from '../../store/select/layers'
import { isClippeeOfMask } from '../../store/select/masks'
import { isSelectedElement } from '../../store/select/selection'
import { getLayerIcon } from '../layerIcons'

/** The whole look of a row, in one answer for its one subscription. */
export type RowLook = {
  name: string
  search: string
  icon: LucideIcon
  /** Layers of older documents have none. */
  color: LayerItemColor | undefined
  isPicked: boolean
  /** The row above or below is picked too, and both become one block. */
  joinsAbove: boolean
  joinsBelow: boolean
  isRenamed: boolean
  isContainer: boolean
  /** Undefined for a row without an arrow. */
  isOpen: boolean | undefined
  isClipped: boolean
  /** The layer or a container around it is hidden in the mode that is shown. */
  isHidden: boolean
  isLocked: boolean
  isPart: boolean
  isSequence: boolean
  /** The layer's own state, whatever its containers are; nothing where it can't be hidden. */
  isOwnShown: boolean | undefined
  /** The number of the theme colour that the layer follows, 0 for none; nothing where it can't follow one. */
  themeColor: number | undefined
}

/** Gives nothing for a layer that has just been deleted, whose row is about to go. */
export function getRowLook(state: RootState, id: string, above?: string, below?: string): RowLook | undefined {
  const element = findElementById(state, id)
  if (!element) {
    return undefined
  }
  const isPicked = isSelectedElement(state, id)
  const isSearching = getIsLayerSearching(state)
  return {
    name: element.name,
    search: getLayerSearchText(state),
    icon: getLayerIcon(element),
    color: element.layerItemColor,
    isPicked,
    joinsAbove: isPicked && above !== undefined && isSelectedElement(state, above),
    joinsBelow: isPicked && below !== undefined && isSelectedElement(state, below),
    isRenamed: getRenamingElement(state) === id,
    isContainer: element.child !== undefined,
    isOpen: element.child && !isSearching ? !element.collapse : undefined,
    isClipped: isClippeeOfMask(state, id),
    isHidden: getDimState(state, id),
    isLocked: element.lock,
    isPart: isPartOfWhole(element),
    isSequence: isElementAnimation(element),
    isOwnShown: canElementHide(state, id) ? isShown(state, element) : undefined,
    themeColor: canElementApplyThemeColor(state, id)
      ? element.applyThemeColor
        ? element.applyThemeColorType + 1
        : 0
      : undefined,
  }
}
