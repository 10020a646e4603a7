import { DOMParser, type Document, type Element, type Node } from '@xmldom/xmldom'

const BYTE_ORDER_MARK = /^\ufeff/

/** Throws when the text is not well-formed. */
export function parseXml(text: string): Document {
  return new DOMParser({
    onError: (level, message) => {
      if (level !== 'warning') {
        throw new Error(message)
      }
    },
  }).parseFromString(text.replace(BYTE_ORDER_MARK, ''), 'application/xml')
}

export function getChildElements(parent: Node, name?: string): Element[] {
  const elements = Array.from(parent.childNodes).filter((node): node is Element => node.nodeType === node.ELEMENT_NODE)
  return name ? elements.filter(element => element.tagName === name) : elements
}

/** The document with two blanks for each level. Elements that hold text stay on one line, so that no text changes. */
export function formatXml(document: Document, declaration = '<?xml version="1.0" encoding="utf-8"?>'): string {
  return `${declaration}\n${document.documentElement ? formatElement(document.documentElement, '') : ''}\n`
}

function formatElement(element: Element, indent: string): string {
  const attributes = Array.from(element.attributes, ({ name, value }) => ` ${name}="${escapeText(value)}"`).join('')
  const nodes = Array.from(element.childNodes)
  const hasText = nodes.some(node => isText(node) && (node.nodeValue?.trim() || nodes.length === 1))
  const children = hasText
    ? nodes.map(node => (isText(node) ? escapeText(node.nodeValue ?? '', /[&<>]/g) : formatChild(node, '')))
    : getChildElements(element).map(child => `\n${formatElement(child, `${indent}  `)}`)
  const open = `${indent}<${element.tagName}${attributes}`
  if (children.length === 0) {
    return `${open}/>`
  }
  return `${open}>${children.join('')}${hasText ? '' : `\n${indent}`}</${element.tagName}>`
}

const isText = (node: Node) => node.nodeType === node.TEXT_NODE || node.nodeType === node.CDATA_SECTION_NODE

const formatChild = (node: Node, indent: string) =>
  node.nodeType === node.ELEMENT_NODE ? formatElement(node as Element, indent) : ''

const ENTITIES: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;', '"': '&quot;' }

/** Line breaks and tabs in an attribute would be read as blanks. */
const escapeText = (text: string, characters = /[&<>"\n\r\t]/g) =>
  text.replace(characters, character => ENTITIES[character] ?? `&#${character.charCodeAt(0)};`)
