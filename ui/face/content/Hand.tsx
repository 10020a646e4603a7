/*
 * Draws a picture and turns it to the angle that belongs to the moment. useTurning sets the angle
 * directly on the SVG node and may animate the way there from the previous angle. The last turn is
 * kept in a ref, which tells whether anything has changed, where an animation starts and which one
 * to cancel.
 */
import { type RefObject, useEffect, useRef } from 'react'
import { getPlacement } from '../../model/geometry/elementMatrices'
import { useElementValue, useSteadyValue } from '../../store/hooks'
import { isTimeLinePlaying } from '../../store/select/editor'
import { Picture } from '../paint/Picture'
import { useAdjustedPicture } from '../paint/useAdjustedPicture'
import { useNumbers, useSurface } from '../surface'
import { getHandAngle, getHandTiming, getTick, getTurnStart } from '../values/hands'
import type { ContentProps } from './contentProps'
import { useResource } from './useResource'

/** A picture that the time turns about the element's pivot. */
export function Hand({ id, around }: ContentProps) {
  const node = useRef<SVGSVGElement>(null)
  const address = useAdjustedPicture(id, useResource(id))
  useTurning(node, id)
  return <Picture id={id} around={around} address={address} node={node} />
}

type Turn = { hand: SVGSVGElement; angle: number; isPlaying: boolean; animation?: Animation }

function useTurning(node: RefObject<SVGSVGElement | null>, id: string): void {
  const surface = useSurface()
  const { isStill, isAlwaysOn } = surface
  const rotation = useElementValue(id, ({ categories }) => categories.rotation?.properties)
  const { x, y } = useElementValue(id, element => getPlacement(element).pivot)
  const isPlaying = useSteadyValue(isTimeLinePlaying) && !isStill
  const last = useRef<Turn>(undefined)
  useNumbers(
    surface,
    node,
    (hand, moment) => {
      if (!rotation) {
        return
      }
      const angle = getHandAngle(rotation, getTick(rotation, moment), isPlaying && !isAlwaysOn)
      hand.style.transformOrigin = `${x}% ${y}%`
      // A turn counts only for the node it was made on. A new node therefore gets its angle at
      // once, without an animation.
      const before = last.current?.hand === hand ? last.current : undefined
      // A change of isPlaying must get past this check even at the same angle, or a running
      // animation would not be cancelled.
      if (before?.angle === angle && before.isPlaying === isPlaying) {
        return
      }
      before?.animation?.cancel()
      // The style needs no full turns: 450 becomes 90deg, and 360 clears it. The animation below
      // gets the angle unreduced.
      hand.style.rotate = angle % 360 ? `${angle % 360}deg` : ''
      const timing = moment && isPlaying ? getHandTiming(rotation) : undefined
      const animation = before && timing && turn(hand, getTurnStart(rotation, before.angle, angle), angle, timing)
      last.current = { hand, angle, isPlaying, animation }
    },
    !!rotation?.enabled.value,
  )
  // The ref is read at unmounting, so the latest animation is the one cancelled.
  useEffect(() => () => last.current?.animation?.cancel(), [])
}

/** The hand itself stands at the end already, so nothing is left to do when the animation is over. */
const turn = (hand: SVGSVGElement, from: number, to: number, timing: KeyframeAnimationOptions): Animation =>
  hand.animate([{ rotate: `${from}deg` }, { rotate: `${to}deg` }], timing)
