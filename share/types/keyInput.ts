/** A pressed key, as far as the application needs to know it. */
export type KeyInput = {
  altKey: boolean
  shiftKey: boolean
  ctrlKey: boolean
  metaKey: boolean
  which: number
  /** The key is being held. */
  repeat?: boolean
}
