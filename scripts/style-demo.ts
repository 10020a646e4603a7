// Gives three images styles, arranges the style sets and theme colours, and prints them after each step. The face is
// written for write-face.ts: style-demo.ts FOLDER
import { copyFileSync, mkdirSync, writeFileSync } from 'node:fs'
import path from 'node:path'
import type { UnknownAction } from '@reduxjs/toolkit'
import type { RgbaColor } from '../share/types/color'
import { createAppStore } from '../ui/flow/appStore'
import { makeProjectData } from '../ui/flow/project/projectDocument'
import type { ImportParam } from '../ui/model/creation/importRequests'
import { isStyleGroupInfo } from '../ui/model/styles/styleGroups'
import { dispatchUndoable } from '../ui/store/dispatchUndoable'
import { redo, undo } from '../ui/store/history'
import { getAllElements, getElementById } from '../ui/store/select/face'
import { getRawStyleGroups, getSavedStyleIndex } from '../ui/store/select/styles'
import { getDefaultThemeColorIndex, getThemeColorCount } from '../ui/store/select/themeColors'
import { importMultipleImageDone } from '../ui/store/watchface/imageImports'
import { deleteSelected } from '../ui/store/watchface/layerTree'
import { changeCurrentElements } from '../ui/store/watchface/selection'
import { setStyleGroupSelectedItemIndex } from '../ui/store/watchface/styleChoices'
import { setStyleGroupSelectedElement } from '../ui/store/watchface/styleGroupSelection'
import {
  makeStyleGroup,
  moveForwardOrBackwardStyleGroupSelectedElements,
  ungroupStyleGroup,
} from '../ui/store/watchface/styleGroups'
import { addThemeColorSet, toggleApplyThemeColorProperty } from '../ui/store/watchface/themeColors'

const [folder] = process.argv.slice(2)
if (!folder) {
  console.error('usage: style-demo FOLDER')
  process.exit(2)
}
const store = createAppStore()

const samples = ['pond', 'dusk', 'carbon']
const add: ImportParam = { type: 'add', value: { category: 'image', property: 'image', imageType: 'image' } }
importImages('three images', ...samples.map(name => [name, add] as const))
const ids = getAllElements(store.getState()).map(({ id }) => id) as [string, string, string]
for (const id of ids) {
  const { name } = getElementById(store.getState(), id)
  const value = { id, category: 'style', property: 'images', styleName: 'other' } as const
  importImages(
    `two more styles for ${name}`,
    ...samples.slice(1).map(sample => [sample, { type: 'style', value }] as const),
  )
}

const getSetIds = () => getRawStyleGroups(store.getState()).map(({ id }) => id)
const pickSets = (...places: number[]) => {
  store.dispatch(setStyleGroupSelectedElement(places.map(place => getSetIds()[place] ?? '')))
}
edit('the second set shows its third style', setStyleGroupSelectedItemIndex({ id: getSetIds()[1] ?? '', index: 2 }))
pickSets(1, 2)
edit('two sets are merged', makeStyleGroup())
edit('and move up', moveForwardOrBackwardStyleGroupSelectedElements(true))
edit('and are divided', ungroupStyleGroup())
step('undo', undo())
for (const color of [
  { r: 240, g: 180, b: 60, a: 255 },
  { r: 90, g: 200, b: 220, a: 255 },
]) {
  edit('theme colours are added', addThemeColorSet({ themeColorSet: makeThemeColors(color) }))
}
edit('an image follows them', toggleApplyThemeColorProperty({ ids: [ids[0]] }))
store.dispatch(changeCurrentElements({ elements: [ids[2]] }))
edit('an image is deleted', deleteSelected())
step('undo', undo())
step('redo', redo())
step('undo', undo())

const document = makeProjectData(store.getState())
writeFileSync(path.join(folder, 'project.json'), JSON.stringify(document))

function importImages(title: string, ...files: (readonly [sample: string, param: ImportParam])[]): void {
  const imageFiles = files.map(([sample, param]) => {
    const image = { naturalWidth: 450, naturalHeight: 450 }
    return { name: sample, path: copySample(sample), param, image }
  })
  edit(title, importMultipleImageDone({ imageFiles, layerNaming: 'File' }))
}

function copySample(sample: string): string {
  const target = path.join(folder as string, 'res', 'drawable-nodpi')
  mkdirSync(target, { recursive: true })
  copyFileSync(`resources/sample/image/background_${sample}.png`, path.join(target, `olz_${sample}.png`))
  return `file://res/drawable-nodpi/olz_${sample}.png`
}

function makeThemeColors(color: RgbaColor) {
  return { colors: [color, color, color] }
}

function edit(title: string, action: UnknownAction): void {
  dispatchUndoable(store.dispatch, action)
  print(title)
}

function step(title: string, action: UnknownAction): void {
  store.dispatch(action)
  print(title)
}

function print(title: string): void {
  const state = store.getState()
  const count = getThemeColorCount(state)
  console.log(`\n${title}${count ? ` (${count} theme colours, ${getDefaultThemeColorIndex(state)} in use)` : ''}`)
  for (const entry of getRawStyleGroups(state)) {
    const elements = isStyleGroupInfo(entry) ? entry.elements.map(id => getElementById(state, id)) : []
    const styles = elements.map(element => `${element.name} in style ${getSavedStyleIndex(element)}`)
    console.log(`  ${entry.name.padEnd(8)}${styles.join(', ')}`)
  }
}
