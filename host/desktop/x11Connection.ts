import type { XClient } from 'x11'

const PROPERTY_CHANGE = 0x400000

/** A connection to the X server: atoms, properties and messages in a form that the other modules share. */
export class X11Connection {
  private readonly atoms = new Map<string, number>()

  private constructor(
    readonly client: XClient,
    readonly root: number,
  ) {}

  /** Nothing where no X server answers, and where a trial or a test does without it, as other systems have to. */
  static async open(names: readonly string[]): Promise<X11Connection | undefined> {
    if (process.platform !== 'linux' || !process.env.DISPLAY || process.env.NO_X11_CLIENT) {
      return undefined
    }
    const { default: x11 } = await import('x11')
    const display = await new Promise<{ client: XClient; root: number } | undefined>(resolve => {
      x11
        .createClient((error, found) => {
          resolve(error ? undefined : { client: found.client, root: found.screen[0]?.root ?? 0 })
        })
        .on('error', () => resolve(undefined))
    })
    if (!display) {
      return undefined
    }
    const connection = new X11Connection(display.client, display.root)
    // A window may be gone before our request for it arrives; that is no failure of ours.
    display.client.on('error', () => {})
    await Promise.all(names.map(name => connection.findAtom(name)))
    return connection
  }

  /** An atom that has been found before. */
  atom(name: string): number {
    const atom = this.atoms.get(name)
    if (atom === undefined) {
      throw new Error(`The atom ${name} was not asked for`)
    }
    return atom
  }

  async findAtom(name: string): Promise<number> {
    const atom = this.atoms.get(name) ?? (await ask<number>(reply => this.client.InternAtom(false, name, reply)))
    this.atoms.set(name, atom)
    return atom
  }

  async getAtomName(atom: number): Promise<string> {
    for (const [name, value] of this.atoms) {
      if (value === atom) {
        return name
      }
    }
    const name = await ask<string>(reply => this.client.GetAtomName(atom, reply)).catch(() => '')
    if (name) {
      this.atoms.set(name, atom)
    }
    return name
  }

  async readProperty(id: number, atom: number): Promise<{ type: number; data: Buffer }> {
    const parts: Buffer[] = []
    for (let offset = 0; ; ) {
      const part = await ask<{ type: number; bytesAfter: number; data: Buffer }>(reply =>
        this.client.GetProperty(0, id, atom, 0, offset, 0x40000, reply),
      )
      parts.push(Buffer.from(part.data))
      if (!part.bytesAfter) {
        return { type: part.type, data: Buffer.concat(parts) }
      }
      offset += part.data.length / 4
    }
  }

  /** @param values 32 bits each */
  writeProperty(id: number, name: string, type: string | number, values: readonly number[]): void {
    const kind = typeof type === 'string' ? this.atom(type) : type
    this.client.ChangeProperty(0, id, this.atom(name), kind, 32, pack(values))
  }

  /** Asks the window manager for something. */
  sendToManager(id: number, type: string, values: readonly number[]): void {
    const event = Buffer.concat([Buffer.from([33, 32, 0, 0]), pack([id, this.atom(type), ...values])])
    this.client.SendEvent(this.root, 0, 0x180000, event)
  }

  /** A window that is never shown and tells of changes to its properties. */
  createHiddenWindow(): number {
    const id = this.client.AllocID()
    this.client.CreateWindow(id, this.root, 0, 0, 1, 1, 0, 0, 0, 0, { eventMask: PROPERTY_CHANGE })
    return id
  }

  close(): void {
    this.client.terminate()
  }
}

export function ask<Value>(request: (reply: (error: Error | null, value: Value) => void) => void): Promise<Value> {
  return new Promise((resolve, reject) => request((error, value) => (error ? reject(error) : resolve(value))))
}

export function pack(values: readonly number[]): Buffer {
  const data = Buffer.alloc(4 * values.length)
  values.forEach((value, index) => {
    data.writeUInt32LE(value >>> 0, 4 * index)
  })
  return data
}
