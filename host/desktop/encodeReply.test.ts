import { expect, test } from 'vitest'
import { decode } from '../../share/util/codec'
import { encodeReply } from './encodeReply'

test('a reply of any length arrives as it was', async () => {
  const long = `"\\\n${'😀'.repeat(700_000)}x${'😀'.repeat(700_000)}\ud800`
  for (const value of [undefined, 'short', { frame: Uint8Array.of(1, 2) }, 'iVBORw0KGgo'.repeat(100_000), long]) {
    const reply = decode((await encodeReply(7, value)).join('')) as { value: unknown }
    expect(reply.value === value || JSON.stringify(reply.value) === JSON.stringify(value)).toBe(true)
  }
})
