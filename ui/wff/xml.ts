import type { AttributeName, Attributes, Tag } from './vocabulary'

/** A part of the document under construction, held to the words of the format. A text stands for itself. */
export type XmlNode = XmlElement | CData | string
/** A text that is written without escapes. */
type CData = { cdata: string }

export class XmlElement {
  /** Attributes in the order in which they were first set. */
  readonly attributes = new Map<AttributeName, string>()
  readonly children: XmlNode[] = []

  constructor(readonly tagName: Tag) {}

  getAttribute(name: AttributeName): string | undefined {
    return this.attributes.get(name)
  }

  appendChild<Child extends XmlNode>(child: Child): Child {
    this.children.push(child)
    return child
  }
}

export function createElement(tag: Tag, attributes: Attributes = {}): XmlElement {
  const element = new XmlElement(tag)
  setAttributes(element, attributes)
  return element
}

export function createCDATASection(text: string): XmlNode {
  // The section's own end can't stand in it.
  return text.includes(']]>') ? text : { cdata: text }
}

/** Fails where a damaged face has something else than a number: the watch would refuse it. */
export function setAttributes(element: XmlElement, attributes: Attributes): void {
  for (const [name, value] of Object.entries(attributes)) {
    if (value !== undefined) {
      if (typeof value !== 'string' && !Number.isFinite(value)) {
        throw new Error(`${name} is not a number`)
      }
      element.attributes.set(name as AttributeName, typeof value === 'number' ? writeNumber(value) : value)
    }
  }
}

/** Leaves out the remainder of a sum, as in 10.542300000000001. */
const writeNumber = (value: number): string =>
  String(Number.isInteger(value) ? value : Number(value.toPrecision(SURE_DIGITS)))
const SURE_DIGITS = 12

export function prepend(parent: XmlElement, child: XmlNode): void {
  parent.children.unshift(child)
}

export function removeChild(parent: XmlElement, child: XmlNode): void {
  parent.children.splice(parent.children.indexOf(child), 1)
}

export const getChildren = (element: XmlElement): XmlElement[] => element.children.filter(isElement)

export const findChildByTagName = (element: XmlElement, tag: Tag): XmlElement | undefined =>
  getChildren(element).find(child => child.tagName === tag)

/** All tags of that kind in the element, in the order of the document. */
export function getDescendants(element: XmlElement, tag: Tag, found: XmlElement[] = []): XmlElement[] {
  for (const child of element.children) {
    if (isElement(child)) {
      if (child.tagName === tag) {
        found.push(child)
      }
      getDescendants(child, tag, found)
    }
  }
  return found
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

export function serialize({ tagName, attributes, children }: XmlElement): string {
  let start = `<${tagName}`
  for (const [name, value] of attributes) {
    start += ` ${name}="${escapeAttribute(value)}"`
  }
  return children.length > 0 ? `${start}>${children.map(serializeNode).join('')}</${tagName}>` : `${start}/>`
}

function serializeNode(node: XmlNode): string {
  if (isElement(node)) {
    return serialize(node)
  }
  return typeof node === 'string' ? escapeText(node) : `<![CDATA[${node.cdata}]]>`
}

const isElement = (node: XmlNode): node is XmlElement => node instanceof XmlElement

const ENTITIES: Readonly<Record<string, string>> = { '&': '&amp;', '<': '&lt;', '>': '&gt;', '"': '&quot;' }
export const unescapeText = (text: string): string => text.replace(/&\w+;/g, entity => CHARACTERS[entity] ?? entity)
const CHARACTERS: Readonly<Record<string, string>> = { '&amp;': '&', '&lt;': '<', '&gt;': '>', '&quot;': '"' }
const escapeCharacter = (character: string): string => ENTITIES[character] ?? `&#${character.charCodeAt(0)};`
const escapeText = (text: string): string => text.replace(/[&<>]/g, escapeCharacter)
const escapeAttribute = (text: string): string => text.replace(/[&<>"\t\n\r]/g, escapeCharacter)
