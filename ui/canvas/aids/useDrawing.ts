import { type RefObject, useEffect, useEffectEvent, useRef } from 'react'
import { shallowEqual } from 'react-redux'
import { useAppStore } from '../../store/hooks'
import type { RootState } from '../../store/rootReducer'

/** In pixels of the screen. */
type Size = { width: number; height: number }
export type Draw<Values> = (context: CanvasRenderingContext2D, size: Size, values: Values) => void

/**
 * A drawing surface that fills its place and follows some values of the state, at most once a frame and without React.
 * It is clean when `draw` is called.
 */
export function useDrawing<Values>(
  read: (state: RootState) => Values,
  draw: Draw<Values>,
): RefObject<HTMLCanvasElement | null> {
  const store = useAppStore()
  const surface = useRef<HTMLCanvasElement>(null)
  const onRead = useEffectEvent(read)
  const onDraw = useEffectEvent(draw)
  useEffect(() => {
    const node = surface.current
    const context = node?.getContext('2d')
    if (!node || !context) {
      return
    }
    let values = onRead(store.getState())
    let frame = 0
    const paint = () => {
      frame = 0
      const { clientWidth: width, clientHeight: height } = node
      const scale = devicePixelRatio
      // This also wipes the surface.
      node.width = width * scale
      node.height = height * scale
      context.scale(scale, scale)
      onDraw(context, { width, height }, values)
    }
    const schedule = () => {
      frame ||= requestAnimationFrame(paint)
    }
    const stop = store.subscribe(() => {
      const next = onRead(store.getState())
      if (!shallowEqual(values, next)) {
        values = next
        schedule()
      }
    })
    const observer = new ResizeObserver(schedule)
    // This box also changes on another display, whose pixels have another size.
    observer.observe(node, { box: 'device-pixel-content-box' })
    // Figures that were drawn before their font had come are drawn in another one.
    document.fonts.addEventListener('loadingdone', schedule)
    return () => {
      stop()
      observer.disconnect()
      document.fonts.removeEventListener('loadingdone', schedule)
      cancelAnimationFrame(frame)
    }
  }, [store])
  return surface
}
