import type { ConversionContext } from './context'
import type { AttributeName, Attributes, Tag } from './vocabulary'

// Only calls that every DOM has: conversions run in the page and on the command line.

/** An output element, held to the words of the format. The document model's own elements have the plain name. */
export interface XmlElement extends globalThis.Element {
  readonly tagName: Tag
  getAttribute(name: AttributeName): string | null
  /** Takes any value: use setAttributes, which doesn't. */
  setAttribute(name: AttributeName, value: string): void
}

export function createElement(
  { document }: Pick<ConversionContext, 'document'>,
  tag: Tag,
  attributes: Attributes = {},
): XmlElement {
  const element = document.createElement(tag) as globalThis.Element as XmlElement
  setAttributes(element, attributes)
  return element
}

export function createCDATASection({ document }: ConversionContext, text: string): Node {
  // The section's own end can't stand in it.
  return text.includes(']]>') ? document.createTextNode(text) : document.createCDATASection(text)
}

/** An attribute keeps the place that it got first. Fails where the document would hold no number: the watch would refuse it. */
export function setAttributes(element: XmlElement, attributes: Attributes): void {
  for (const [name, value] of Object.entries(attributes)) {
    if (typeof value === 'number' && !Number.isFinite(value)) {
      throw new Error(`${name} is not a number`)
    }
    if (value !== undefined) {
      element.setAttribute(name as AttributeName, String(value))
    }
  }
}

export function prepend(parent: XmlElement, child: Node): void {
  parent.insertBefore(child, parent.firstChild)
}

export function getChildren(element: XmlElement): XmlElement[] {
  return Array.from(element.childNodes).filter(isElement)
}

export function findChildByTagName(element: XmlElement, tag: Tag): XmlElement | undefined {
  return getChildren(element).find(child => child.tagName === tag)
}

export function getDescendants(element: XmlElement, tag: Tag | '*'): XmlElement[] {
  return Array.from(element.getElementsByTagName(tag)) as XmlElement[]
}

/** Gives the new child, or the parent when there is none, so that a chain of calls nests. */
export function createAndAppendChildElement<Source>(
  parent: XmlElement,
  source: Source,
  create: (source: Source) => XmlElement | undefined,
): XmlElement {
  const child = create(source)
  return child ? parent.appendChild(child) : parent
}

export function serialize(element: XmlElement): string {
  let start = `<${element.tagName}`
  for (const { name, value } of Array.from(element.attributes)) {
    start += ` ${name}="${escapeAttribute(value)}"`
  }
  return element.firstChild ? `${start}>${serializeContent(element)}</${element.tagName}>` : `${start}/>`
}

export function serializeContent(element: XmlElement): string {
  let content = ''
  for (let node = element.firstChild; node; node = node.nextSibling) {
    content += serializeNode(node)
  }
  return content
}

function serializeNode(node: Node): string {
  if (isElement(node)) {
    return serialize(node)
  }
  const text = node.nodeValue ?? ''
  return node.nodeType === 4 ? `<![CDATA[${text}]]>` : escapeText(text)
}

const isElement = (node: Node): node is XmlElement => node.nodeType === 1

const ENTITIES: Readonly<Record<string, string>> = { '&': '&amp;', '<': '&lt;', '>': '&gt;', '"': '&quot;' }
const escapeCharacter = (character: string): string => ENTITIES[character] ?? `&#${character.charCodeAt(0)};`
const escapeText = (text: string): string => text.replace(/[&<>]/g, escapeCharacter)
const escapeAttribute = (text: string): string => text.replace(/[&<>"\t\n\r]/g, escapeCharacter)
