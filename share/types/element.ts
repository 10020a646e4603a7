import type { Categories, ComplicationField, DimensionCategory } from './category'
import type { ConditionalLine } from './conditionalLine'
import type { ComplicationType } from './propertyValues'

export type ElementType =
  | 'group'
  | 'mask'
  | 'image'
  | 'analogClock'
  | 'digitalClockGroup'
  | 'animation'
  | 'text'
  | 'colon'
  | 'digitalClock'
  | 'date'
  | 'analogHandSec'
  | 'analogHandMin'
  | 'analogHandHour'
  | 'analogHandCustom'
  | 'drawEllipse'
  | 'drawRectangle'
  | 'drawRoundRect'
  | 'drawArc'
  | 'progressBar'
  | 'index'
  | 'multimedia'
  | 'complicationSlot'
  | 'complicationSlotGroup'

export type TimeFormat =
  'custom' | 'hms' | 'hm' | 'h' | 'm' | 's' | 'hh_10' | 'hh_1' | 'mm_10' | 'mm_1' | 'ss_10' | 'ss_1'
export type DrawType = 'Ellipse' | 'Rectangle' | 'RoundRect' | 'Arc'
export type LayerItemColor = 'Default' | 'Blue' | 'Violet' | 'Pink' | 'Orange' | 'Yellow' | 'Green'

export type ComplicationSlotType = 'circle' | 'line' | 'smallBox' | 'largeBox' | 'edge'
/** The place of an edge slot on the rim of the face. */
export type EdgePosition = 'left' | 'right' | 'leftTop' | 'leftBottom' | 'rightTop' | 'rightBottom'

/** A named arrangement of a slot's parts, with its own copies of them. */
export type ComplicationLayout = { activated: boolean; elements: Element[] }
export type ComplicationTypeInfo = {
  activated: boolean
  layouts: Record<string, ComplicationLayout>
  currentLayout: string
}

/**
 * Any layer of a watch face. The categories that it has are those of its template; the fields
 * below `layerItemColor` belong to some types only. Saved as it stands, keys in their order.
 */
export type Element = {
  id: string
  name: string
  type: ElementType
  visible: boolean
  visibleOnAOD: boolean
  lock: boolean
  pivotVisibility: boolean
  applyThemeColor: boolean
  /** The place of the layer's colour among the three of a theme-colour set. */
  applyThemeColorType: number
  conditionalLine: ConditionalLine
  categories: Partial<Categories>
  layerItemColor: LayerItemColor

  /** The layers in a container, in drawing order: the first lies at the back. */
  child?: Element[]
  collapse?: boolean
  /** The id of the child that clips the others. */
  clipper?: string
  timeFormat?: TimeFormat
  drawType?: DrawType
  /** The dimensions of the progress bar's other shape, parked until it is chosen again. */
  cachedDimension?: DimensionCategory
  complicationSlotGroupType?: 'edgeDuo' | 'edgeQuadrant'
  complicationSlotType?: ComplicationSlotType
  complicationSlotPosition?: EdgePosition
  complicationTypes?: Partial<Record<ComplicationType, ComplicationTypeInfo>>
  complicationTypeOrder?: ComplicationType[]
  fixedComplicationType?: ComplicationType
  complicationField?: ComplicationField | 'clipper'
}

export type ContainerElement = Element & { child: Element[] }
export type ComplicationSlot = ContainerElement &
  Required<
    Pick<
      Element,
      'clipper' | 'complicationSlotType' | 'complicationTypes' | 'complicationTypeOrder' | 'fixedComplicationType'
    >
  >

/** The root group of a scene. */
export type Scene = ContainerElement
