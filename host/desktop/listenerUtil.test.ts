import { expect, test, vi } from 'vitest'
import * as channel from '../../share/constant/ipcMessages'
import { type Answers, answerRequests } from './listenerUtil'
import { AppServer } from './server'

test('every request of an area needs its answer, and is registered by the way it travels', () => {
  const server = new AppServer('test.localhost')
  const onSync = vi.spyOn(server, 'onSync')
  const onAsync = vi.spyOn(server, 'onAsync')
  const answers: Answers<'close'> = {
    sync: { [channel.IPC_MESSAGE_CONFIRM_APP_CLOSE]: () => true, [channel.IPC_MESSAGE_CLOSE_EVENT]: () => {} },
    async: { [channel.IPC_MESSAGE_ACK_REQUEST_APP_CLOSE]: () => true },
  }
  answerRequests<'close'>(server, answers)
  expect(onSync.mock.calls.map(([name]) => name)).toEqual(['CONFIRM_APP_CLOSE', 'CLOSE_EVENT'])
  expect(onAsync.mock.calls.map(([name]) => name)).toEqual(['ACK_REQUEST_APP_CLOSE'])

  // @ts-expect-error: one answer is missing
  const incomplete: Answers<'close'>['sync'] = { [channel.IPC_MESSAGE_CLOSE_EVENT]: () => {} }
  // @ts-expect-error: a wrong answer
  const wrong: Answers<'close'>['async'] = { [channel.IPC_MESSAGE_ACK_REQUEST_APP_CLOSE]: () => 'yes' }
  // @ts-expect-error: a request that is answered at once can't wait
  const late: Answers<'util'>['sync'][typeof channel.IPC_MESSAGE_GET_PATH_SEPARATER] = async () => '/'
  expect([incomplete, wrong, late]).toHaveLength(3)
})
