import type { RgbaColor } from '../../../share/types/color'
import { ColorWhite } from '../../../share/util/colors'
import type { ElementRecord } from '../../store/elementRecords'
import { addStretch, NO_STRETCH, type Stretch } from './placement'

/** React goes down by calls: a face with 450 groups in each other left the whole window empty when it was opened. */
const MAX_DEPTH = 300

/** What the containers around an element make of it. */
export type Surroundings = {
  /** Their number. */
  depth: number
  /** Their colours, multiplied. */
  color: RgbaColor
  visible: boolean
  visibleOnAOD: boolean
  stretch: Stretch
  /** In a mask that shows all it holds, because something in it is selected. */
  isOpened: boolean
  /** In a group that is folded up in the layer list. */
  isCollapsed: boolean
  isLocked: boolean
  /** Behind a mask, where the canvas can't reach it. */
  isMasked?: boolean
  /** It clips others, so that only its shape counts. */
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

/** What decides about the children of a container. */
export const getContainerValues = ({ visible, visibleOnAOD, collapse, lock, clipper, categories }: ElementRecord) => ({
  ...{ visible, visibleOnAOD, collapse, lock, clipper, dimension: categories.dimension },
})

/** What is around the children of a container. */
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

/** What the surface chooses among the elements. */
type ShownPart = { isAlwaysOn: boolean; styleIndex?: number; elementIds?: readonly string[] }

/** A picture of a style shows what is visible in either mode. */
export function isElementShown(
  { id, visible, visibleOnAOD }: ElementRecord,
  around: Surroundings,
  { isAlwaysOn, styleIndex, elementIds }: ShownPart,
): boolean {
  const [isNormal, isOnAod] = [around.visible && visible, around.visibleOnAOD && visibleOnAOD]
  const isVisible = styleIndex !== undefined ? isNormal || isOnAod : isAlwaysOn ? isOnAod : isNormal
  return isVisible && (elementIds?.includes(id) ?? true)
}
