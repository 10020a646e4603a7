/** Gives the document of another window the look of the page: its theme and its style sheets, once they are there. */
export async function dressDocument(target: Document): Promise<void> {
  target.body.className = document.body.className
  const known = [...target.head.querySelectorAll(SHEETS)]
  const missing = [...document.head.querySelectorAll(SHEETS)].filter(
    sheet => !known.some(copy => copy.isEqualNode(sheet)),
  )
  await Promise.all(missing.map(sheet => addSheet(target, sheet)))
}

const SHEETS = 'link[rel="stylesheet"], style'

function addSheet(target: Document, sheet: Element): Promise<void> | undefined {
  const copy = target.importNode(sheet, true) as HTMLElement
  target.head.append(copy)
  if (copy.tagName !== 'LINK') {
    return undefined
  }
  return new Promise(resolve => {
    copy.onload = () => resolve()
    copy.onerror = () => resolve()
  })
}
