import { useEffect, useSyncExternalStore } from 'react'
import type { FontInfo } from '../../../share/types/propertyValues'
import { findSystemFont } from '../../model/templates/systemFonts'
import { useAppDispatch, useElementValue, useSteadyValue } from '../../store/hooks'
import { getBitmapFont, getCustomFonts } from '../../store/select/settings'
import { refreshFontHeight } from '../../store/watchface/texts'
import { useResource } from './useResource'

/** The font of the style that the surface shows; undefined when there is none. */
export function useFont(id: string): FontInfo | undefined {
  const own = useElementValue(id, ({ categories }) => categories.textAppearance?.properties.font.value)
  const name = useResource(id)
  return useSteadyValue(state => {
    if (!own || !name || name === own.value) {
      return own && name !== undefined ? own : undefined
    }
    if (own.type === 'bitmap') {
      return getBitmapFont(name)(state) ? ({ type: 'bitmap', value: name, name } satisfies FontInfo) : own
    }
    const custom = getCustomFonts(state).find(({ value }) => value === name)
    return findSystemFont(name, 'file') ?? findSystemFont(name, 'value') ?? custom ?? own
  }, name !== own?.value)
}

let loaded = 0

/** Changes whenever more fonts have come, after which texts have to be measured again. */
export function useLoadedFonts(isFollowed: boolean): number {
  return useSyncExternalStore(isFollowed ? followFonts : followNothing, () => loaded)
}

const followNothing = () => () => {}
function followFonts(listener: () => void): () => void {
  const onLoad = () => {
    loaded++
    listener()
  }
  document.fonts.addEventListener('loadingdone', onLoad)
  return () => document.fonts.removeEventListener('loadingdone', onLoad)
}

/** Texts on a curve need the measured height of their font, which older documents lack. */
export function useFontHeight(id: string): void {
  const dispatch = useAppDispatch()
  const isMissing = useElementValue(id, ({ categories }) => {
    const font = categories.textAppearance?.properties.font.value
    return font !== undefined && font.height === undefined
  })
  useEffect(() => {
    if (isMissing) {
      dispatch(refreshFontHeight(id))
    }
  }, [id, isMissing, dispatch])
}
