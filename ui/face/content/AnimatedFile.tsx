import { useEffect, useRef } from 'react'
import { IPC_MESSAGE_SAVE_FILE } from '../../../share/constant/ipcMessages'
import { FILE_SCHEME } from '../../../share/util/text'
import { ipcSendSync } from '../../desktop/hostMessages'
import { getMultimediaFileFormatType, refineResourceID } from '../../model/identifiers'
import { getOwnResource } from '../../model/styles/shownResource'
import type { ElementRecord } from '../../store/elementRecords'
import { useAppDispatch, useElementValue } from '../../store/hooks'
import { addTriggerDefaultThumbnailInfo } from '../../store/watchface/media'
import { setMultimediaFrameCount } from '../../store/watchface/properties'
import { type Frame, getFrameUrl, requestFrame, useFirstFrame } from '../frames'
import { Picture } from '../paint/Picture'
import { useSurface } from '../surface'
import type { ContentProps } from './contentProps'
import { type Player, useFrames } from './useFrames'
import { useResource } from './useResource'

/** An animated GIF or WebP, whose frames come from the host one by one. */
export function AnimatedFile({ id, around, player }: ContentProps & { player: Player }) {
  const { loads } = useSurface()
  const file = useResource(id)
  const first = useFirstFrame(file, loads, player.stillFrame)
  /** The shown frame, and the next one as soon as it is there. */
  const frames = useRef<(Frame | undefined)[]>([])
  const defaultThumbnail = useElementValue(id, getDefaultThumbnail)
  useStoredFacts(id, first)
  useEffect(() => {
    if (file && !getMultimediaFileFormatType(file)) {
      console.error('Not supported file:', file)
    }
  }, [file])

  const getFrame = (index: number) =>
    frames.current.find(frame => frame?.frameIndex === index && frame.file === file) ?? first
  const at = useFrames(player, {
    file,
    frameCount: first?.frameCount ?? 0,
    loopCount: 1,
    staysAtEnd: true,
    getDuration: index => getFrame(index)?.delay ?? 0,
    async prepare(index) {
      const next = index > 0 && file ? await requestFrame(file, index) : first
      frames.current = [frames.current[1], next]
    },
  })
  // Until another file has come, the picture stays.
  const shown = useRef<string>(undefined)
  shown.current = getFrameUrl(getFrame(at)) ?? shown.current
  return <Picture id={id} around={around} address={shown.current ?? (defaultThumbnail || undefined)} />
}

function getDefaultThumbnail({ categories }: ElementRecord): string {
  const { name, path } = categories.trigger?.properties.defaultThumbnail.value ?? {}
  return (name && path) || ''
}

/** The document keeps the number of frames, which the first one tells, and from the canvas also its picture. */
function useStoredFacts(id: string, first: Frame | undefined): void {
  const dispatch = useAppDispatch()
  const { isEditable, styleIndex, hasDefaultLook } = useSurface()
  // Surfaces with other files would write their counts over each other for ever.
  const isCurrent = styleIndex === undefined && !hasDefaultLook
  const frameCount = useElementValue(id, ({ categories }) => categories.multimedia?.properties.frameCount.value)
  // The canvas can show a style, whose picture must not stand for the element's own file.
  const lacksThumbnail = useElementValue(
    id,
    element => getDefaultThumbnail(element) === '' && getOwnResource(element) === first?.file,
  )
  useEffect(() => {
    if (isCurrent && first && first.frameCount !== frameCount) {
      dispatch(setMultimediaFrameCount({ id, frameCount: first.frameCount }))
    }
  }, [id, isCurrent, first, frameCount, dispatch])
  useEffect(() => {
    if (isEditable && first && lacksThumbnail) {
      const [path, name] =
        ipcSendSync(IPC_MESSAGE_SAVE_FILE, 'image', refineResourceID(`${id}.png`), first.base64) ?? []
      if (path && name) {
        dispatch(addTriggerDefaultThumbnailInfo({ id, name, path: FILE_SCHEME + path }))
      }
    }
  }, [id, isEditable, first, lacksThumbnail, dispatch])
}
