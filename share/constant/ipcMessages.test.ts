import { expect, test } from 'vitest'
import * as messages from './ipcMessages'

test('plug-ins find the messages that they know, under their names but for six', () => {
  const entries = Object.entries(messages)
  expect(entries, 'this list is complete: a new message has its name in its type alone').toHaveLength(134)
  expect(new Set(Object.values(messages)).size).toBe(134)
  expect(Object.fromEntries(entries.filter(([key, value]) => key !== `IPC_MESSAGE_${value}`))).toEqual({
    IPC_MESSAGE_GET_NEW_SAVE_LOCATION: 'NEW_SAVE_LOCATION',
    IPC_MESSAGE_RUN_PREVIEW_WINDOW_SHOW_EVENT: 'RUN_PREVIEW_WIN_SHOW_EVENT',
    IPC_MESSAGE_RUN_PREVIEW_WINDOW_CLOSED_EVENT: 'RUN_PREVIEW_WIN_CLOSED_EVENT',
    IPC_MESSAGE_GET_COMMAND_PATH: 'IPC_MESSAGE_GET_COMMAND_PATH',
    IPC_MESSAGE_UPDATE_DEVICE_LIST: 'IPC_MESSAGE_UPDATE_DEVICE_LIST',
    IPC_MESSAGE_ADB_INSTALL: 'ADB_INSTALL ',
  })
})
