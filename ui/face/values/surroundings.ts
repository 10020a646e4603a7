import type { RgbaColor } from '../../../share/types/color'
import { ColorWhite } from '../../../share/util/colors'
import type { ElementRecord } from '../../store/elementRecords'
import { addStretch, NO_STRETCH, type Stretch } from './placement'

/** Groups in each other. React draws them by nested calls: 450 groups left the whole window empty. */
const MAX_DEPTH = 300

/** The settings that an element gets from the containers around it. */
export type Surroundings = {
  /** The number of containers. */
  depth: number
  /** The colours of all containers, multiplied. */
  color: RgbaColor
  visible: boolean
  visibleOnAOD: boolean
  stretch: Stretch
  /** The element is in a mask that shows all of its children, because one of them is selected. */
  isOpened: boolean
  /** The element is in a group that is folded up in the layer list. */
  isCollapsed: boolean
  isLocked: boolean
  /** The element is behind a mask, where the canvas can't reach it. */
  isMasked?: boolean
  /** The element clips others, so that only its shape counts. */
  isClipper?: boolean
}

export const NOTHING_AROUND: Surroundings = {
  depth: 0,
  color: ColorWhite,
  visible: true,
  visibleOnAOD: true,
  stretch: NO_STRETCH,
  isOpened: false,
  isCollapsed: false,
  isLocked: false,
}

/** The settings of a container that its children inherit. */
export const getContainerValues = ({ visible, visibleOnAOD, collapse, lock, clipper, categories }: ElementRecord) => ({
  ...{ visible, visibleOnAOD, collapse, lock, clipper, dimension: categories.dimension },
})

export function getInnerSurroundings(
  around: Surroundings,
  container: ReturnType<typeof getContainerValues>,
  color: RgbaColor,
  isOpened = false,
): Surroundings {
  if (around.depth >= MAX_DEPTH) {
    throw new Error(`Only ${MAX_DEPTH} groups in each other can be drawn`)
  }
  return {
    depth: around.depth + 1,
    isMasked: around.isMasked,
    color,
    visible: around.visible && container.visible,
    visibleOnAOD: around.visibleOnAOD && container.visibleOnAOD,
    stretch: addStretch(around.stretch, container.dimension),
    isOpened: around.isOpened || isOpened,
    isCollapsed: around.isCollapsed || !!container.collapse,
    isLocked: around.isLocked || container.lock,
  }
}

/** The surface's choice among the elements. */
type ShownPart = { isAlwaysOn: boolean; styleIndex?: number; elementIds?: readonly string[] }

/** A picture of a style shows the elements that are visible in either mode. */
export function isElementShown(
  { id, visible, visibleOnAOD }: ElementRecord,
  around: Surroundings,
  { isAlwaysOn, styleIndex, elementIds }: ShownPart,
): boolean {
  const [isNormal, isOnAod] = [around.visible && visible, around.visibleOnAOD && visibleOnAOD]
  const isVisible = styleIndex !== undefined ? isNormal || isOnAod : isAlwaysOn ? isOnAod : isNormal
  return isVisible && (elementIds?.includes(id) ?? true)
}
