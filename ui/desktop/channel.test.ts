import { afterEach, expect, test, vi } from 'vitest'
import { decode, encode } from '../../share/util/codec'

class Socket {
  static readonly OPEN = 1
  static last: Socket
  readyState = 0
  readonly sent: unknown[] = []
  onopen = () => {}
  onclose = () => {}
  onmessage = (_message: { data: string }) => {}
  constructor() {
    Socket.last = this
  }
  send(text: string) {
    this.sent.push(decode(text))
  }
  change(readyState: number) {
    this.readyState = readyState
    return this
  }
}

afterEach(() => {
  vi.restoreAllMocks()
  vi.unstubAllGlobals()
  vi.resetModules()
})

async function openPage() {
  vi.stubGlobal('WebSocket', Socket)
  vi.stubGlobal('location', { origin: 'http://app.localhost', hostname: 'app.localhost', port: '' })
  const { invoke, on, receive } = await import('./channel')
  return { invoke, on, receive, socket: Socket.last }
}

test('a request waits for the connection, and none for ever once that is lost', async () => {
  const { invoke, socket } = await openPage()
  const [early, late] = [invoke('early', 1), invoke('late')]
  expect(socket.sent).toEqual([])
  socket.change(1).onopen()
  expect(socket.sent).toMatchObject([{ channel: 'early', args: [1] }, { channel: 'late' }])
  socket.onmessage({ data: encode({ id: 1, value: 'done' }) })
  expect(await early).toBe('done')
  socket.change(3).onclose()
  await expect(late).rejects.toThrow('no longer answers')
  await expect(invoke('later')).rejects.toThrow('no longer answers')
})

test('what the host sends at the start while no view listens waits for the next one, also after a slow start', async () => {
  vi.spyOn(performance, 'now').mockReturnValue(40_000)
  const { on, receive } = await openPage()
  const [gone, next] = [vi.fn(), vi.fn()]
  on('file', gone)()
  receive('file', ['a.project'])
  on('file', next)
  await vi.waitFor(() => expect(next).toHaveBeenCalledExactlyOnceWith('a.project'))
  expect(gone).not.toHaveBeenCalled()
})
