// Only calls that every DOM has: faces are read in the page and on the command line.

export type XmlElement = globalThis.Element

/** Levels of tags: far more than anyone groups by hand, and as many as every walk through a document can bear. */
const MAX_DEPTH = 256

/** Gives the root tag. Fails on a text that is no face, or that breaks off. */
export function parseFace(xmlText: string): XmlElement {
  const document = new DOMParser().parseFromString(xmlText, 'application/xml')
  const root = document.documentElement
  // For a broken text browsers answer with whatever they could read, and put this tag into it.
  if (root?.tagName !== 'watchface' || document.getElementsByTagName('parsererror').length > 0) {
    throw new Error(`no face, or one that breaks off: <${root?.tagName}>`)
  }
  let level = [root as XmlElement]
  for (let depth = 0; level.length > 0; depth++) {
    if (depth > MAX_DEPTH) {
      throw new Error(`the face has more than ${MAX_DEPTH} tags within each other`)
    }
    level = level.flatMap(getChildren)
  }
  return root
}

export const getChildren = (element: XmlElement): XmlElement[] =>
  Array.from(element.childNodes).filter((node): node is XmlElement => node.nodeType === 1)
