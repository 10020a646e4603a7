import { setTimeout as wait } from 'node:timers/promises'
import type { DeviceIPInfo } from '../../share/types/device'
import { printError } from '../../share/util/errors'
import { Commands } from '../build/commands'
import { logWhile } from '../utils/logWhile'
import { spawnProcess } from '../utils/spawnProcess'
import { getAdbClient } from './adb'
import { searchDevices } from './deviceTracking'

/** The port of devices that need no pairing. */
const DEFAULT_PORT = 5555
/** The end, on this machine, of the way through a phone. */
const HUB_PORT = 4444
/** Attempts to connect a device until it is in the list. */
const ATTEMPTS = 20
/** Milliseconds between two of them. */
const PAUSE = 50

/** Connects a device in the same network, and tells whether it did. The device then comes by the tracking. */
export async function connectByWifi(info: DeviceIPInfo): Promise<boolean> {
  const { pairingCode: _secret, ...shown } = info
  console.log('connect to a device', shown)
  try {
    await logWhile(`connecting to ${info.ip}`, pairAndConnect(info))
    console.log(`connected to ${info.ip}`)
    return true
  } catch (error) {
    printError(error)
    return false
  }
}

async function pairAndConnect({ ip, connectionPort, pairingPort, pairingCode }: DeviceIPInfo): Promise<void> {
  if (pairingPort && pairingCode && connectionPort) {
    await pair(`${ip}:${pairingPort}`, pairingCode)
    await connect(ip, connectionPort)
    return
  }
  try {
    // A device that has been paired before needs no code any more.
    await connect(ip, connectionPort || DEFAULT_PORT)
  } catch (error) {
    if (!connectionPort || connectionPort === DEFAULT_PORT) {
      throw error
    }
    await connect(ip, DEFAULT_PORT)
  }
}

async function pair(address: string, code: string): Promise<void> {
  const { stdout, stderr } = await spawnProcess(Commands.adbPath, ['pair', address, code])
  // Some versions of the tool end with 0 also after a failure.
  if (/Failed|Invalid/.test(stdout + stderr)) {
    throw new Error(`${address} can't be paired`)
  }
}

/** Reaches a watch that is debugged over Bluetooth, through the phone that it belongs to. */
export async function executePortForward(phoneId: string): Promise<void> {
  if (!phoneId) {
    throw new Error('Device is not connected')
  }
  await getAdbClient().getDevice(phoneId).forward(`tcp:${HUB_PORT}`, 'localabstract:/adb-hub')
  await connect('127.0.0.1', HUB_PORT)
}

async function connect(ip: string, port: number): Promise<void> {
  const client = getAdbClient()
  const getState = async () => (await client.listDevices()).find(({ id }) => id === `${ip}:${port}`)?.type
  // The bridge calls a device connected that it has lost, and for a moment also one that it has let go of.
  for (let attempt = 0; attempt < ATTEMPTS; attempt++) {
    if ((await getState()) === 'offline') {
      await client.disconnect(ip, port).catch(() => {}) // it may be gone by now
    }
    try {
      await client.connect(ip, port)
    } catch (error) {
      if ((await getState()) !== 'unauthorized') {
        throw error
      }
      // The device is there, and asks its wearer first. The list says so.
      return searchDevices()
    }
    const state = await getState()
    if (state && state !== 'offline') {
      return
    }
    await wait(PAUSE)
  }
  throw new Error(`${ip}:${port} doesn't stay connected`)
}
