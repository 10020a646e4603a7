// Imports three images and the six hands of a clock into a new face, groups, masks and aligns them, and prints the
// layers after each step: node scripts/run.mjs scripts/import-face.ts
import { configureStore, Tuple } from '@reduxjs/toolkit'
import sharp from 'sharp'
import type { Element } from '../share/types/element'
import { getDefaultAnalogClockResource } from '../ui/model/creation/analogClockHands'
import type { ImportedImage, ImportRequest } from '../ui/model/creation/importRequests'
import { getPlacement } from '../ui/model/geometry/elementMatrices'
import { rootReducer } from '../ui/store/rootReducer'
import { centerAlign, rightAlign } from '../ui/store/watchface/alignment'
import { makeGroup, makeMask } from '../ui/store/watchface/grouping'
import { importMultipleImageDone } from '../ui/store/watchface/imageImports'
import { getAllElementsWithLayerViewOrder, getCurrentScene } from '../ui/store/watchface/sceneSelectors'
import { changeCurrentElementsDone } from '../ui/store/watchface/selection'

const FACE = { width: 450, height: 450 }
const store = configureStore({ reducer: rootReducer, middleware: () => new Tuple() })
const getFace = () => store.getState().watchface.present

await importImages(
  ['frog', 'butterfly', 'dial_batons'].map(name => ({
    resourceId: `${name}.png`,
    srcFile: `/image/${name}.png`,
    param: { type: 'add', value: { category: 'image', property: 'image', imageType: 'image' } },
  })),
)
print('three images')
await importImages(getDefaultAnalogClockResource())
print('the hands of a clock')

select('dial_batons', 'AnalogClock 1')
store.dispatch(makeGroup())
print('the clock on its dial as a group')

select('frog', 'butterfly')
store.dispatch(makeMask())
print('the frog in the shape of the butterfly')

store.dispatch(rightAlign(FACE))
select('Group 1')
store.dispatch(centerAlign(FACE))
print('the mask on the right, the group in the middle')

/** What the page does once the host has copied the files. */
async function importImages(requests: readonly ImportRequest[]): Promise<void> {
  const imageFiles = requests.map(async ({ resourceId, srcFile, param }): Promise<ImportedImage> => {
    const path = `resources/sample${srcFile}`
    const { width: naturalWidth, height: naturalHeight } = await sharp(path).metadata()
    return { name: resourceId, path, param, image: { naturalWidth, naturalHeight } }
  })
  store.dispatch(importMultipleImageDone({ imageFiles: await Promise.all(imageFiles), layerNaming: 'File' }))
}

function select(...names: string[]): void {
  const elements = getAllElementsWithLayerViewOrder(getFace()).filter(({ name }) => names.includes(name))
  store.dispatch(changeCurrentElementsDone({ elements: elements.map(({ id }) => id) }))
}

function print(title: string): void {
  console.log(`\n${title}`)
  printChildren(getCurrentScene(getFace()), 1)
}

/** The front-most first, like the layer panel. */
function printChildren(container: Element, depth: number): void {
  for (const child of container.child?.toReversed() ?? []) {
    const { position, width, height } = getPlacement(child)
    const place = `${position.x.toFixed(1)}, ${position.y.toFixed(1)}`
    const columns = [`${'  '.repeat(depth)}${child.name}`.padEnd(26), place.padEnd(16), `${width} x ${height}`]
    console.log(columns.join('') + (child.visible ? '' : '  hidden'))
    printChildren(child, depth + 1)
  }
}
