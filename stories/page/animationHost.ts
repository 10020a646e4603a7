import { IPC_MESSAGE_GET_MULTIMEDIA_DATA, IPC_MESSAGE_SAVE_FILE } from '../../share/constant/ipcMessages'
import type { AnimationFrame } from '../../share/types/media'
import { provideHost } from '../../ui/desktop/hostMessages'

/** The browser itself reads the frames of animated files, in place of the host. None of them is really stored. */
export const provideAnimations = () =>
  provideHost({
    [IPC_MESSAGE_GET_MULTIMEDIA_DATA]: readFrame,
    [IPC_MESSAGE_SAVE_FILE]: (_kind, name) => [`/${name}`, name],
  })

async function readFrame(url: string, frameIndex: number): Promise<AnimationFrame> {
  const file = await fetch(url)
  const decoder = new ImageDecoder({ data: await file.arrayBuffer(), type: 'image/webp' })
  await decoder.completed
  const { image } = await decoder.decode({ frameIndex })
  const { displayWidth: width, displayHeight: height, duration } = image
  const canvas = new OffscreenCanvas(width, height)
  canvas.getContext('2d')?.drawImage(image, 0, 0)
  image.close()
  const raw = new Uint8Array(await (await canvas.convertToBlob()).arrayBuffer())
  const frameCount = decoder.tracks.selectedTrack?.frameCount ?? 1
  return { frameIndex, frameCount, delay: (duration ?? 0) / 1000, width, height, raw, channels: 4 }
}
