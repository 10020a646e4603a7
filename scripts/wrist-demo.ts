// Takes a project's file through publishing and onto a watch, which scripts/standInDevice.ts plays, over the flows and
// the host of the application: wrist-demo.ts [PROJECT.olz]. Without a file it draws a face of its own.
import path from 'node:path'
import { DOMImplementation } from '@xmldom/xmldom'
import { connectPage, createProjectFolders } from '../host/project/projectFixture'
import * as channel from '../share/constant/ipcMessages'
import { startTestApp } from '../ui/flow/testApp'
import { startBuild } from '../ui/store/build'
import { setRunOnDeviceState } from '../ui/store/editor/editor'
import { loadProject, newProject, runProject, sendSelectedDevice, updateDevices } from '../ui/store/projects'
import { addShape } from '../ui/store/watchface/newLayers'
import { startOwnBridge } from './ownBridge'
import { startStandInDevice } from './standInDevice'

const [file] = process.argv.slice(2)
const write = (line: string) => process.stdout.write(`${line}\n`)
console.log = console.info = console.debug = () => {}
Object.assign(globalThis, { document: { implementation: new DOMImplementation() } })

const folders = await createProjectFolders()
const bridge = await startOwnBridge()
const { ask, answers, pushes } = connectPage()
const { store, until, stop } = startTestApp(answers)

if (file) {
  const { dir, name } = path.parse(path.resolve(file))
  store.dispatch(loadProject({ password: '', dirPath: dir, projectName: name }))
  await until(({ projects }) => !projects.isOpening)
} else {
  store.dispatch(newProject({ projectName: 'Dawn', workspacePath: folders.workspace }))
  store.dispatch(addShape({ shape: 'Ellipse' }))
}
write(`open: ${store.getState().projects.projectName}`)

const { password, ...keyStore } = {
  buildKeyStorePath: path.join(folders.root, 'key.jks'),
  buildKeyAlias: 'key',
  password: 'moonlight',
}
const keys = { ...keyStore, buildKeyStorePassword: password, buildKeyPassword: password }
const owner = { organizationUnit: '', organization: '', cityLocality: '', stateProvince: '', countryCode: 'SE' }
await ask(channel.IPC_MESSAGE_CREATE_NEW_KEYSTORE, { ...keys, ...owner, validity: '25', firstLastName: 'A Designer' })
store.dispatch(startBuild({ ...store.getState().build, ...keys, buildType: 'AABAPK' }))
await until(({ build }) => build.buildKeyPassword === '') // forgotten at the end
write(`published: ${JSON.stringify(await ask(channel.IPC_MESSAGE_GET_BUILD_RESULT))}`)

const device = await startStandInDevice({ name: 'Wrist' })
store.dispatch(runProject())
await ask(channel.IPC_MESSAGE_CONNECT_DEVICE_IP, { ip: '127.0.0.1', connectionPort: device.port })
let found = store.getState().projects.connectedDeviceList[0]
while (!found?.type) {
  await new Promise(resolve => setTimeout(resolve, 100))
  const list = pushes.findLast(push => push.channel === channel.IPC_MESSAGE_UPDATE_DEVICE_LIST)?.args[0]
  store.dispatch(updateDevices({ deviceList: (list ?? []) as never }))
  found = store.getState().projects.connectedDeviceList[0]
}
write(`found: ${found.name}, a ${found.type}`)
store.dispatch(setRunOnDeviceState(true))
store.dispatch(sendSelectedDevice({ device: found, cmd: 'runOnDevice' }))
await until(({ editor }) => editor.runOnDeviceResult !== '')
write(`run: ${store.getState().editor.runOnDeviceResult}`)
for (const command of device.told.filter(told => /^(pm|cmd|am) /.test(told))) {
  write(`  the watch was told: ${command.slice(0, 100)}`)
}

stop()
await bridge.stop()
await folders.remove()
process.exit()
