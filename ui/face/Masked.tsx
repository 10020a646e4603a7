import { type MouseEventHandler, type ReactNode, useEffect, useId, useRef } from 'react'
import { isElementGroupType } from '../model/elements/elementTypes'
import { useAppStore, useChildIds, useElement, useElementValue } from '../store/hooks'
import { isMaskValidState } from '../store/select/masks'
import { ungroupTarget } from '../store/watchface/grouping'
import { ElementContent } from './ElementContent'
import { AlphaMask } from './paint/AlphaMask'
import paint from './paint/paint.module.css'
import { useOpacity } from './paint/useColor'
import { useNumbers, useSame, useSurface } from './surface'
import { useIsShown } from './useIsShown'
import { getShownPlacement, isPlacementLive, toTransform } from './values/placement'
import { getContainerValues, getInnerSurroundings, type Surroundings } from './values/surroundings'

/** Pixels that a clipper may reach beyond the mask's box with its outline; more, if it moves. */
const [MARGIN, MOVING_MARGIN] = [64, 450]

type MaskedProps = {
  clipper: string
  around: Surroundings
  /** A tap where the clipper is painted. */
  onClick?: MouseEventHandler
  children: ReactNode
}

/** Shows the children where the clipper is painted. Without the clipper there is nothing to see or to tap. */
export function Masked({ clipper, around, onClick, children }: MaskedProps) {
  const mask = useId()
  const shape = useElement(clipper)
  const margin = isPlacementLive(shape, around.stretch) ? MOVING_MARGIN : MARGIN
  return useIsShown(useSurface(), shape, around, true) ? (
    <>
      {onClick && (
        <svg className={paint.slotTarget} aria-hidden="true" onClick={onClick}>
          <Clipper id={clipper} around={around} />
        </svg>
      )}
      <AlphaMask id={mask} margin={margin}>
        <Clipper id={clipper} around={around} />
      </AlphaMask>
      <div className={paint.masked} style={{ inset: -margin, mask: `url(#${mask})` }}>
        <div className={paint.layer} style={{ inset: margin }}>
          {children}
        </div>
      </div>
    </>
  ) : null
}

type ClipperProps = { id: string; around: Surroundings }

/** The clipper's shape alone, in the drawing that takes a tap or masks the children. */
function Clipper({ id, around }: ClipperProps) {
  const node = useRef<SVGGElement>(null)
  const element = useElement(id)
  const surface = useSurface()
  const isShown = useIsShown(surface, element, around, true)
  const shape = useSame({ ...around, isClipper: true, isMasked: true, isOpened: false })
  useNumbers(
    surface,
    node,
    (group, moment) => {
      const placement = getShownPlacement(element, around.stretch, moment)
      group.style.transform = toTransform(placement)
      group.firstElementChild?.setAttribute('width', String(placement.width))
      group.firstElementChild?.setAttribute('height', String(placement.height))
    },
    isPlacementLive(element, around.stretch),
  )
  return isShown ? (
    <g ref={node}>
      <svg className={paint.part} aria-hidden="true">
        {isElementGroupType(element.type) ? (
          <ClipperGroup id={id} around={shape} />
        ) : (
          <ElementContent id={id} type={element.type} around={shape} />
        )}
      </svg>
    </g>
  ) : null
}

function ClipperGroup({ id, around }: ClipperProps) {
  const node = useRef<SVGGElement>(null)
  const inner = useSame(getInnerSurroundings(around, useElementValue(id, getContainerValues), around.color))
  const childIds = useChildIds(id)
  useOpacity(node, id, around)
  return (
    <g ref={node}>
      {childIds.map(child => (
        <Clipper key={child} id={child} around={inner} />
      ))}
    </g>
  )
}

/** Masks that are being dissolved: several views can show the same one. */
const dissolving = new Set<string>()

/** A mask that has lost its shape, or all other children, sets the remaining ones free. */
export function useDissolving(id: string, isValid: boolean): void {
  const { dispatch, getState } = useAppStore()
  useEffect(() => {
    if (isValid || dissolving.has(id) || isMaskValidState(getState(), id)) {
      return undefined
    }
    dissolving.add(id)
    dispatch(ungroupTarget({ target: [id] }))
    return () => void dissolving.delete(id)
  }, [id, isValid, dispatch, getState])
}
