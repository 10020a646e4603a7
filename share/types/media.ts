export type MediaType = 'image' | 'multimedia'

/** One picture of an animated image. */
export type AnimationFrame = {
  frameIndex: number
  frameCount: number
  /** Milliseconds. */
  delay: number
  width: number
  height: number
  /** A whole PNG file. */
  raw: Uint8Array
  channels: number
}

/** A trimmed image. Where nothing was trimmed, the first field stands alone. */
export type TrimResult = {
  srcPath: string
  destPath?: string
  width?: number
  height?: number
  /** The start of the kept area in the source, negated. */
  trimOffsetLeft?: number
  trimOffsetTop?: number
  /** The scale of the width, absent when it is 1. */
  scaleX?: number
  scaleY?: number
}

/** A file and the name that its copy gets. */
export type CopySource = { path: string; name: string }
/** `maxSize` is the longer side in pixels. */
export type StyleIcon = { src: string; maxSize: number }
