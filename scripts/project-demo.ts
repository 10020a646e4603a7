// Creates, saves and reopens a project over the messages that the page sends: node scripts/run.mjs scripts/project-demo.ts
import { execFileSync } from 'node:child_process'
import path from 'node:path'
import { setDialogProvider } from '../host/desktop/dialogs'
import { connectPage, createProjectFolders, writeProjectFiles } from '../host/project/projectFixture'
import * as channel from '../share/constant/ipcMessages'
import { getProjectFileVersion } from '../share/util/versions'

const { workspace, remove } = await createProjectFolders()
const { ask, pushes } = connectPage()
const show = (text: string, value: unknown) => process.stdout.write(`${text}: ${JSON.stringify(value)}\n`)
console.log = console.info = console.error = () => {} // only the answers

const document = JSON.stringify({ projectFileVersion: getProjectFileVersion('1.8.10'), scene: [] })
const reference = { dirPath: workspace, projectName: 'Blue hour' }

await ask(channel.IPC_MESSAGE_SET_WATCHER)
await ask(channel.IPC_MESSAGE_SET_SAVE_LOCATION, { workspacePath: workspace })
await ask(channel.IPC_MESSAGE_SET_PROJECT_NAME, { projectName: 'Blue hour', isSaveAs: false })
await ask(channel.IPC_MESSAGE_SAVE_PROJECT_TO_TEMP_AS_JSON, document)
await writeProjectFiles({ 'latest_preview.png': 'a preview', 'res/font/Inter.ttf': 'a font' })

const saved = await ask(channel.IPC_MESSAGE_SAVE_PROJECT, '')
show('saved', saved)
process.stdout.write(
  execFileSync('unzip', ['-l', saved.saveProjectPath ?? ''], { stdio: ['ignore', 'pipe', 'ignore'] }),
)

setDialogProvider(async () => [path.join(workspace, 'Blue hour.olz')])
show('chosen in the dialog', await ask(channel.IPC_MESSAGE_OPEN_PROJECT))
show('opens in this version', await ask(channel.IPC_MESSAGE_CHECK_COMPATIBILITY, reference, ''))
await ask(channel.IPC_MESSAGE_SET_PROJECT_NAME, { projectName: 'Blue hour', isSaveAs: false })
show('its document', await ask(channel.IPC_MESSAGE_LOAD_PROJECT_FROM_WORKSPACE, reference))

await ask(channel.IPC_MESSAGE_SET_PROJECT_NAME, { projectName: 'Blue hour_Locked', isSaveAs: true })
const locked = { dirPath: workspace, projectName: 'Blue hour_Locked' }
show('saved with a password', await ask(channel.IPC_MESSAGE_SAVE_PROJECT, 'moon'))
for (const password of ['sun', 'moon']) {
  show(`"${password}" opens it`, await ask(channel.IPC_MESSAGE_CHECK_ENCRYPTED_PROJECT_PASSWORD, locked, password))
}

await new Promise(resolve => setTimeout(resolve, 1000)) // the watcher waits for finished files
const events = pushes.flatMap(({ args }) => args[0] as [])
const list = await ask(channel.IPC_MESSAGE_LOAD_PROJECT_LIST_IN_WORKSPACE, [], events)
const showList = (text: string, shown: typeof list) =>
  show(
    text,
    shown.map(({ projectInfo }) => projectInfo.projectName),
  )
showList('the launcher lists', list)
const sorted = await ask(channel.IPC_MESSAGE_SORT_PROJECT_LIST, list, 'name', 'descending')
showList('from Z to A', sorted)
showList('of another kind', await ask(channel.IPC_MESSAGE_FILTER_PROJECT_LIST_BY_PLUGIN, sorted, 'Clock'))
await ask(channel.IPC_MESSAGE_UNSET_WATCHER)
await remove()
