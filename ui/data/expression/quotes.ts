// Designers paste typographic quotes as well. A pair of the same character comes first, then the
// two typographic pairs, then whatever two quotes enclose something.
const QUOTED_RUN = /(["`´'])(.*?)\1|“(.*?)”|‘(.*?)’|[`´'“”‘’](.*?)[`´'“”‘’]/g

/** The content of the first quoted run; undefined when there is none or it is empty. */
export function getContentBetweenQuotes(text: string): string | undefined {
  const [match] = text.matchAll(QUOTED_RUN)
  return (match && getContent(match.slice(1))) || undefined
}

export function removeQuotes(text: string): string {
  return text.replace(QUOTED_RUN, (_run, ...groups) => getContent(groups))
}

export function replaceToDoubleQuotes(text: string): string {
  return text.replace(QUOTED_RUN, (_run, ...groups) => `"${getContent(groups)}"`)
}

function getContent([, same, double, single, mixed]: (string | undefined)[]): string {
  return same ?? double ?? single ?? mixed ?? ''
}
