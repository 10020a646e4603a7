// Only calls that every DOM has: faces are read in the page and on the command line.

export type XmlElement = globalThis.Element

/** Gives the root. Fails on what is no face, also on one that breaks off. */
export function parseFace(xmlText: string): XmlElement {
  const document = new DOMParser().parseFromString(xmlText, 'application/xml')
  const root = document.documentElement
  // Browsers answer with whatever they could read, and put this tag into it.
  if (root?.tagName !== 'watchface' || document.getElementsByTagName('parsererror').length > 0) {
    throw new Error(`no face, or one that breaks off: <${root?.tagName}>`)
  }
  return root
}

export const getChildren = (element: XmlElement): XmlElement[] =>
  Array.from(element.childNodes).filter((node): node is XmlElement => node.nodeType === 1)
