import { encode } from '../../share/util/codec'

const STEP = 1 << 19
/** A text, such as that of an image, of which nothing has to be written in another way. */
const PLAIN = /^[\w+/=]*$/

/**
 * The message that answers a request, in pieces. An image that travels as text may have millions of characters; they
 * are written step by step, so that other requests get their answers in between.
 */
export async function encodeReply(id: number, value: unknown): Promise<string[]> {
  if (typeof value !== 'string' || value.length <= STEP) {
    return [encode({ id, value })]
  }
  const pieces = [`{"id":${id},"value":"`]
  for (let at = 0; at < value.length; at += STEP) {
    const piece = value.slice(at, at + STEP)
    // A plain piece is not copied: copies of a large image would have the memory tidied up, which takes longest.
    pieces.push(PLAIN.test(piece) ? piece : encode(piece).slice(1, -1))
    await new Promise(setImmediate)
  }
  return [...pieces, '"}']
}
