let latest = 0

/** The time in milliseconds, moved on where needed so that no number comes twice. Files are named by it. */
export function getUniqueMilliseconds(): number {
  latest = Math.max(Date.now(), latest + 1)
  return latest
}
