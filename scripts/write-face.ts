// Writes the watch face of a project: write-face.ts PROJECT OUT/watchface.xml
// The project is a file of the application, or a document alone whose files lie in "res" beside it. The pictures that
// are made of it come along, and what build-package.ts has to know.
import { existsSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs'
import { copyFile, cp, mkdir } from 'node:fs/promises'
import path from 'node:path'
import { sortIntoFolders } from '../host/data/references'
import { filePickers, importProjectFileTo } from '../host/project/archiveReader'
import { createProjectFolders } from '../host/project/projectFixture'
import { getTempProjectPath, getTempProjectResPath } from '../host/project/projectPaths'
import * as channel from '../share/constant/ipcMessages'
import type { Element } from '../share/types/element'
import type { StyleGroupEntry } from '../share/types/styleGroup'
import type { ReferencedResources } from '../share/types/xmlConversion'
import { colorToHex } from '../share/util/colors'
import { OLZ_EXTENSION } from '../share/util/fileTypes'
import { ipcInvoke, ipcSendSync } from '../ui/desktop/hostMessages'
import { readDocument } from '../ui/flow/project/projectDocument'
import { getOriginalResource, getStyle } from '../ui/model/styles/elementStyles'
import { isStyleGroupInfo } from '../ui/model/styles/styleGroups'
import { getChildrenElements } from '../ui/model/tree/sceneLookup'
import { convertXml } from '../ui/wff/convertXml'
import { getSystemFont } from '../ui/wff/writerState'
import { createCommandServices } from './faceServices'

const [projectFile, xmlFile] = process.argv.slice(2)
if (!projectFile || !xmlFile) {
  console.error('usage: write-face PROJECT.olz|PROJECT.json OUT/watchface.xml')
  process.exit(2)
}
const folder = path.resolve(path.dirname(xmlFile))
const { dir: dirPath, name: projectName, ext } = path.parse(path.resolve(projectFile))
const isArchive = ext === OLZ_EXTENSION
const ownResources = path.join(dirPath, 'res')
const { remove } = await createProjectFolders()
const services = createCommandServices()
await ipcSendSync(channel.IPC_MESSAGE_SET_PROJECT_NAME, { projectName: path.basename(folder), isSaveAs: false })
if (isArchive) {
  await importProjectFileTo({ dirPath, projectName }, getTempProjectPath())
} else if (existsSync(ownResources)) {
  await cp(ownResources, getTempProjectResPath(), { recursive: true })
}

const documentFile = isArchive ? path.join(getTempProjectPath(), filePickers.PROJECT_JSON) : projectFile
const { document } = readDocument(readFileSync(documentFile, 'utf8'), `file://${getTempProjectPath()}/`)
const [scene] = document.scene
const [background] = document.background
if (!scene || !background) {
  throw new Error(`${projectFile} has no scene`)
}
const elements = getChildrenElements(scene)
const usesThemeColors = elements.some(
  ({ applyThemeColor, categories }) =>
    applyThemeColor || categories?.stroke?.properties.themeColorInfo.value.applyThemeColor,
)
const { styleGroups } = document.styleGroup
const { xml, xmlVersion, editable, useWebp, metadata, resources, styleIcons } = await convertXml(services, {
  scene,
  settings: document.settings,
  themeColors: usesThemeColors ? document.themeColors.themeColorList.map(({ colors }) => colors.map(colorToHex)) : [],
  stylePreviews: Object.fromEntries(styleGroups.map(group => [group.id, getPreviews(group, elements)])),
  backgroundColor: background.categories.color.properties.color.value,
  aodBackgroundColor: background.categories.aodColor.properties.color.value,
  styleGroups,
})

await ipcInvoke(channel.IPC_MESSAGE_COPY_SYSTEM_FONTS, getSystemFont())
await ipcInvoke(channel.IPC_MESSAGE_RESIZE_STYLE_ICONS, styleIcons)
await copyResources(resources)
await remove()

const { stringResource } = document
const userStringResources = {
  ...stringResource,
  default: { app_name: path.basename(folder), ...stringResource.default },
}
mkdirSync(folder, { recursive: true })
writeFileSync(xmlFile, xml)
const request = { xmlVersion, editable, useWebp, metadata, userStringResources }
writeFileSync(path.join(folder, 'request.json'), JSON.stringify(request))
console.log(`${xmlFile}: format version ${xmlVersion}, resources ${JSON.stringify(resources)}`)

/** The editor takes a picture of the face in each style. Here a member's own stands for it, or that of the project. */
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

async function copyResources(resources: ReferencedResources): Promise<void> {
  for (const [kind, names] of Object.entries(sortIntoFolders(resources))) {
    await mkdir(path.join(folder, 'res', kind), { recursive: true })
    for (const name of names) {
      await copyFile(path.join(getTempProjectResPath(), kind, name), path.join(folder, 'res', kind, name)).catch(() =>
        console.error(`${kind}/${name} is missing`),
      )
    }
  }
}
