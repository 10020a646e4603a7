// A watch or phone where there is none. It speaks the protocol of Android's adbd on a local port, so `adb connect`,
// bundletool and the application take it for a device: it tells what it is, takes files and packages, and writes down
// what it was told. `startOwnBridge` gives a test the bridge for it, so that it never meets the developer's devices.
import { once } from 'node:events'
import { connect, createServer, type Socket } from 'node:net'
import { Duplex, type Readable } from 'node:stream'
import { pipeline } from 'node:stream/promises'
import { findFreePort } from './freePort'

type Options = {
  /** The name that the device has for Bluetooth. */
  name?: string
  /** What `getprop` tells, over the properties of a watch with Android 13. */
  properties?: Record<string, string>
  /** Any free port of this machine, unless given. The bridge looks for emulators at 5555 of 127.0.0.1 by itself. */
  port?: number
  host?: string
  /** Answers a command, or leaves that to the device. A test refuses a package here, or pulls the cable. */
  answer?: (command: string) => string | undefined | Promise<string | undefined>
  /** The device asks its wearer first: the test then has to `allow` the connection. */
  asksFirst?: boolean
  /** The port of a watch that is reached through this phone. */
  watchPort?: number
}

export type StandInDevice = {
  /** How the bridge calls the device once it is connected. */
  id: string
  port: number
  /** Every command that the device was told, without quotes. */
  told: string[]
  /** What was pushed or installed, by its path or by the package's file name. */
  files: Map<string, Buffer>
  allow(): void
  /** Cuts all connections. `plugIn` makes the device reachable again at the same port. */
  unplug(): Promise<void>
  plugIn(): Promise<void>
}

const WATCH = {
  'ro.build.characteristics': 'nosdcard,watch',
  'ro.build.version.sdk': '33',
  'ro.cw_build.platform_mr': '4',
  'ro.product.cpu.abilist': 'armeabi-v7a,armeabi',
  'ro.product.model': 'Stand-in',
  'ro.sf.lcd_density': '320',
}

export async function startStandInDevice(options: Options = {}): Promise<StandInDevice> {
  const { host = '127.0.0.1', port = await findFreePort() } = options
  const sockets = new Set<Socket>()
  let isAllowed = !options.asksFirst
  const server = createServer(socket => {
    sockets.add(socket)
    socket.on('close', () => sockets.delete(socket))
    talk(socket, device, options, () => isAllowed).catch(() => socket.destroy())
  })
  const listen = async () => {
    server.listen(port, host)
    await once(server, 'listening')
  }
  await listen()
  const device: StandInDevice = {
    id: `${host}:${port}`,
    port,
    told: [],
    files: new Map(),
    allow() {
      isAllowed = true
      for (const socket of sockets) {
        greet(socket)
      }
    },
    async unplug() {
      const closed = once(server, 'close')
      server.close()
      for (const socket of sockets) {
        socket.destroy()
      }
      await closed
    },
    plugIn: listen,
  }
  return device
}

/** A message is a header of six numbers, and data. Both sides number their ends of a stream. */
function send(socket: Socket, name: string, from: number, to: number, data: Buffer = Buffer.alloc(0)): void {
  const command = Buffer.from(name).readUInt32LE()
  const sum = data.reduce((total, byte) => total + byte, 0)
  socket.write(Buffer.concat([toBytes([command, from, to, data.length, sum, ~command]), data]))
}

const toBytes = (numbers: number[]) => Buffer.from(new Uint32Array(numbers).buffer)

const greet = (socket: Socket) => send(socket, 'CNXN', 0x01000001, 256 * 1024, Buffer.from('device::features=cmd'))

async function talk(socket: Socket, device: StandInDevice, options: Options, isAllowed: () => boolean): Promise<void> {
  const read = createReader(socket)
  const streams = new Map<number, Stream>()
  for (let count = 1; ; ) {
    const header = await read(24)
    const name = header.toString('latin1', 0, 4)
    const [from, to, length] = [4, 8, 12].map(at => header.readUInt32LE(at)) as [number, number, number]
    const data = await read(length)
    if (name === 'CNXN' || name === 'AUTH') {
      if (isAllowed()) {
        greet(socket)
      } else if (from !== 3) {
        send(socket, 'AUTH', 1, 0, Buffer.alloc(20, 1))
      }
    } else if (name === 'OPEN') {
      const stream = openStream(socket, count, from)
      streams.set(count++, stream)
      const service = data.toString().replace(/\0$/, '')
      serve(service, stream.duplex, device, options).catch(() => stream.duplex.destroy())
    } else if (name === 'WRTE') {
      streams.get(to)?.duplex.push(data)
      send(socket, 'OKAY', to, from)
    } else if (name === 'OKAY') {
      streams.get(to)?.onTaken()
    } else if (name === 'CLSE') {
      streams.get(to)?.duplex.push(null)
      streams.delete(to)
    }
  }
}

type Stream = { duplex: Duplex; onTaken(): void }

function openStream(socket: Socket, own: number, other: number): Stream {
  let onTaken = () => {}
  const duplex = new Duplex({
    read() {},
    write(data, _encoding, done) {
      onTaken = done
      send(socket, 'WRTE', own, other, data)
    },
    final(done) {
      send(socket, 'CLSE', own, other)
      done()
    },
  })
  duplex.on('error', () => {})
  send(socket, 'OKAY', own, other)
  return { duplex, onTaken: () => onTaken() }
}

async function serve(service: string, stream: Duplex, device: StandInDevice, options: Options): Promise<void> {
  const [kind = '', ...words] = service.split(':')
  if (service === 'localabstract:/adb-hub' && options.watchPort) {
    const watch = connect(options.watchPort, '127.0.0.1')
    await Promise.all([pipeline(stream, watch), pipeline(watch, stream)])
  } else if (kind === 'sync') {
    await exchangeFiles(stream, device.files)
  } else if (kind === 'shell' || kind === 'exec') {
    const command = words.join(':').replaceAll("'", '')
    device.told.push(command)
    const answer = await options.answer?.(command)
    const [, size, , name = 'base.apk'] = / -S (\d+)( \d+ (\S+))?/.exec(command) ?? []
    if (size && !command.includes('install-create')) {
      device.files.set(name, await createReader(stream)(Number(size)))
    }
    const output = answer ?? run(command, options)
    stream.end(output || undefined) // an empty message, which no device sends, would never be taken
  } else {
    stream.end()
  }
}

function run(command: string, { name = 'Stand-in', properties }: Options): string {
  if (command === 'getprop') {
    return Object.entries({ ...WATCH, ...properties })
      .map(([key, value]) => `[${key}]: [${value}]\n`)
      .join('')
  }
  if (command === 'settings get secure bluetooth_name') {
    return `${name}\n`
  }
  if (command.includes('install-create')) {
    return 'Success: created install session [1]\n'
  }
  if (command.includes('set-watchface')) {
    return 'Broadcast completed: result=1, data="Favorite Id=[1]"\n'
  }
  return /^(cmd package|pm) \w*install/.test(command) ? 'Success\n' : ''
}

const PACKET = 64 * 1024

/** Files come and go in packets: a word, a length or time, and data. */
async function exchangeFiles(stream: Duplex, files: Map<string, Buffer>): Promise<void> {
  const read = createReader(stream)
  const readPacket = async () => {
    const head = await read(8)
    return { word: head.toString('latin1', 0, 4), size: head.readUInt32LE(4) }
  }
  const answer = (word: string, data: string | Buffer = '') =>
    stream.write(Buffer.concat([Buffer.from(word), toBytes([data.length]), Buffer.from(data)]))
  for (;;) {
    const { word, size } = await readPacket()
    if (word === 'QUIT') {
      return void stream.end()
    }
    const path = (await read(size)).toString()
    if (word === 'SEND') {
      const parts: Buffer[] = []
      for (let packet = await readPacket(); packet.word === 'DATA'; packet = await readPacket()) {
        parts.push(await read(packet.size))
      }
      files.set(path.replace(/,\d+$/, ''), Buffer.concat(parts))
      answer('OKAY')
    } else if (word === 'STAT') {
      const size = files.get(path)?.length
      stream.write(Buffer.concat([Buffer.from(word), toBytes([size === undefined ? 0 : 0o100644, size ?? 0, 0])]))
    } else if (files.has(path)) {
      const file = files.get(path) ?? Buffer.alloc(0)
      for (let at = 0; at < file.length; at += PACKET) {
        answer('DATA', file.subarray(at, at + PACKET))
      }
      answer('DONE')
    } else {
      answer('FAIL', 'No such file or directory')
    }
  }
}

function createReader(stream: Readable): (size: number) => Promise<Buffer> {
  const chunks = stream.iterator()
  let parts: Buffer[] = []
  let total = 0
  return async size => {
    while (total < size) {
      const { value, done } = await chunks.next()
      if (done) {
        throw new Error('The other side has hung up')
      }
      parts.push(value)
      total += value.length
    }
    const all = Buffer.concat(parts)
    parts = [all.subarray(size)]
    total -= size
    return all.subarray(0, size)
  }
}
