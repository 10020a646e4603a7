import { type ReactNode, useEffect, useId, useRef } from 'react'
import { isElementGroupType } from '../model/elements/elementKinds'
import { useAppStore, useChildIds, useElement } from '../store/hooks'
import { isMaskValidState } from '../store/select/masks'
import { ungroupTarget } from '../store/watchface/grouping'
import { ElementContent } from './ElementContent'
import { AlphaMask } from './paint/AlphaMask'
import paint from './paint/paint.module.css'
import { useOpacity } from './paint/useColor'
import { useNumbers, useSurface } from './surface'
import { useIsShown } from './useIsShown'
import { getShownPlacement, isPlacementLive, toTransform } from './values/placement'
import type { Surroundings } from './values/surroundings'

/** So far a clipper may reach beyond the mask's box with its outline; further, if it moves. */
const [MARGIN, MOVING_MARGIN] = [64, 450]

/** Shows the children where the clipper is painted. Without the clipper there is nothing to see. */
export function Masked({ clipper, around, children }: { clipper: string; around: Surroundings; children: ReactNode }) {
  const mask = useId()
  const shape = useElement(clipper)
  const margin = isPlacementLive(shape, around.stretch) ? MOVING_MARGIN : MARGIN
  return useIsShown(useSurface(), shape, around, false) ? (
    <>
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

/** The shape alone, in the drawing that it belongs to. */
export function Clipper({ id, around }: { id: string; around: Surroundings }) {
  const node = useRef<SVGGElement>(null)
  const element = useElement(id)
  const childIds = useChildIds(id)
  const isGroup = isElementGroupType(element.type)
  const shape = { ...around, isClipper: true, isMasked: true }
  useNumbers(
    useSurface(),
    node,
    (group, moment) => {
      const placement = getShownPlacement(element, around.stretch, moment)
      group.style.transform = toTransform(placement)
      group.firstElementChild?.setAttribute('width', String(placement.width))
      group.firstElementChild?.setAttribute('height', String(placement.height))
    },
    isPlacementLive(element, around.stretch),
  )
  return (
    <g ref={node}>
      <svg className={paint.part} aria-hidden="true">
        {isGroup ? (
          <ClipperGroup id={id} around={shape}>
            {childIds.map(child => (
              <Clipper key={child} id={child} around={shape} />
            ))}
          </ClipperGroup>
        ) : (
          <ElementContent id={id} type={element.type} around={shape} />
        )}
      </svg>
    </g>
  )
}

function ClipperGroup({ id, around, children }: { id: string; around: Surroundings; children: ReactNode }) {
  const node = useRef<SVGGElement>(null)
  useOpacity(node, id, around)
  return <g ref={node}>{children}</g>
}

/** Several views can show the same mask. */
const dissolving = new Set<string>()

/** A mask that has lost its shape, or all that it showed, sets free what is left in it. */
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
