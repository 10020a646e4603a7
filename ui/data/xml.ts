/** The root of a parsed document; for a text that is no XML, whatever the parser made of it. */
export function convertXmlToHTML(text: string): HTMLElement {
  const parsed = new DOMParser().parseFromString(text, 'application/xml')
  if (parsed.querySelector('parsererror')) {
    console.error('convertXmlToHTML() : XML parser error')
  }
  return parsed.documentElement
}
