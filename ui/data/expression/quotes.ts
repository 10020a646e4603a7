// Designers paste typographic quotes as well. A pair of the same character comes first, then the
// two typographic pairs, then whatever two quotes enclose something. A quote behind a backslash belongs to the text.
const QUOTED_RUN = /(["`´'])((?:\\.|[^\\\n\r])*?)\1|“(.*?)”|‘(.*?)’|[`´'“”‘’](.*?)[`´'“”‘’]/g

/** The content of the first quoted run; undefined when there is none or it is empty. */
export function getContentBetweenQuotes(text: string): string | undefined {
  const [match] = text.matchAll(QUOTED_RUN)
  return (match && getContent(match.slice(1))) || undefined
}

export function removeQuotes(text: string): string {
  return text.replace(QUOTED_RUN, (_run, ...groups) => getContent(groups))
}

/** Puts texts into double quotes, as the watch reads them. */
export function replaceToDoubleQuotes(text: string): string {
  return text.replace(QUOTED_RUN, (_run, ...groups) => `"${writeContent(getContent(groups))}"`)
}

/** Turns double quotes in a text into curly ones, because they would end it and the watch refuse the whole face. */
const writeContent = (content: string): string => content.replaceAll("\\'", "'").replace(/\\?"/g, '”')

function getContent([, same, double, single, mixed]: (string | undefined)[]): string {
  return same ?? double ?? single ?? mixed ?? ''
}
