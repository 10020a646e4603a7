export type OutputEncoding = 'utf8' | 'binary'

/**
 * The encoding in which the tools write their messages: Korean systems use EUC-KR, unless the locale says UTF-8 as on
 * most Linux systems. "binary" stands for EUC-KR.
 */
export function getBinaryEncoding(): OutputEncoding {
  encoding ??= findEncoding(new Intl.DateTimeFormat().resolvedOptions().locale, process.env)
  return encoding
}

let encoding: OutputEncoding | undefined

export function findEncoding(locale: string, { LC_ALL, LC_CTYPE, LANG }: NodeJS.ProcessEnv): OutputEncoding {
  const isUtf8 = /utf-?8/i.test(LC_ALL || LC_CTYPE || LANG || '')
  return new Intl.Locale(locale).region === 'KR' && !isUtf8 ? 'binary' : 'utf8'
}

/** Makes the decoder of one stream, which knows when the end of a chunk has cut a character in two. */
export function createOutputDecoder(encoding: OutputEncoding): (chunk?: Buffer) => string {
  const decoder = new TextDecoder(encoding === 'binary' ? 'euc-kr' : 'utf-8')
  return chunk => decoder.decode(chunk, { stream: chunk !== undefined })
}
