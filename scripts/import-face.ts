// Designs a face with the commands of the editor, from files that lie on the disk, and takes it all back. Prints the
// layers and the number of undo steps after each command: node scripts/run.mjs scripts/import-face.ts
import { writeFile } from 'node:fs/promises'
import path from 'node:path'
import type { UnknownAction } from '@reduxjs/toolkit'
import { connectPage, createProjectFolders } from '../host/project/projectFixture'
import type { Element } from '../share/types/element'
import { startTestApp } from '../ui/flow/testApp'
import { isElementComplicationSlot } from '../ui/model/elements/elementTypes'
import { getPlacement } from '../ui/model/geometry/elementMatrices'
import { copySelected, duplicateSelected, pasteSelected } from '../ui/store/clipboard'
import { dispatchUndoable } from '../ui/store/dispatchUndoable'
import { canDoUndo, undo } from '../ui/store/history'
import { newProject } from '../ui/store/projects'
import { getDialogInfo, getDialogVisibility } from '../ui/store/select/editor'
import { getAllElements, getCurrentScene } from '../ui/store/select/face'
import { getSelectedIds } from '../ui/store/select/selection'
import { makeMask } from '../ui/store/watchface/grouping'
import { importImage, importMultipleImage } from '../ui/store/watchface/imageImports'
import { deleteSelected } from '../ui/store/watchface/layerTree'
import { addComplicationSlot, addComplicationSlotGroup, addDigitalClock } from '../ui/store/watchface/newLayers'
import { changeCurrentElements, setSelectedElementAll } from '../ui/store/watchface/selection'
import { providePageImages } from './pageImages'

const print = (line: string) => process.stdout.write(`${line}\n`)
console.log = console.info = console.error = () => {} // only the layers
providePageImages()
const { root, workspace, remove } = await createProjectFolders()
const { store, until, stop } = startTestApp(connectPage().answers)
store.dispatch(newProject({ projectName: 'Frog', workspacePath: workspace }))

const sample = (name: string) => path.resolve(`resources/sample/image/${name}.png`)
const broken = path.join(root, 'broken.png')
await writeFile(broken, 'not an image')
const request = (file: string) => ({
  resourceId: path.basename(file),
  srcFile: file,
  load: true,
  param: { type: 'add', value: { category: 'image', property: 'image', imageType: 'image' } } as const,
})
const getCount = () => getCurrentScene(store.getState()).child.length

store.dispatch(importMultipleImage({ requests: [sample('frog'), broken, sample('butterfly')].map(request) }))
await until(() => getCount() === 2)
show('two images, and one that is broken')
store.dispatch(importImage(request(broken)))
await until(getDialogVisibility('WarningDialog'))
show(`the broken one alone: "${getDialogInfo('WarningDialog')(store.getState())?.options?.msg}"`)

run('the frog in the shape of the butterfly', makeMask(), 'frog', 'butterfly')
run('a clock', addDigitalClock({ digitalClockTypes: ['hh_10', 'hh_1'] }))
run('a group of slots', addComplicationSlotGroup({ type: 'edgeDuo' }))
const [parent = ''] = getSelectedIds(store.getState())
run('without its first slot', deleteSelected(), 'Left Edge Complication')
run('and with it again', addComplicationSlot({ type: 'edge', position: 'left', parent, autoPlacement: false }))
select('Mask 1')
store.dispatch(copySelected())
run('the mask is pasted', pasteSelected())
run('the clock is duplicated', duplicateSelected(), 'Variable')
store.dispatch(setSelectedElementAll())
run('all is deleted', deleteSelected())

let steps = 0
for (; canDoUndo(store.getState()); steps++) {
  store.dispatch(undo())
}
show(`after ${steps} times Undo`)
stop()
await remove()

function run(title: string, action: UnknownAction, ...names: string[]): void {
  if (names.length > 0) {
    select(...names)
  }
  dispatchUndoable(store.dispatch, action)
  show(title)
}

function select(...names: string[]): void {
  const elements = getAllElements(store.getState()).filter(({ name }) => names.includes(name))
  store.dispatch(changeCurrentElements({ elements: elements.map(({ id }) => id) }))
}

function show(title: string): void {
  print(`\n${title} (steps: ${store.getState().watchface.past.length})`)
  printChildren(getCurrentScene(store.getState()), 1)
}

/** The front-most first, like the layer panel, without the parts of complications. */
function printChildren(container: Element, depth: number): void {
  for (const child of container.child?.toReversed() ?? []) {
    const { position, width, height } = getPlacement(child)
    const place = `${position.x.toFixed(1)}, ${position.y.toFixed(1)}`
    const columns = [`${'  '.repeat(depth)}${child.name}`.padEnd(36), place.padEnd(16), `${width} x ${height}`]
    print(columns.join('') + (child.visible ? '' : '  hidden'))
    if (!isElementComplicationSlot(child)) {
      printChildren(child, depth + 1)
    }
  }
}
