import { DOMImplementation, type Document } from '@xmldom/xmldom'
import type { StringResourceTable } from '../../share/types/projectDocument'
import { isOfAllLanguageType } from '../../share/util/languages'
import { removeRestrictedChar } from '../../share/util/text'
import { dropEmptyTexts, isInvalidStringResourceId, isStartwithAlphabet } from '../../share/util/textIds'
import { formatXml, getChildElements, parseXml } from '../utils/xmlFile'

const DECLARATION = '<?xml version="1.0" encoding="utf-8" standalone="no"?>'

/**
 * The text of each "strings.xml" by its path in a resource folder. Keys that name no language are left out. The texts
 * of a package have to keep their blanks; those of an archive are also read and written by others.
 */
export function convertJsonToStringResources(table: StringResourceTable, isForPackage = false): Map<string, string> {
  const keys = Object.keys(table).filter(key => key === 'default' || isOfAllLanguageType(key))
  const getTexts = (key: string) => (isForPackage && key !== 'default' ? dropEmptyTexts(table[key]) : table[key]) ?? {}
  const getFolder = (key: string) => getFolderName(isForPackage ? key.replace(/^he/, ANDROID_HEBREW) : key)
  return new Map(keys.map(key => [`${getFolder(key)}/strings.xml`, formatTexts(getTexts(key), isForPackage)]))
}

/** Android writes an "r" before the region: en_US becomes values-en-rUS. */
const getFolderName = (key: string) => (key === 'default' ? 'values' : `values-${key.replace('_', '-r')}`)

/** The old code of Hebrew, by which alone a watch looks for it. */
const ANDROID_HEBREW = 'iw'
/** Hebrew and Indonesian have two codes each, and other programs write the one that the application does not. */
const OTHER_CODES: Readonly<Record<string, string>> = { [ANDROID_HEBREW]: 'he', id: 'in' }

/** The language key of a resource folder, or nothing for any other folder. */
export function getLanguageKey(folderName: string): string | undefined {
  if (folderName === 'values') {
    return 'default'
  }
  const key = folderName
    .replace('values-', '')
    .replace(/-r?/, '_')
    .replace(/^(iw|id)(?=_|$)/, code => OTHER_CODES[code] ?? code)
  return isOfAllLanguageType(key) ? key : undefined
}

/**
 * The escapes that Android knows, also in a typed text, without their backslash: "n", "t", "#" and a character's
 * number.
 */
const KNOWN = String.raw`[nt#]|u[\da-fA-F]{4}`
/** Signs that need a backslash, as any other one does: it would get lost on the watch, and "C:\users" end the build. */
const SIGNS = new RegExp(String.raw`\\(${KNOWN}|\\)?|['"?@]`, 'g')
const escapeSign = (sign: string, known: string | undefined) => (known ? sign : `\\${sign}`)

/** A doubled backslash stays doubled where a single one would make something else of what follows. */
const ESCAPED_SIGNS = new RegExp(String.raw`\\(?:(['"?@]|\\(?!${KNOWN}|\\(?!['"?@])))|${KNOWN}|\\)`, 'g')
const unescapeSign = (escaped: string, sign: string | undefined) => sign ?? escaped

/** Blanks that Android drops, or makes one of, unless they are written as numbers. */
const LOST_BLANKS = /^\s|\s$|(?<=\s)\s|[^\S ]/g
const toNumber = (sign: string) => `\\u${sign.charCodeAt(0).toString(16).padStart(4, '0')}`

function formatTexts(texts: Record<string, string>, keepsBlanks: boolean): string {
  const document: Document = new DOMImplementation().createDocument(null, 'resources')
  for (const [id, text] of Object.entries(texts)) {
    const element = document.createElement('string')
    element.setAttribute('name', id)
    element.setAttribute('formatted', 'false')
    // One character that XML can't carry, pasted unseen, would cost the whole file.
    const content = removeRestrictedChar(text)?.replace(SIGNS, escapeSign)
    if (content) {
      element.appendChild(document.createTextNode(keepsBlanks ? content.replace(LOST_BLANKS, toNumber) : content))
    }
    document.documentElement?.appendChild(element)
  }
  return formatXml(document, DECLARATION)
}

/** The texts of a string file whose names are Text IDs. Throws when it is not well-formed. */
export function parseTexts(xml: string): Record<string, string> {
  const root = parseXml(xml).documentElement
  const elements = root?.tagName === 'resources' ? getChildElements(root, 'string') : []
  const texts = elements.map(element => [
    element.getAttribute('name') ?? '',
    (element.textContent ?? '').replace(ESCAPED_SIGNS, unescapeSign),
  ])
  return Object.fromEntries(texts.filter(([id = '']) => isStartwithAlphabet(id) && !isInvalidStringResourceId(id)))
}
