import { foldLetters } from '../../share/util/text'

/** The name, or else the first of name2, name3 … that is not taken, and takes it. Taken names are folded. */
export function takeFreeName(name: string, taken: Set<string>): string {
  let free = name
  for (let number = 2; taken.has(foldLetters(free)); number++) {
    free = name + number
  }
  taken.add(foldLetters(free))
  return free
}
