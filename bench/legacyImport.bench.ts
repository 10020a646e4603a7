import { DOMParser } from '@xmldom/xmldom'
import { drawImage } from '../host/media/imageFixture'
import { connectPage, createProjectFolders, writeProjectFiles } from '../host/project/projectFixture'
import { getTempProjectPath } from '../host/project/projectPaths'
import * as channel from '../share/constant/ipcMessages'
import { makeQVNSceneData } from '../ui/flow/import/legacyFace'
import { startTestApp } from '../ui/flow/testApp'
import { dispatchUndoable } from '../ui/store/dispatchUndoable'
import { undo } from '../ui/store/history'
import { importQVNProject } from '../ui/store/projects'
import { getCurrentScene } from '../ui/store/select/face'
import { attachChild } from '../ui/store/watchface/newLayers'
import { type Report, timeOf } from './measure'

const ROUNDS = 17
const ELEMENTS = 1000
const IMAGES = 200

/** A large face of the earlier designer, from the unpacked files to the open document. */
export default async function benchLegacyImport(report: Report): Promise<void> {
  const { workspace, remove } = await createProjectFolders()
  const { ask, answers } = connectPage()
  await ask(channel.IPC_MESSAGE_SET_SAVE_LOCATION, { workspacePath: workspace })
  await ask(channel.IPC_MESSAGE_SET_PROJECT_NAME, { projectName: 'Face', isSaveAs: false })
  const image = await drawImage(450, 450).png().toBuffer()
  const names = Array.from({ length: IMAGES }, (_, index) => `${index}.png`)
  await writeProjectFiles(Object.fromEntries(names.map(name => [`res/drawable-nodpi/${name}`, image])))
  Object.assign(globalThis, { DOMParser })

  const xmlData = makeFace()
  const projectPath = getTempProjectPath()
  const { store, until, stop } = startTestApp({
    ...answers,
    [channel.IPC_MESSAGE_OPEN_QVN_PROJECT_DIALOG]: () => ({
      result: 'SUCCESS',
      projectPath,
      qvnFileName: 'Face.qvn',
      xmlData,
    }),
    [channel.IPC_MESSAGE_CLEAN_UP_UNUSED_FILES]: () => 0, // each round needs the images
  })
  const times = { whole: [] as number[], stop: [] as number[], copies: [] as number[] }
  for (let round = 0; round < ROUNDS; round++) {
    times.whole.push(
      await timeOf(async () => {
        store.dispatch(importQVNProject())
        await until(state => getCurrentScene(state).child.length > 0)
      }),
    )
    store.dispatch(undo())
    times.stop.push(
      await timeOf(async () => {
        const { group } = makeQVNSceneData(xmlData, 'Face.qvn', {})
        dispatchUndoable(store.dispatch, attachChild(group))
      }),
    )
    store.dispatch(undo())
    const files = names.map(name => [name, { path: `${projectPath}/res/drawable-nodpi/${name}`, name: `olz_${name}` }])
    times.copies.push(await timeOf(() => ask(channel.IPC_MESSAGE_COPY_FILES, Object.fromEntries(files))))
  }
  stop()
  await remove()
  report(`the page stands still for ${ELEMENTS} tags`, times.stop, 250)
  report(`${IMAGES} images are copied`, times.copies)
  const rest = times.whole.map((whole, round) => whole - (times.stop[round] ?? 0))
  report('the rest of the import', rest, { times: 1.1, of: times.copies })
}

function makeFace(): string {
  const tags = Array.from({ length: ELEMENTS }, (_, index) =>
    index % 2
      ? `<image id="Image ${index}" x="${index % 360}" y="40" width="20" height="20" name="${(index >> 1) % IMAGES}.png" a="200"/>`
      : `<text id="Text ${index}" x="${index % 360}" y="80" width="80" height="20" source="pedometer.step" size="24"/>`,
  )
  return `<watchface>${tags.join('')}</watchface>`
}
