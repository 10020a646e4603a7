import { getChildren, type XmlElement } from './legacyXml'

/** The images that a face names, each once. */
export function listImages(root: XmlElement): string[] {
  const names = new Set<string>()
  const collect = (node: XmlElement) => {
    const name = getImageName(node)
    if (name) {
      names.add(name)
    }
    getChildren(node).forEach(collect)
  }
  collect(root)
  return [...names]
}

/** The name of the unpacked file that the tag shows, which begins with the names of its folders. */
export function getImageName(node: XmlElement): string | undefined {
  return getImagePath(node)?.replace(/[/\\]/g, '_')
}

function getImagePath(node: XmlElement): string | null | undefined {
  const parent = node.parentNode as XmlElement
  switch (node.tagName) {
    case 'image':
      return parent.tagName === 'image-set' ? node.textContent?.trim() : node.getAttribute('name')
    case 'background':
    case 'index':
    case 'hand':
      return node.getAttribute('name')
    case 'character': {
      const path = node.getAttribute('filepath')
      return path && parent.tagName === 'bitmap_font' ? `${getFontName(parent)}_${path}` : undefined
    }
  }
}

/** The font's name stands at the text around its tag. */
export const getFontName = (bitmapFont: XmlElement): string =>
  (bitmapFont.parentNode as XmlElement).getAttribute('bitmap_font_name') ?? ''
