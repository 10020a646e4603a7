import type { AppStore } from '../../ui/store/rootReducer'
import { importMultipleImageDone } from '../../ui/store/watchface/imageImports'

const ripples = Object.values(
  import.meta.glob<string>('../../resources/sample/image_sequence/ripple/*.png', {
    query: '?url',
    import: 'default',
    eager: true,
  }),
)

/** An image sequence, each frame of which is a picture of its own for the browser. */
export function drawSequence({ dispatch }: AppStore, count: number): void {
  const value = { category: 'image', property: 'image', imageType: 'animation' } as const
  const imageFiles = Array.from({ length: count }, (_, index) => ({
    name: `ripple_${String(index + 1).padStart(2, '0')}.png`,
    path: new URL(`${ripples[index % ripples.length]}?frame=${index}`, location.href).href,
    param: { type: 'add', value } as const,
    image: { naturalWidth: 100, naturalHeight: 100 },
  }))
  dispatch(importMultipleImageDone({ imageFiles, layerNaming: 'File' }))
}
