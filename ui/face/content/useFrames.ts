import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { getNextPosition, type Playback, type Position, START_POSITION } from '../values/playback'

export type Player = {
  state: Playback
  /** Another number takes the animation back to its beginning. */
  run: number
  /** Seconds before the first frame moves on, and between two runs. */
  startDelay: number
  repeatDelay: number
  autoReplay: boolean
  onEnd: () => void
  /** Called with each frame that is shown. */
  onFrame: (frame: number) => void
  /** The only shown frame, in a picture of a face that plays. */
  stillFrame?: number
}
type Frames = {
  /** Another file starts at its own beginning. */
  file?: string
  frameCount: number
  loopCount: number
  /** The last frame stays at the end. Otherwise the first one comes back. */
  staysAtEnd?: boolean
  /** Milliseconds for which the frame is shown. */
  getDuration: (frame: number) => number
  /** The frame is shown when this is done. */
  prepare?: (frame: number) => Promise<unknown>
}

/** The frame to show. Only the animation's own state starts and stops its clock, however often the view is drawn. */
export function useFrames(player: Player, frames: Frames): number {
  const [frame, setFrame] = useState(0)
  const position = useRef(START_POSITION)
  const show = (next: Position) => {
    position.current = next
    setFrame(next.frame)
  }

  const getWait = useEffectEvent((isStart: boolean) => {
    const { frame, loop, isWaiting } = position.current
    const isBeginning = isStart && (isWaiting || (frame === 0 && loop === 1))
    const pause = isBeginning ? player.startDelay : isWaiting ? player.repeatDelay : 0
    return frames.getDuration(frame) + pause * 1000
  })
  const getNext = useEffectEvent(() =>
    getNextPosition(position.current, { ...frames, hasPause: player.repeatDelay > 0 }),
  )
  const prepare = useEffectEvent((index: number) => frames.prepare?.(index))
  /** Shows the next frame. False at the end. */
  const goOn = useEffectEvent(({ hasEnded, ...next }: ReturnType<typeof getNextPosition>) => {
    const isOver = hasEnded && !player.autoReplay
    show(isOver && frames.staysAtEnd ? { ...next, frame: position.current.frame, isWaiting: true } : next)
    if (isOver) {
      player.onEnd()
    }
    return !isOver
  })

  const { state, run } = player
  const isPlaying = state === 'playing' && frames.frameCount > 0
  // biome-ignore lint/correctness/useExhaustiveDependencies: a new run begins at the first frame
  useEffect(() => {
    position.current = START_POSITION
    setFrame(0)
  }, [state === 'ready', run, frames.file])
  // biome-ignore lint/correctness/useExhaustiveDependencies: the same
  useEffect(() => {
    let timer = 0
    let isGone = false
    const play = (isStart: boolean) => {
      const next = getNext()
      const prepared = prepare(next.frame)
      timer = window.setTimeout(async () => {
        await prepared
        if (!isGone && goOn(next)) {
          play(false)
        }
      }, getWait(isStart))
    }
    if (isPlaying) {
      play(true)
    }
    return () => {
      isGone = true
      clearTimeout(timer)
    }
  }, [isPlaying, run])
  const shown = player.stillFrame ?? (frame < frames.frameCount ? frame : 0)
  const tell = useEffectEvent(player.onFrame)
  useEffect(() => tell(shown), [shown])
  return shown
}
