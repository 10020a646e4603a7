/** The name, or else the first of name2, name3 … that is not taken, and takes it. Taken names are in lower case. */
export function takeFreeName(name: string, taken: Set<string>): string {
  let free = name
  for (let number = 2; taken.has(free.toLowerCase()); number++) {
    free = name + number
  }
  taken.add(free.toLowerCase())
  return free
}
