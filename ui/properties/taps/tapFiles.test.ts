/*
 * Runs the import of tap files against a test app that answers the requests to the main process
 * with stubs. One test changes the selection, and later the list, while a chosen picture is still
 * being copied; the other drops more files than fit, one of them of the wrong kind. The files
 * arrive after the call that asks for them, so the tests wait with app.until before they look at
 * the element.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import * as channel from '../../../share/constant/ipcMessages'
import { startTestApp, type TestApp } from '../../flow/testApp'
import { MultimediaElement } from '../../model/templates/elementTemplates'
import { make } from '../../model/testScene'
import { dispatchUndoable } from '../../store/dispatchUndoable'
import { undo } from '../../store/history'
import { getDialogInfo } from '../../store/select/editor'
import { getFaceElement, openTestFace } from '../../store/testStore'
import { changeCurrentElementsDone } from '../../store/watchface/selection'
import { actionTypeEdit, setAction } from '../edits/taps'
import { dispatchAll } from '../rows/useEdit'
import { chooseTapFile, dropTapFiles, getRoom } from './tapFiles'

/**
 * Takes the place of window, so that the answer to 'desktop:path' can look up a dropped file by
 * its key in desktopFiles.
 */
const page: { desktopFiles?: Map<number, File> } = {}
let app: TestApp
beforeEach(() => {
  vi.stubGlobal('window', page)
  // In these answers .png makes an image and .gif a multimedia file, so b.txt fails the check for
  // either kind.
  app = startTestApp({
    [channel.IPC_MESSAGE_OPEN_GENERAL_DIALOG]: () => ['/photos/new.png'],
    [channel.IPC_MESSAGE_COPY_FILE]: async (_from, name) => `file:///${name}`,
    [channel.IPC_MESSAGE_COPY_MULTIMEDIA_FILES]: async files =>
      Object.fromEntries(Object.entries(files).map(([key, { name }]) => [key, `file:///${name}`])),
    [channel.IPC_MESSAGE_LOAD_MULTIMEDIA_FILE]: async () => ({ width: 9, height: 9 }),
    'util:are-files-of-kind': (kind, files) => files.map(file => file.endsWith(kind === 'image' ? '.png' : '.gif')),
    'desktop:path': async key => `/photos/${page.desktopFiles?.get(key)?.name}`,
  })
})
afterEach(() => {
  app.stop()
  vi.unstubAllGlobals()
})

const getFiles = (id: string) => {
  // An action without a list of files, or no action, gives an empty array, which is what the first
  // test expects of b.
  const { value } = getFaceElement(app.store, id).categories.action?.properties.action.value ?? {}
  return Array.isArray(value) ? value.map(({ path }) => path.replace('file:///', '')) : []
}
const getWarning = () => getDialogInfo('WarningDialog')(app.store.getState())?.options?.msg

test('a picture reaches the layer that it was chosen for, whatever is selected by then', async () => {
  openTestFace([make('a'), make('b')], ['a', 'b'], app.store)
  dispatchAll(app.store, state => actionTypeEdit.change('changeImage', state))
  // Both elements have the action by now, but from here only a is selected, so the three pictures
  // go to a alone.
  app.store.dispatch(changeCurrentElementsDone({ elements: ['a'] }))
  const value = ['1', '2', '3'].map(path => ({ path }))
  dispatchUndoable(app.store.dispatch, setAction({ type: 'changeImage', display: '', value }))
  chooseTapFile(app.store, 'a', 'image', 1)
  app.store.dispatch(changeCurrentElementsDone({ elements: ['b'] }))
  await app.until(() => getFiles('a')[1] !== '2')
  expect([getFiles('a'), getFiles('b')]).toEqual([['1', expect.stringContaining('new'), '3'], []])
  // The arrival of the picture is one undo step, so a single undo brings '2' back.
  app.store.dispatch(undo())
  expect(getFiles('a')).toEqual(['1', '2', '3'])

  // The list has got shorter before the copy is there.
  app.store.dispatch(changeCurrentElementsDone({ elements: ['a'] }))
  chooseTapFile(app.store, 'a', 'image', 1)
  // Dropping the first entry moves '2' from index 1 to 0 while the request still says 1. The new
  // picture has to replace '2' all the same, and '3', now at index 1, has to stay.
  dispatchUndoable(app.store.dispatch, setAction({ type: 'changeImage', display: '', value: value.slice(1) }))
  await app.until(() => getFiles('a')[0] !== '2')
  expect(getFiles('a')).toEqual([expect.stringContaining('new'), '3'])
})

test('of dropped files come the first ones that fit, and the designer hears of the others', async () => {
  openTestFace([make('a', MultimediaElement)], ['a'], app.store)
  const value = Array.from({ length: 7 }, (_, index) => ({ path: `${index}` }))
  dispatchAll(app.store, () => [setAction({ type: 'changeMultimedia', display: '', value })])
  // Seven files and the own picture leave 2 of 10 places, so of the three valid files a and c get
  // in and d does not.
  const room = getRoom(value.length)
  const drop = (...names: string[]) => {
    const files = names.map(name => new File([], name))
    return dropTapFiles(app.store, 'a', 'multimedia', room, files)
  }
  await drop('a.gif', 'b.txt', 'c.gif', 'd.gif')
  // The drop is over once the requests are dispatched, which is before the files are in the list.
  await app.until(() => getFiles('a').length > 7)
  expect(getFiles('a').slice(7)).toEqual([expect.stringContaining('_a_'), expect.stringContaining('_c_')])
  // Both warnings share one dialog: three valid files are more than the room of 2, and b.txt
  // leaves fewer valid files than were dropped.
  expect(getWarning()).toBe('Unable to add more than 10 images.\n\nUnable to add invalid format.')
})
