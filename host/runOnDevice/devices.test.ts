import { readFileSync, writeFileSync } from 'node:fs'
import path from 'node:path'
import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { startOwnBridge } from '../../scripts/ownBridge'
import { type StandInDevice, startStandInDevice } from '../../scripts/standInDevice'
import * as channel from '../../share/constant/ipcMessages'
import type { ConnectedDevice } from '../../share/types/device'
import { Commands } from '../build/commands'
import { connectPage, createProjectFolders } from '../project/projectFixture'
import { connectByWifi } from './wireless'

const { ask, pushes } = connectPage()
let folders: Awaited<ReturnType<typeof createProjectFolders>>
let bridge: Awaited<ReturnType<typeof startOwnBridge>>

beforeAll(async () => {
  folders = await createProjectFolders()
  bridge = await startOwnBridge()
  expect(await ask(channel.IPC_MESSAGE_RUN_ON_PROJECT)).toEqual([])
})
afterAll(async () => {
  await bridge.stop()
  await folders.remove()
})

const getPushed = (wanted: string) => pushes.findLast(push => push.channel === wanted)?.args[0]
const connect = ({ port }: StandInDevice) =>
  ask(channel.IPC_MESSAGE_CONNECT_DEVICE_IP, { ip: '127.0.0.1', connectionPort: port })

const waitForState = ({ id }: StandInDevice, state: string) =>
  vi.waitFor(async () => expect((await bridge.adb('devices')).stdout).toContain(`${id}\t${state}`))

/** Compares the list that the page has got last. */
const waitForDevices = (devices: Partial<ConnectedDevice>[]) =>
  vi.waitFor(() => expect(getPushed(channel.IPC_MESSAGE_UPDATE_DEVICE_LIST)).toMatchObject(devices))

test('the list holds each device that is connected, and tells what it is', async () => {
  const phone = { 'ro.build.characteristics': 'default', 'ro.build.version.sdk': '34' }
  const watch = await startStandInDevice({ name: 'Wrist' })
  await connect(watch)
  const first = { id: watch.id, name: 'Wrist', type: 'watch', version: '33', exposable: true } as const
  await waitForDevices([first])

  const named = await startStandInDevice({ name: 'Hand', properties: phone })
  await connect(named)
  const second = { id: named.id, name: 'Hand', type: 'mobile', version: '34' } as const
  await waitForDevices([first, second])
  const nameless = await startStandInDevice({ name: 'null', properties: { ...phone, 'ro.product.model': 'VQ-K1' } })
  await connect(nameless)
  const third = { id: nameless.id, name: nameless.id, type: 'watch' } as const
  await waitForDevices([first, second, third])

  const shy = await startStandInDevice({ name: '', asksFirst: true })
  await connect(shy)
  await waitForDevices([first, second, third, { id: shy.id, name: shy.id, type: 'unauthorized' }])
  expect(getPushed(channel.IPC_MESSAGE_SEND_CONNECTION_FAILURE)).toBeUndefined()
  shy.allow()
  const fourth = { id: shy.id, name: shy.id, type: 'watch' } as const
  await waitForDevices([first, second, third, fourth])

  const twin = await startStandInDevice({ name: 'Wrist' })
  await connect(twin)
  await waitForState(twin, 'device')
  expect(getPushed(channel.IPC_MESSAGE_UPDATE_DEVICE_LIST)).toHaveLength(4)
  // The bridge itself takes a while to tell of a watch that has gone.
  await watch.unplug()
  await waitForState(watch, 'offline')
  await ask(channel.IPC_MESSAGE_SEARCH_DEVICES)
  await waitForDevices([second, third, fourth, { ...first, id: twin.id }])

  // Other programs end the bridge, too.
  await bridge.adb('kill-server')
  await waitForDevices([])
  await connect(named)
  await waitForDevices([second])
})

const answersToPairing = `#!/bin/sh
[ "$1" = pair ] || exec '${Commands.adbPath}' "$@"
echo "$2 $3" >> "$0.log"
case "$3" in
  111111) echo "Successfully paired to $2 [guid=adb-1]" ;;
  222222) echo 'Failed: Wrong password or connection was dropped.' ;;
  *) echo 'error: unknown host service' >&2; exit 1 ;;
esac
`

test('a device is reached over the network, with a pairing where it asks for one', async () => {
  const program = path.join(folders.root, 'adb')
  writeFileSync(program, answersToPairing, { mode: 0o755 })
  Commands.adbPath = program
  const ip = `127.1.${process.pid % 256}.1` // whoever else runs this test takes the same port
  const device = await startStandInDevice({ name: 'Far', host: ip, port: 5555 })

  for (const pairingCode of ['222222', '333333']) {
    const info = { ip, connectionPort: device.port, pairingPort: 7, pairingCode }
    expect(await ask(channel.IPC_MESSAGE_CONNECT_DEVICE_IP, info)).toBe(true)
    await vi.waitFor(() => expect(getPushed(channel.IPC_MESSAGE_SEND_CONNECTION_FAILURE)).toEqual(info))
  }
  for (const info of [{ pairingPort: 7, pairingCode: '111111', connectionPort: 5555 }, {}, { connectionPort: 9 }]) {
    // Asked without the page, which is not told when a device is connected: one that is lost before is connected anew.
    expect(await connectByWifi({ ip, ...info })).toBe(true)
    await device.unplug()
    await waitForState(device, 'offline')
    await device.plugIn()
  }
  expect(readFileSync(`${program}.log`, 'utf8')).toBe(`${ip}:7 222222\n${ip}:7 333333\n${ip}:7 111111\n`)
})

test('plug-ins use a device', async () => {
  const device = await startStandInDevice({
    name: 'Tool',
    answer: command => (command === 'date' ? 'today' : undefined),
  })
  const { id, told, files } = device
  await bridge.adb('connect', id)
  const [source, copy] = [path.join(folders.root, 'a.apk'), path.join(folders.root, 'copy')]
  const content = Buffer.alloc(2_000_000, 'content')
  writeFileSync(source, content)
  writeFileSync(copy, 'old')

  expect(await ask(channel.IPC_MESSAGE_ADB_SHELL, id, 'date')).toBe('today')
  expect(await ask(channel.IPC_MESSAGE_ADB_INSTALL, id, source)).toBe(true)
  expect(await ask(channel.IPC_MESSAGE_ADB_UNINSTALL, id, 'com.face')).toBe(true)
  await ask(channel.IPC_MESSAGE_ADB_SEND_KEY_EVENT, id, 26)
  await ask(channel.IPC_MESSAGE_ADB_SEND_INTENT, id, 'show', 'com.face', ['--es', 'a', 'two words'])
  expect(told.filter(command => !/^(getprop|settings)/.test(command))).toEqual([
    'date',
    'pm install -r "/data/local/tmp/a.apk"',
    'rm -f /data/local/tmp/a.apk',
    'pm uninstall com.face',
    'input keyevent 26',
    'am broadcast -a show -p com.face --es a two words',
  ])

  await expect(ask(channel.IPC_MESSAGE_ADB_PULL, id, copy)).rejects.toThrow('no such file')
  expect(readFileSync(copy, 'utf8')).toBe('old')
  await ask(channel.IPC_MESSAGE_ADB_PUSH, id, source, copy)
  expect(files.get(copy)?.equals(content)).toBe(true)
  await ask(channel.IPC_MESSAGE_ADB_PULL, id, copy)
  await vi.waitFor(() => expect(readFileSync(copy).equals(content)).toBe(true))
  await expect(ask(channel.IPC_MESSAGE_ADB_PUSH, id, `${source}.gone`, copy)).rejects.toThrow('no such file')
  await expect(ask(channel.IPC_MESSAGE_ADB_SHELL, 'nobody', ['date'])).rejects.toThrow("device 'nobody' not found")
})
