// Writes the watch face of a project document, and beside it what build-package.ts has to know of it:
// write-face.ts PROJECT.json OUT/watchface.xml
import { mkdirSync, readFileSync, writeFileSync } from 'node:fs'
import path from 'node:path'
import { DOMImplementation } from '@xmldom/xmldom'
import type { ProjectDocument } from '../share/types/projectDocument'
import { colorToHex } from '../share/util/colors'
import { getChildrenElements } from '../ui/model/tree/sceneLookup'
import { createDryServices } from '../ui/wff/context'
import { convertXml } from '../ui/wff/convertXml'

const [projectFile, xmlFile] = process.argv.slice(2)
if (!projectFile || !xmlFile) {
  console.error('usage: write-face PROJECT.json OUT/watchface.xml')
  process.exit(2)
}

const project: ProjectDocument = JSON.parse(readFileSync(projectFile, 'utf8'))
const [scene] = project.scene
const [background] = project.background
if (!scene || !background) {
  throw new Error(`${projectFile} has no scene`)
}

const usesThemeColors = getChildrenElements(scene).some(
  ({ applyThemeColor, categories }) =>
    applyThemeColor || categories?.stroke?.properties.themeColorInfo.value.applyThemeColor,
)
const document = new DOMImplementation().createDocument(null, '') as unknown as XMLDocument
const { xml, xmlVersion, editable, useWebp, metadata, resources } = await convertXml(createDryServices(document), {
  scene,
  settings: project.settings,
  themeColors: usesThemeColors ? project.themeColors.themeColorList.map(({ colors }) => colors.map(colorToHex)) : [],
  stylePreviews: {},
  backgroundColor: background.categories.color.properties.color.value,
  aodBackgroundColor: background.categories.aodColor.properties.color.value,
  styleGroups: project.styleGroup.styleGroups,
})

const folder = path.resolve(path.dirname(xmlFile))
const { stringResource } = project
const userStringResources = {
  ...stringResource,
  default: { app_name: path.basename(folder), ...stringResource.default },
}
mkdirSync(folder, { recursive: true })
writeFileSync(xmlFile, xml)
const request = { xmlVersion, editable, useWebp, metadata, userStringResources }
writeFileSync(path.join(folder, 'request.json'), JSON.stringify(request))
console.log(`${xmlFile}: format version ${xmlVersion}, resources ${JSON.stringify(resources)}`)
