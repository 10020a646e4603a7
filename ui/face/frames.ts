import { useEffect, useState } from 'react'
import { IPC_MESSAGE_GET_MULTIMEDIA_DATA } from '../../share/constant/ipcMessages'
import type { AnimationFrame } from '../../share/types/media'
import { toBase64 } from '../../share/util/codec'
import { getErrorMessage } from '../../share/util/errors'
import { ipcInvoke } from '../desktop/hostMessages'
import type { Loads } from './loads'
import { toPictureUrl } from './paint/useAdjustedPicture'

/** One picture of an animated file. `base64` is a whole PNG. */
export type Frame = Pick<AnimationFrame, 'frameIndex' | 'frameCount' | 'delay'> & { file: string; base64: string }

/** Undefined for a file that the host can't read. */
export async function requestFrame(file: string, index: number): Promise<Frame | undefined> {
  try {
    const frame = await ipcInvoke(IPC_MESSAGE_GET_MULTIMEDIA_DATA, file, index)
    return frame && { file, ...frame, base64: toBase64(frame.raw) }
  } catch (error) {
    console.error(getErrorMessage(error))
    return undefined
  }
}

export const getFrameUrl = (frame: Frame | undefined): string | undefined => frame && toPictureUrl(frame.base64)

/** The first frame of an animated file, or the one to begin with, as soon as the host has it. */
export function useFirstFrame(file: string | undefined, loads?: Loads, index = 0): Frame | undefined {
  const [frame, setFrame] = useState<Frame>()
  useEffect(() => {
    let isGone = false
    const load = async (name: string) => {
      const first = await requestFrame(name, index)
      if (!isGone) {
        setFrame(first)
      }
    }
    if (file) {
      const work = load(file)
      loads?.add(work)
    }
    return () => {
      isGone = true
    }
  }, [file, loads, index])
  return frame?.file === file ? frame : undefined
}
