/** What the application needs to know of a pressed key. */
export type KeyInput = {
  altKey: boolean
  shiftKey: boolean
  ctrlKey: boolean
  metaKey: boolean
  which: number
  /** The key is being held. */
  repeat?: boolean
}
