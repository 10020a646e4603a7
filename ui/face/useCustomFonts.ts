import { type RefObject, useEffect, useRef } from 'react'
import { loadFont } from '../desktop/textSurface'
import { getFontFamily } from '../model/texts/textMeasurement'
import { useAppSelector } from '../store/hooks'
import { getCustomFonts } from '../store/select/settings'
import type { Loads } from './loads'

/** Gives the project's own fonts to the page that the node is in, which may be that of another window. */
export function useCustomFonts(loads: Loads | undefined): RefObject<HTMLDivElement | null> {
  const node = useRef<HTMLDivElement>(null)
  const fonts = useAppSelector(getCustomFonts)
  useEffect(() => {
    const page = node.current?.ownerDocument
    for (const font of page ? fonts : []) {
      const work = loadFont(getFontFamily(font), font.value, page)
      loads?.add(work)
    }
    if (page) {
      loads?.add(page.fonts.ready)
    }
  }, [fonts, loads])
  return node
}
