import { type RefCallback, type RefObject, useState } from 'react'

type AnchorPage = {
  /** The `ref` of what the popup opens at. */
  anchor: RefCallback<HTMLElement>
  /** The `container` of the popup's portal. */
  container: RefObject<HTMLElement | null>
}

/** A popup opens in the window of its anchor, which need not be the main one. */
export function useAnchorPage(): AnchorPage {
  const [page] = useState(makeAnchorPage)
  return page
}

function makeAnchorPage(): AnchorPage {
  let element: HTMLElement | null = null
  return {
    anchor: next => {
      element = next ?? element
    },
    container: {
      get current() {
        return getPopupPlace(element) ?? null
      },
    },
  }
}

/** Nothing in the main window, where a popup of a dialog belongs into the dialog's own portal. */
export function getPopupPlace(anchor: HTMLElement | null): HTMLElement | undefined {
  const page = anchor?.ownerDocument ?? document
  return page === document ? undefined : page.body
}
