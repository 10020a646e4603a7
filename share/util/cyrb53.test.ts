/*
 * Pins three known hashes, so that a change to the mixing shows here.
 */
import { expect, test } from 'vitest'
import { cyrb53Hash } from './cyrb53'

test.each([
  ['', 3338908027751811],
  ['a', 7929297801672961],
  ['abc', 5059922895146125],
])('the hash of "%s" stays the same', (text, hash) => expect(cyrb53Hash(text)).toBe(hash))
