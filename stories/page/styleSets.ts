import type { ImportedImage, ImportParam, NewImageType } from '../../ui/model/creation/importRequests'
import { createStyleGroup, isStyleGroupInfo } from '../../ui/model/styles/styleGroups'
import type { AppStore } from '../../ui/store/rootReducer'
import { getAllElements } from '../../ui/store/select/face'
import { getStyleGroupSelectedElements } from '../../ui/store/select/styleGroups'
import { getRawStyleGroups } from '../../ui/store/select/styles'
import { updateUserStringResource } from '../../ui/store/stringResource'
import { importMultipleImageDone } from '../../ui/store/watchface/imageImports'
import { setProperty } from '../../ui/store/watchface/properties'
import { setStyleGroupSelectedElement } from '../../ui/store/watchface/styleGroupSelection'
import { makeStyleGroup, renameStyleGroupElement, setStyleGroups } from '../../ui/store/watchface/styleGroups'
import {
  addThemeColorSet,
  setDefaultThemeColorIndex,
  toggleApplyThemeColorProperty,
} from '../../ui/store/watchface/themeColors'

const samples = import.meta.glob<string>('../../resources/sample/{image,index,watch hand}/*.png', {
  query: '?url',
  import: 'default',
  eager: true,
})

/** The pictures among which each layer can choose. */
const LOOKS: Partial<Record<NewImageType, readonly string[]>> = {
  image: ['pond', 'carbon', 'guilloche', 'dusk', 'lanes', 'sunburst'].map(name => `image/background_${name}`),
  index: ['baton', 'dot', 'lotus', 'wedge'].map(name => `index/hour_${name}`),
  analogHandHour: ['classic', 'dress', 'sport'].map(name => `watch hand/hour_${name}`),
  analogHandMin: ['classic', 'dress', 'sport'].map(name => `watch hand/min_${name}`),
  analogHandSec: ['classic', 'dress', 'sport'].map(name => `watch hand/sec_${name}`),
}
/** Sizes of the hands in pixels. All other pictures are as large as the face. */
const HANDS: Record<string, readonly [width: number, height: number]> = {
  'watch hand/hour_classic': [32, 252],
  'watch hand/min_classic': [28, 388],
  'watch hand/sec_classic': [28, 412],
}
const COLORS: readonly (readonly number[])[] = [
  [0xff9a63, 0xffd58c, 0x9cc0ff],
  [0x8ff5e1, 0x1aa7c4, 0xf2fffb],
  [0xf3f3f5, 0xf3f3f5, 0xf3f3f5],
  [0xe9f4c4, 0xff8a4b, 0xff8a4b],
]

/** A dial, its marks and a clock, each with several looks, and theme colours that the marks follow. */
export function drawStyledFace({ dispatch, getState }: AppStore, colorSets = COLORS.length): void {
  const layers = Object.entries(LOOKS).map(([imageType, [own = '']]) => {
    const value = { category: 'image', property: 'image', imageType: imageType as NewImageType } as const
    return makeFile(own, { type: 'add', value })
  })
  // The hands come together, as those of one clock.
  for (const imageFiles of [layers.slice(0, 1), layers.slice(1, 2), layers.slice(2)]) {
    dispatch(importMultipleImageDone({ imageFiles, layerNaming: 'File' }))
  }
  for (const { id, type } of getAllElements(getState())) {
    const [, ...others] = LOOKS[type as NewImageType] ?? []
    const value = { id, category: 'style', property: 'images', styleName: type } as const
    const imageFiles = others.map(name => makeFile(name, { type: 'style', value }))
    dispatch(importMultipleImageDone({ imageFiles, layerNaming: 'File' }))
  }
  for (let index = 0; index < colorSets; index++) {
    const colors = COLORS[index % COLORS.length]?.map(toRgba) ?? []
    dispatch(addThemeColorSet({ themeColorSet: { colors } }))
  }
  dispatch(setDefaultThemeColorIndex(Math.min(10, colorSets - 1)))
  const marks = getAllElements(getState()).find(({ type }) => type === 'index')
  dispatch(toggleApplyThemeColorProperty({ ids: marks ? [marks.id] : [] }))

  const sets = getRawStyleGroups(getState()).filter(isStyleGroupInfo)
  dispatch(setStyleGroupSelectedElement(sets.slice(-2).map(({ id }) => id)))
  dispatch(makeStyleGroup())
  const [dial] = getStyleGroupSelectedElements(getState())
  dispatch(updateUserStringResource({ ID_DIAL: { defaultValue: 'Dial', localizationArray: [] } }))
  dispatch(renameStyleGroupElement({ id: dial?.id ?? '', name: 'ID_DIAL', isLocalizationText: true }))
}

function makeFile(name: string, param: ImportParam): ImportedImage {
  const path = new URL(samples[`../../resources/sample/${name}.png`] ?? '', location.href).href
  const [naturalWidth, naturalHeight] = HANDS[name] ?? [450, 450]
  return { name: name.split('/')[1] ?? '', path, param, image: { naturalWidth, naturalHeight } }
}

const toRgba = (color: number) => ({ r: color >> 16, g: (color >> 8) & 255, b: color & 255, a: 255 })

/** Small pictures in 30 sets, the first of which has ten looks. */
export function drawManySets({ dispatch, getState }: AppStore): void {
  const [own = '', ...others] = LOOKS.image ?? []
  const value = { category: 'image', property: 'image', imageType: 'image' } as const
  const image = { naturalWidth: 20, naturalHeight: 20 }
  const imageFiles = Array.from({ length: 300 }, () => ({ ...makeFile(own, { type: 'add', value }), image }))
  dispatch(importMultipleImageDone({ imageFiles, layerNaming: 'File' }))
  const ids = getAllElements(getState()).map(({ id }) => id)
  for (const [place, id] of ids.entries()) {
    const style = { id, category: 'style', property: 'images', styleName: 'other' } as const
    const files = [...others, ...others]
      .slice(0, place < 10 ? 9 : 2)
      .map(name => makeFile(name, { type: 'style', value: style }))
    dispatch(importMultipleImageDone({ imageFiles: files, layerNaming: 'File' }))
    const position = { x: (place * 23) % 430, y: (place * 37) % 430 }
    dispatch(setProperty({ id, category: 'placement', propName: 'position', propValue: position }))
  }
  dispatch(
    setStyleGroups(
      Array.from({ length: 30 }, (_, set) => createStyleGroup(ids.slice(set * 10, set * 10 + 10), set + 1)),
    ),
  )
}
