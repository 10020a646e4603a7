/** A piece of a text that can be evaluated. `endIndex` is the place behind it. */
type TextRun = { matchedString: string; content: string; startIndex: number; endIndex: number }

export const MINIMUN_OF_TAG_LENGTH = 3
export const findBracketRegex = /\[[A-Z\d_]*]/g

/** The outermost runs in parentheses, and the tags in square brackets between them. */
export function parseExpression(text: string): TextRun[] {
  const groups = findParenthesisedRuns(text)
  const runs: TextRun[] = []
  let start = 0
  for (const group of groups) {
    runs.push(...findTags(text, start, group.startIndex), group)
    start = group.endIndex
  }
  return runs.concat(findTags(text, start, text.length))
}

/** A parenthesis, or a text that an expression chooses or compares, as in (1 ? ":)" : ":("). */
const SIGN = /[()]|(?<=[(?:,=]\s*)(?:"[^"]*"|'[^']*')/g

/** Finds runs in one pass. An opening parenthesis without a partner is plain text, and later runs still count. */
function findParenthesisedRuns(text: string): TextRun[] {
  const openings: number[] = []
  const runs: { startIndex: number; endIndex: number }[] = []
  const signs = new RegExp(SIGN)
  for (let match = signs.exec(text); match; match = signs.exec(text)) {
    const { 0: sign, index } = match
    if (sign.length > 1) {
      // Outside of expressions quotes mean nothing.
      signs.lastIndex = openings.length > 0 ? signs.lastIndex : index + 1
      continue
    }
    if (sign === '(') {
      openings.push(index)
      continue
    }
    const startIndex = openings.pop()
    if (startIndex === undefined) {
      continue
    }
    while ((runs.at(-1)?.startIndex ?? -1) > startIndex) {
      runs.pop()
    }
    runs.push({ startIndex, endIndex: index + 1 })
  }
  return runs.map(run => ({
    matchedString: text.slice(run.startIndex, run.endIndex),
    content: text.slice(run.startIndex + 1, run.endIndex - 1),
    ...run,
  }))
}

function findTags(text: string, start: number, end: number): TextRun[] {
  if (end - start < MINIMUN_OF_TAG_LENGTH) {
    return []
  }
  return [...text.slice(start, end).matchAll(findBracketRegex)].map(({ 0: tag, index }) => ({
    matchedString: tag,
    content: tag,
    startIndex: start + index,
    endIndex: start + index + tag.length,
  }))
}
