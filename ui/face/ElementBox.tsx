import { memo, useRef } from 'react'
import type { ComplicationSlot, Element } from '../../share/types/element'
import { isElementGroupType } from '../model/elements/elementTypes'
import type { Placement } from '../model/geometry/elementMatrices'
import { useChildIds, useElement, useElementValue, useSteadyValue } from '../store/hooks'
import { getComplicationProvider } from '../store/select/complicationData'
import { isChildrenSelected } from '../store/select/masks'
import { LAYER_COLORS } from '../store/variables'
import { ElementContent } from './ElementContent'
import { LayerBoundary } from './LayerBoundary'
import { Masked, useDissolving } from './Masked'
import { Outline } from './Outline'
import paint from './paint/paint.module.css'
import { useColor, useOpacity } from './paint/useColor'
import { useNumbers, useSame, useSurface } from './surface'
import { getTapHandler } from './taps'
import { useIsShown } from './useIsShown'
import { getShownPlacement, isPlacementLive, toTransform } from './values/placement'
import { getContainerValues, getInnerSurroundings, type Surroundings } from './values/surroundings'

type ElementProps = { id: string; around: Surroundings }
/** A chosen element is shown also where the surface names other elements. */
type Chosen = { isChosen?: boolean }

/**
 * The box of an element, with its place, size and turn. The content is a view of its own, so that a move draws the box
 * alone.
 */
export const ElementBox = memo(function ElementBox({ id, around, isChosen }: ElementProps & Chosen) {
  const node = useRef<HTMLDivElement>(null)
  const element = useElement(id)
  const surface = useSurface()
  const { isEditable, hasOutlines, hasLabels } = surface
  const isShown = useIsShown(surface, element, around, isChosen)
  const onClick = element.type === 'complicationSlot' ? undefined : getTapHandler(surface, element)
  useNumbers(
    surface,
    node,
    (box, moment) => placeBox(box, getShownPlacement(element, around.stretch, moment)),
    isPlacementLive(element, around.stretch),
  )
  if (!isShown) {
    return null
  }
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: it imitates a watch, which has no keys
    // biome-ignore lint/a11y/useKeyWithClickEvents: the same
    <div
      ref={node}
      id={isEditable && !around.isMasked ? id : undefined}
      className={onClick ? paint.tappableBox : paint.box}
      onClick={onClick}
    >
      {isElementGroupType(element.type) ? (
        <Container id={id} type={element.type} around={around} />
      ) : (
        <ElementContent id={id} type={element.type} around={around} />
      )}
      {hasOutlines && !around.isMasked && <Outline id={id} />}
      {hasLabels && !around.isMasked && !around.isCollapsed && (
        <span className={paint.name} style={{ color: LAYER_COLORS[element.layerItemColor] }}>
          {element.name}
        </span>
      )}
    </div>
  )
})

const sizes = new WeakMap<HTMLElement, string>()

/** A turning element keeps its size, and writing it again would cost as much as the turn. */
function placeBox(box: HTMLElement, placement: Placement): void {
  const { width, height } = placement
  const size = `${width} ${height}`
  if (sizes.get(box) !== size) {
    sizes.set(box, size)
    box.style.width = `${width}px`
    box.style.height = `${height}px`
  }
  box.style.transform = toTransform(placement)
}

/** A container gives its children its colour and opacity. A mask or a slot shows them where the first is painted. */
const Container = memo(function Container({ id, type, around }: ElementProps & Pick<Element, 'type'>) {
  const node = useRef<HTMLDivElement>(null)
  const { isEditable } = useSurface()
  const isMask = type === 'mask' || type === 'complicationSlot'
  const isOpened =
    useSteadyValue(state => isChildrenSelected(state, id), isMask && isEditable) && isMask && !!isEditable
  const color = useColor(id, around)
  const container = useElementValue(id, getContainerValues)
  const inner = useSame(getInnerSurroundings(around, container, color, isOpened))
  const childIds = useChildIds(id)
  const isValid = !isMask || (childIds.length > 1 && childIds[0] === container.clipper)
  useDissolving(id, isValid)
  // In an opened mask each layer is fainter by itself, so a group doesn't make them fainter again.
  useOpacity(node, id, { ...around, isOpened: false })
  return isValid ? (
    <div ref={node} className={paint.whole}>
      {isMask && !isOpened ? (
        <Mask id={id} childIds={childIds} around={inner} />
      ) : (
        <Children ids={childIds} around={inner} />
      )}
    </div>
  ) : null
})

const Children = ({ ids, ...props }: { ids: readonly string[]; around: Surroundings } & Chosen) =>
  ids.map(id => (
    <LayerBoundary key={id} id={id}>
      <ElementBox id={id} {...props} />
    </LayerBoundary>
  ))

function Mask({ id, childIds, around }: ElementProps & { childIds: readonly string[] }) {
  const surface = useSurface()
  const mask = useElement(id)
  const [clipper = '', ...clippees] = childIds
  const inner = useSame({ ...around, isMasked: true })
  const isSlot = mask.type === 'complicationSlot'
  const isEmpty = isSlot && getComplicationProvider(mask as ComplicationSlot) === 'EMPTY'
  const onClick = isSlot && !isEmpty ? getTapHandler(surface, mask) : undefined
  return (
    <Masked clipper={clipper} around={around} onClick={onClick}>
      {/* A style of the clipper can only be seen in the layers that it clips. */}
      {(surface.isEditable || !isEmpty) && <Children ids={clippees} around={inner} isChosen />}
    </Masked>
  )
}
