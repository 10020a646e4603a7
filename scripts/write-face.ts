// Writes the watch face of a project: write-face.ts PROJECT OUT/watchface.xml
// The project is a file of the application, or a document alone whose files lie in "res" beside it. The pictures that
// the watch needs come along, and what build-package.ts has to know.
import { existsSync, mkdirSync, writeFileSync } from 'node:fs'
import { copyFile, cp, mkdir } from 'node:fs/promises'
import path from 'node:path'
import { filePickers } from '../host/project/archiveReader'
import { exportInTurn } from '../host/project/archiveWriter'
import { createProjectFolders } from '../host/project/projectFixture'
import { getTempProjectResPath } from '../host/project/projectPaths'
import { makeTemporaryRoot } from '../host/project/temporaryRoot'
import * as channel from '../share/constant/ipcMessages'
import type { Element } from '../share/types/element'
import type { StyleGroupEntry } from '../share/types/styleGroup'
import type { ReferencedResources } from '../share/types/xmlConversion'
import { OLZ_EXTENSION } from '../share/util/fileTypes'
import { ipcInvoke } from '../ui/desktop/hostMessages'
import { getFace } from '../ui/flow/publish/convertFace'
import { getOriginalResource, getStyle } from '../ui/model/styles/elementStyles'
import { isStyleGroupInfo } from '../ui/model/styles/styleGroups'
import { getChildrenElements } from '../ui/model/tree/sceneLookup'
import { getPackageTexts } from '../ui/store/select/build'
import { getCurrentScene } from '../ui/store/select/face'
import { getStyleGroups } from '../ui/store/select/styles'
import { convertXml } from '../ui/wff/convertXml'
import { getSystemFont } from '../ui/wff/writerState'
import { createCommandServices } from './faceServices'
import { openProjectFile, startSampleApp } from './sampleProjects'

const [projectFile, xmlFile] = process.argv.slice(2)
if (!projectFile || !xmlFile) {
  console.error('usage: write-face PROJECT.olz|PROJECT.json OUT/watchface.xml')
  process.exit(2)
}
const folder = path.resolve(path.dirname(xmlFile))
const { root, workspace, remove } = await createProjectFolders()
const { name } = path.parse(projectFile)
if (path.extname(projectFile) === OLZ_EXTENSION) {
  await copyFile(projectFile, path.join(workspace, name + OLZ_EXTENSION))
} else {
  await packDocument(projectFile)
}
const app = await startSampleApp()
const state = await openProjectFile(app, workspace, name)
const elements = getChildrenElements(getCurrentScene(state))
const previews = Object.fromEntries(getStyleGroups(state).map(group => [group.id, getPreviews(group, elements)]))
const face = getFace(state, previews)
const { xml, resources, styleIcons, ...facts } = await convertXml(createCommandServices(), face)
await ipcInvoke(channel.IPC_MESSAGE_COPY_SYSTEM_FONTS, getSystemFont())
await ipcInvoke(channel.IPC_MESSAGE_RESIZE_STYLE_ICONS, styleIcons)
await copyResources(resources)
app.stop()
await remove()

mkdirSync(folder, { recursive: true })
writeFileSync(xmlFile, xml)
writeFileSync(
  path.join(folder, 'request.json'),
  JSON.stringify({ ...facts, userStringResources: getPackageTexts(state) }),
)
console.log(`${xmlFile}: format version ${facts.xmlVersion}, resources ${JSON.stringify(resources)}`)
process.exit(0)

async function packDocument(file: string): Promise<void> {
  const project = path.join(root, 'project')
  await mkdir(project)
  await copyFile(file, path.join(project, filePickers.PROJECT_JSON))
  const ownResources = path.join(path.dirname(file), 'res')
  if (existsSync(ownResources)) {
    await cp(ownResources, path.join(project, 'res'), { recursive: true })
  }
  makeTemporaryRoot() // in which the project is packed
  await exportInTurn(project, workspace, name, '')
}

/** The editor takes a picture of the face in each style. Here that of a layer stands for it, or that of the project. */
function getPreviews(group: StyleGroupEntry, all: readonly Element[]): string[] {
  const members = isStyleGroupInfo(group) ? all.filter(({ id }) => group.elements.includes(id)) : []
  const count = Math.max(0, ...members.map(member => getStyle(member)?.length ?? 0))
  const getPicture = (index: number) =>
    members
      .filter(({ categories }) => categories.image)
      .map(member => (index === 0 ? getOriginalResource(member) : getStyle(member)?.[index]?.path))
      .find(Boolean)
  return Array.from({ length: count }, (_, index) => getPicture(index) ?? 'preview.png')
}

async function copyResources({ image, thumbnail, font, raw }: ReferencedResources): Promise<void> {
  for (const [kind, names] of Object.entries({ 'drawable-nodpi': [...image, ...thumbnail], font, raw })) {
    await mkdir(path.join(folder, 'res', kind), { recursive: true })
    for (const name of names) {
      await copyFile(path.join(getTempProjectResPath(), kind, name), path.join(folder, 'res', kind, name)).catch(() =>
        console.error(`${kind}/${name} is missing`),
      )
    }
  }
}
