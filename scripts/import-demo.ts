// Imports odd images into a new project, as the page does, and lists what lies in its resource folders afterwards:
// node scripts/run.mjs scripts/import-demo.ts
import { mkdir, readdir } from 'node:fs/promises'
import path from 'node:path'
import sharp from 'sharp'
import { writeOddImages } from '../host/media/imageFixture'
import { connectPage, createProjectFolders } from '../host/project/projectFixture'
import { getTempProjectResPath } from '../host/project/projectPaths'
import * as channel from '../share/constant/ipcMessages'

const { root, remove } = await createProjectFolders()
const { ask } = connectPage()
const print = (line: string) => process.stdout.write(`${line}\n`)
console.log = console.info = console.error = () => {} // only the answers

const folder = path.join(root, 'pictures')
await mkdir(folder)
await ask(channel.IPC_MESSAGE_SET_PROJECT_NAME, { projectName: 'Odd images', isSaveAs: false })

print('What is imported')
const images: Record<string, { path: string; name: string }> = {}
const animations: typeof images = {}
for (const name of await writeOddImages(folder)) {
  const file = path.join(folder, name)
  const type = await ask(channel.IPC_MESSAGE_GET_MEDIA_TYPE, file)
  print(`  ${name.padEnd(20)}${type ?? 'refused'}`)
  if (type) {
    ;(type === 'image' ? images : animations)[name] = { path: file, name: `olz_${name}` }
  }
}
const copies = await ask(channel.IPC_MESSAGE_COPY_FILES, images)
for (const name of Object.keys(images)) {
  if (!copies[name]) {
    print(`  ${name.padEnd(20)}can't be read`)
  }
}
await ask(channel.IPC_MESSAGE_COPY_MULTIMEDIA_FILES, animations)
await ask(channel.IPC_MESSAGE_COPY_SYSTEM_FONTS, ['Oswald-Medium.ttf'])

print('What lies in the project')
for (const name of ['drawable-nodpi', 'raw', 'font']) {
  for (const file of await readdir(path.join(getTempProjectResPath(), name))) {
    const image = await sharp(path.join(getTempProjectResPath(), name, file))
      .metadata()
      .catch(() => undefined) // a font
    const { pages = 1 } = image ?? {}
    const kind = image ? `${image.format}, ${image.width} × ${image.height}` : ''
    print(`  ${path.join('res', name, file).padEnd(46)}${kind}${pages > 1 ? `, ${pages} frames` : ''}`)
  }
}
await remove()
