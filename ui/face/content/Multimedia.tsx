/*
 * Plays an image sequence or an animated file, or shows a thumbnail in its place while idle.
 * usePlayback supplies the state, from which the component works out whether the content is idle
 * or hidden and what the player is told. On an editable surface the isPlay setting overrules the
 * trigger.
 */
import { getIdleThumbnail } from '../../model/styles/shownResource'
import { useElementValue } from '../../store/hooks'
import { Picture } from '../paint/Picture'
import paint from '../paint/paint.module.css'
import { useSurface } from '../surface'
import { AnimatedFile } from './AnimatedFile'
import type { ContentProps } from './contentProps'
import { Sequence } from './Sequence'
import { usePlayback } from './usePlayback'

/** An image sequence or an animated file. It plays when its trigger fires, and may hide or show a picture meanwhile. */
export function Multimedia({ id, around }: ContentProps) {
  const { isEditable, isStill, styleIndex } = useSurface()
  const { state, isRunning, onClick, ...playback } = usePlayback(id)
  const { animation, trigger } = useElementValue(id, ({ categories }) => ({
    animation: categories.animation?.properties,
    trigger: categories.trigger?.properties,
  }))
  const thumbnail = useElementValue(id, element => getIdleThumbnail(element, styleIndex))
  const isTried = !!isEditable && !!animation?.isPlay.value
  // In the ready state the thumbnail can stand in even if playback counts as running; otherwise it
  // waits until nothing runs.
  const isIdle = !isTried && ((trigger?.useThumbnailAsIdle.value && state === 'ready') || !isRunning)
  // Hiding only sets the opacity to 0, so the box stays in place and can still be clicked.
  const isHidden =
    !isEditable &&
    ((state === 'ready' && trigger?.hideBeforePlay.value) || (state === 'stopped' && trigger?.hideAfterPlay.value))

  const delay = trigger?.delay.value ?? 0
  // isPlay comes before isStill: it plays without delays and repeats. Otherwise a delay of 2 also
  // separates the runs if repeatDelay is set, and is 0 between them if not.
  const player = {
    ...playback,
    state: isTried ? ('playing' as const) : isStill ? ('ready' as const) : state,
    startDelay: isTried ? 0 : delay,
    repeatDelay: trigger?.repeatDelay.value && !isTried ? delay : 0,
    autoReplay: isTried || !!trigger?.autoReplay.value,
  }
  const Player = animation ? Sequence : AnimatedFile
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: it imitates a watch, which has no keys
    // biome-ignore lint/a11y/useKeyWithClickEvents: the same
    <div className={paint.whole} style={{ opacity: isHidden ? 0 : undefined }} onClick={onClick}>
      {thumbnail && isIdle ? (
        <Picture id={id} around={around} address={thumbnail} />
      ) : (
        <Player id={id} around={around} player={player} />
      )}
    </div>
  )
}
