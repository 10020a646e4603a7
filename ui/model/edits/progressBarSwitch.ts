import type { Element } from '../../../share/types/element'
import type { PropertyUpdateInfo } from '../../../share/types/propertyChange'
import { getBarType } from '../elements/elementAccessors'
import { updateElementProperty } from '../elements/elementProperties'
import { isElementProgressBar } from '../elements/elementTypes'
import { updateBounds } from '../geometry/circularElements'
import { updateBound } from '../geometry/containerBounds'
import { updateSweepCenterPos } from '../geometry/sweepCenter'
import { getElement, getParent } from '../tree/sceneLookup'

/** Makes a linear bar circular or the other way round. Each shape has dimensions of its own. */
export function switchProgressBar(root: Element, info: PropertyUpdateInfo<'progressBarType'>): void {
  const bar = getElement(root, info.id)
  if (!isElementProgressBar(bar) || getBarType(bar) === info.propValue) {
    return
  }
  const { cachedDimension } = bar
  if (cachedDimension) {
    bar.cachedDimension = bar.categories.dimension
    bar.categories.dimension = cachedDimension
  }
  const colorType = bar.categories.color?.properties.colorType
  if (info.propValue === 'circular' && (colorType?.value === 'linear' || colorType?.value === 'radial')) {
    colorType.value = 'solid'
  }
  updateElementProperty(bar, info.category, info.propName, info.propValue)
  // The parked ring can lie beside the bar in documents of earlier versions.
  updateBounds(bar)
  updateSweepCenterPos(bar)
  updateBound(getParent(root, bar.id), root)
}
