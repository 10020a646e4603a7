import type { EventEmitter } from 'node:events'
import { setTimeout as wait } from 'node:timers/promises'
import type { Device } from '@devicefarmer/adbkit'
import { getError, printError } from '../../share/util/errors'
import { Commands } from '../build/commands'
import { spawnProcess } from '../utils/spawnProcess'
import { chooseBridge, getAdbClient, hasAdb, shell } from './adb'
import { clearDevices, describeDevice, nameDevice, removeDevice } from './deviceList'

/** Milliseconds between two attempts to follow the devices. */
const RETRY = 5000
/** Milliseconds until the bridge is started again after somebody has ended it. */
const RESTART = 1500

let isFollowing = false
/** The devices that are there: an answer may come when its device has gone. */
const present = new Set<string>()

/** Starts the bridge and follows the devices that come and go, unless it does so already. */
export async function followDevices(): Promise<void> {
  if (isFollowing) {
    return
  }
  if (!hasAdb()) {
    return console.error(`There is no ${Commands.adbPath}`)
  }
  isFollowing = true
  chooseBridge()
  // The tools would end a server of another version, and everything that talks to it.
  await spawnProcess(Commands.adbPath, ['start-server']).catch(printError)
  let tracker = await startTracking()
  while (!tracker) {
    await wait(RETRY, undefined, { ref: false })
    console.log('tries again to follow the devices')
    tracker = await startTracking()
  }
  tracker.on('add', onAdd)
  tracker.on('change', onChange)
  tracker.on('remove', ({ id }: Device) => forget(id))
  tracker.on('error', onEnd)
  // These devices came before anybody listened.
  tracker.deviceList.forEach(onAdd)
}

type Tracker = EventEmitter & { deviceList: Device[] }

async function startTracking(): Promise<Tracker | undefined> {
  try {
    return (await getAdbClient().trackDevices()) as unknown as Tracker
  } catch (error) {
    printError(error)
    return undefined
  }
}

function onAdd({ id, type }: Device): void {
  console.log(`device ${id} came: ${type}`)
  if (isUsable(type)) {
    void identify(id)
  }
}

function onChange({ id, type }: Device): void {
  console.log(`device ${id} changed: ${type}`)
  if (isUsable(type)) {
    void identify(id)
  } else if (type === 'offline' || type === 'unauthorized') {
    forget(id)
  }
}

/** Other programs end the bridge's server and start their own. */
async function onEnd(error: unknown): Promise<void> {
  printError(error)
  isFollowing = false
  present.clear()
  clearDevices()
  await wait(RESTART, undefined, { ref: false })
  await followDevices()
}

/** Asks again for all devices. What they tell changes the list later. */
export async function searchDevices(): Promise<void> {
  if (!isFollowing) {
    return
  }
  try {
    for (const { id, type } of await getAdbClient().listDevices()) {
      if (isUsable(type)) {
        void identify(id)
      } else if (type === 'unauthorized') {
        nameDevice(id, { name: id, type })
      } else if (type === 'offline') {
        forget(id)
      }
    }
  } catch (error) {
    printError(error)
  }
}

export function forget(id: string): void {
  present.delete(id)
  removeDevice(id)
}

const isUsable = (type: Device['type']) => type === 'device' || type === 'emulator'

async function identify(id: string): Promise<void> {
  present.add(id)
  const tell = async (read: () => Promise<() => void>) => {
    try {
      const change = await read()
      if (present.has(id)) {
        change()
      }
    } catch (error) {
      console.error(`device ${id} doesn't answer. ${getError(error)}`)
    }
  }
  await Promise.all([tell(() => readName(id)), tell(() => readProperties(id))])
}

async function readName(id: string): Promise<() => void> {
  const name = (await shell(id, ['settings', 'get', 'secure', 'bluetooth_name'])).trim()
  // Without a name the device would not be listed.
  return () => nameDevice(id, { name: name === 'null' || name === '' ? id : name })
}

async function readProperties(id: string): Promise<() => void> {
  const properties = await getAdbClient().getDevice(id).getProperties()
  const { 'ro.build.characteristics': kind = '', 'ro.product.model': model = '' } = properties
  const isWatch = kind.includes('watch') || model.includes('VQ-K')
  return () =>
    describeDevice(id, {
      type: isWatch ? 'watch' : 'mobile',
      version: properties['ro.build.version.sdk'],
      mrVersion: properties['ro.cw_build.platform_mr'],
      ...(isWatch && kind.includes('emulator') && { name: id }),
    })
}
