/*
 * Runs commands, menus and file drops against the store of a test app and checks the layers,
 * dialogs and channel calls that follow. `beforeEach` starts an app whose channels are answered by
 * the stubs below, creates a project and opens a face with layers a and b, of which a is selected.
 * The tests then change the selection or the stubs' answers, start a command with `runLine` or
 * call a handler, and read the result from the store. `formats`, `isWritable` and the stubs are
 * shared by the tests, so they are set back before each one.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import * as channel from '../../share/constant/ipcMessages'
import { getLineName, isLineEnabled, isMenuLine, type MenuEntry, runLine } from '../controls/menu/menuLine'
import { startTestApp, type TestApp } from '../flow/testApp'
import { AnalogClockElement, ColonElement, ImageElement, MultimediaElement } from '../model/templates/elementTemplates'
import { make, makeGroup } from '../model/testScene'
import { copySelected } from '../store/clipboard'
import { setLayerSearchText } from '../store/editor/editor'
import { beginEditing } from '../store/finishEditing'
import { undo } from '../store/history'
import { newProject } from '../store/projects'
import type { AppStore } from '../store/rootReducer'
import { getDialogInfo } from '../store/select/editor'
import { getSelectedElements } from '../store/select/selection'
import { setProfile } from '../store/setting'
import { GroupShortcut } from '../store/shortcutRecords'
import { getShortcutTaker, type ShortcutRecord } from '../store/shortcuts'
import { describeTree, getFaceScene, openTestFace } from '../store/testStore'
import { addComplicationSlotGroup } from '../store/watchface/newLayers'
import { changeCurrentElementsDone } from '../store/watchface/selection'
import { getAddMenu } from './addCommands'
import { getCanvasMenu } from './canvasMenu'
import { dropFiles } from './droppedFiles'
import { cutCommand, deleteCommand, pasteCommand, swapMediaCommand } from './editCommands'
import { dropStyles } from './elementStyles'
import { keyCommands } from './keyCommands'
import { groupingCommands } from './layerCommands'
import { getLayerMenu } from './layerMenu'
import { mainMenu } from './menus'
import { getFileMenu, makeEllipsis, quit, quitCommand } from './projectCommands'
import { renameLayer } from './renameLayer'
import { getProjectMenu } from './runCommands'

/** Media types of what another program has copied. */
let formats: string[] = []
// Vitest lifts this call above the imports. That works because the functions read `formats` when
// they are called, not when the mock is made.
vi.mock('../desktop/clipboard', () => ({
  getClipboardFormats: () => formats,
  clearClipboard: () => {
    formats = []
  },
}))

/**
 * The stubs live outside `beforeEach` so that tests can inspect them. `clearAllMocks` forgets
 * their calls but keeps answers set by an earlier test, so a test that depends on an answer sets
 * it itself.
 */
const confirmClose = vi.fn()
const getClipboardImages = vi.fn(async (): Promise<string[]> => [])
const copyFile = vi.fn(async () => '')
const copyAnimations = vi.fn(async () => ({}))
/** A copy that is still at work when a test ends. */
const copyFiles = vi.fn(() => new Promise<Record<string, string>>(() => {}))
/**
 * Gets the key under which a dropped file lies in `window.desktopFiles`, and answers with its
 * path.
 */
const getDroppedPath = vi.fn(async (_key: number): Promise<string | undefined> => undefined)
let isWritable = true
let app: TestApp
beforeEach(async () => {
  vi.clearAllMocks()
  formats = []
  isWritable = true
  // The handlers close over the variables above, so a test can change `isWritable` while the app
  // is running.
  app = startTestApp({
    [channel.IPC_MESSAGE_CHECK_WRITABLE_FILE]: () => isWritable,
    [channel.IPC_MESSAGE_SAVE_PROJECT_TO_TEMP_AS_JSON]: async () => true,
    [channel.IPC_MESSAGE_CONFIRM_APP_CLOSE]: confirmClose,
    [channel.IPC_MESSAGE_GET_CLIPBOARD_IMAGE]: getClipboardImages,
    // One file of the wrong kind and one picture, so that a single choice shows both the refusal
    // and the import.
    [channel.IPC_MESSAGE_OPEN_GENERAL_DIALOG]: () => ['/photos/a.txt', '/photos/b.png'],
    'util:are-files-of-kind': (kind, files) =>
      files.map(file => file.endsWith(kind === 'image' ? '.png' : '.gif') && !file.includes('gone')),
    'desktop:path': getDroppedPath,
    [channel.IPC_MESSAGE_COPY_MULTIMEDIA_FILES]: copyAnimations,
    [channel.IPC_MESSAGE_COPY_FILE]: copyFile,
    [channel.IPC_MESSAGE_COPY_FILES]: copyFiles,
  })
  await app.create({ projectName: 'Face', workspacePath: '/faces' })
  openTestFace([make('a'), make('b')], ['a'], app.store)
})
// Some tests replace `window` or `location`, which would otherwise leak into the next test.
afterEach(() => {
  app.stop()
  vi.unstubAllGlobals()
})

const getLayers = () => describeTree(getFaceScene(app.store))
const getNames = (entries: readonly MenuEntry[]) =>
  entries.map(entry => {
    // The divider is a plain string, and `in` throws on a string, so it has to be recognised
    // before the search for a title.
    if (entry === 'divider' || 'title' in entry) {
      return entry === 'divider' ? '-' : entry.title
    }
    return isMenuLine(entry) ? getLineName(entry) : entry.name
  })

// The last column lists the disabled commands in alphabetical order. With a alone, Mask is off and
// Style Copy is on; with a and b it is the other way round.
test.each([
  ['watch', '', 'Backspace Copy Cut Delete Duplicate Group Mask Paste Redo Style Copy Style Paste Undo Ungroup Unmask'],
  ['watch', 'a', 'Mask Paste Redo Style Paste Undo Ungroup Unmask'],
  ['mobile', 'a b', 'Paste Publish Redo Style Copy Style Paste Undo Ungroup Unmask'],
] as const)('keys that do nothing for a %s with "%s" selected: %s', (profile, selected, off) => {
  app.store.dispatch(setProfile(profile))
  // Splitting an empty text gives one empty id. The filter removes it, so that nothing is
  // selected.
  app.store.dispatch(changeCurrentElementsDone({ elements: selected.split(' ').filter(Boolean) }))
  const state = app.store.getState()
  const names = getNames(keyCommands.filter(command => !isLineEnabled(command, state)))
  expect(names.sort().join(' ')).toBe(off)
})

test('a group can be ungrouped, and a mask unmasked', () => {
  const children = [make('clip'), make('p')]
  // `clipper` holds the id of the child that gives the mask its shape, here the first one.
  const mask = makeGroup('mask', [0, 0, 9, 9], children, { type: 'mask', clipper: 'clip' })
  openTestFace([makeGroup('group', [0, 0, 9, 9], [make('x')]), mask], [], app.store)
  const getOffered = (id: string) => {
    app.store.dispatch(changeCurrentElementsDone({ elements: [id] }))
    return getNames(groupingCommands.filter(command => isLineEnabled(command, app.store.getState())))
  }
  // A group or a mask can itself be grouped again, while Ungroup and Unmask exclude each other.
  expect([getOffered('group'), getOffered('mask')]).toEqual([
    ['Group', 'Ungroup'],
    ['Group', 'Unmask'],
  ])
})

test('every key that a menu shows does its work', () => {
  const state = app.store.getState()
  // Walks down into submenus, which are either a list or a function of the state. Lines without a
  // key add nothing.
  const listKeys = (entries: readonly MenuEntry[]): ShortcutRecord[] =>
    entries.flatMap(entry => {
      if (typeof entry === 'object' && 'subMenuInfos' in entry) {
        const { subMenuInfos } = entry
        return listKeys(typeof subMenuInfos === 'function' ? subMenuInfos(state) : subMenuInfos)
      }
      return isMenuLine(entry) ? (entry.shortcut ?? []) : []
    })
  const taker = { takerId: 'editor', shortcuts: keyCommands.flatMap(({ shortcut }) => shortcut ?? []) }
  const shown = [mainMenu, getAddMenu(state), getLayerMenu(state), getCanvasMenu(state)].flatMap(listKeys)
  // Without this check, an empty list of keys would pass the comparison below.
  expect(shown).toContain(GroupShortcut)
  // Looks each shown key up as the editor would. A key that no command answers, or that another
  // record answers first, makes the two lists differ.
  const answering = shown.map(key => getShortcutTaker([taker], key).shortcut)
  expect(answering).toEqual(shown)
})

test('a phone has neither complications nor what belongs to the store of watches', () => {
  const getEntries = () => {
    const state = app.store.getState()
    return [getFileMenu, getProjectMenu, getAddMenu].flatMap(getMenu => getNames(getMenu(state)))
  }
  const onWatch = getEntries()
  app.store.dispatch(setProfile('mobile'))
  const onPhone = getEntries()
  // Keeps the order of the file, project and add menus. What the phone might have in addition is
  // not compared.
  expect(onWatch.filter(name => !onPhone.includes(name))).toEqual([
    'Export Encrypted Project',
    'Import qvn resource',
    'Publish',
    'Upload',
    'Complication Slot',
    'Circle',
    'Edge',
    'Line',
    'SmallBox',
    'LargeBox',
  ])
  expect(onPhone.at(-1)).toBe('More')
})

test('a project that cannot be written tells why it cannot be saved or protected', () => {
  const getState = app.store.getState
  // Takes the lines that have a rule, with the rule's answer and the start of the tooltip. "This
  // project is read-only" is exactly 25 characters long.
  const describe = () =>
    getFileMenu(getState())
      .filter(isMenuLine)
      .filter(line => line.isEnabled)
      .map(line => [line.isEnabled?.(getState()), line.tooltipForSemantic?.(getState())?.slice(0, 25)])
  expect(describe()).toEqual([
    [true, undefined],
    [true, 'Protect your project by s'],
  ])
  // Nothing is dispatched here. The rules give another answer because they ask the channel again.
  isWritable = false
  expect(describe()).toEqual([
    [false, 'This project is read-only'],
    [false, 'This project is read-only'],
  ])
})

test('cut is one step, and what another program has copied no longer comes first', () => {
  formats = ['image/png']
  runLine(cutCommand, app.store)
  // The emptied `formats` shows that cutting clears the system clipboard. Otherwise the paste
  // would turn to the foreign picture instead of layer a.
  expect([getLayers(), formats]).toEqual(['b', []])
  runLine(pasteCommand, app.store)
  expect(getLayers()).toBe('b a copy')
  // The first undo takes back the paste, the second the whole cut. If copying and deleting were
  // separate steps, a would still be missing.
  app.store.dispatch(undo())
  app.store.dispatch(undo())
  expect(getLayers()).toBe('a b')
})

// After the search text and the paths on the clipboard come the names offered in the dialog, the
// layers and the number of animation imports. A path with "gone" fails the check of its kind, so
// the copied layer is pasted instead; during a search that does not happen.
test.each([
  ['a picture', '', ['/tmp/clip_1.png', '/photos/gone.png'], ['clip_1.png'], 'a b', 0],
  ['a picture that is gone', '', ['/photos/gone.png'], undefined, 'a b a copy', 0],
  ['a moving picture', '', ['/photos/b.gif'], undefined, 'a b', 1],
  ['a text file', '', [], undefined, 'a b a copy', 0],
  ['a text file, while layers are searched', 'a', [], undefined, 'a b', 0],
])('with %s on the clipboard', async (_, searched, paths, offered, layers, animations) => {
  // Gives the app's own clipboard a layer to fall back on when the foreign files are of no use.
  app.store.dispatch(copySelected())
  app.store.dispatch(setLayerSearchText({ info: searched }))
  formats = ['text/uri-list']
  getClipboardImages.mockResolvedValue(paths)
  // The key is held.
  runLine(pasteCommand, app.store)
  // Comes while the first paste still waits for its answer and has to be ignored: one request and
  // at most one new layer are expected.
  runLine(pasteCommand, app.store)
  // A timer fires after the pending promises have settled, so the paste is finished when the
  // result is read.
  await new Promise(resolve => setTimeout(resolve))
  const files = getDialogInfo('ImportFileDialog')(app.store.getState())?.options?.files
  expect([getLayers(), files?.map(({ name }) => name)]).toEqual([layers, offered])
  expect(getClipboardImages).toHaveBeenCalledOnce()
  expect(copyAnimations).toHaveBeenCalledTimes(animations)
})

// Each row names the stub that is kept waiting and the action that waits for it.
test.each([
  ['a paste', getClipboardImages, (store: AppStore) => runLine(pasteCommand, store)],
  ['a drop on the canvas', getDroppedPath, (store: AppStore) => void dropFiles(store, [new File([], 'a.png')])],
  ['a drop on styles', getDroppedPath, (store: AppStore) => void dropStyles(store, 'a', [new File([], 'a.png')])],
])('%s whose answer comes too late leaves a project alone that is opened again', async (_, ask, start) => {
  // Name and path are the same both times, so they can't tell the two openings apart. The code has
  // to compare the opening itself.
  const open = () => app.store.dispatch(newProject({ projectName: 'Face', workspacePath: '/faces' }))
  vi.stubGlobal('window', {})
  formats = ['image/png']
  // Replaced by the promise's `resolve` as soon as the promise is made, which lets the test choose
  // the moment of the answer.
  let answer = (_paths: unknown) => {}
  ask.mockReturnValue(
    new Promise<never>(resolve => {
      answer = resolve as typeof answer
    }),
  )
  open()
  openTestFace([make('a')], ['a'], app.store)
  // The action has to start between the two openings, and the answer has to come after the second.
  start(app.store)
  open()
  // The path of a dropped file is asked for singly, the clipboard's pictures as a list.
  answer(ask === getDroppedPath ? '/photos/a.png' : ['/photos/a.png'])
  await new Promise(resolve => setTimeout(resolve))
  expect(getDialogInfo('ImportFileDialog')(app.store.getState())).toBeUndefined()
  // Importing styles would open no dialog but would show up here.
  expect(copyFiles).not.toHaveBeenCalled()
})

test('quitting asks about unsaved work in the editor, and nothing in the launcher', async () => {
  runLine(quitCommand, app.store)
  expect(confirmClose).toHaveBeenCalledOnce()
  // The hash decides whether the editor or the launcher is on screen. Up to here there was none,
  // so the window could close at once.
  vi.stubGlobal('location', { hash: '#/editor' })
  // The system closes the window without a press, which would end the typing.
  const finish = vi.fn()
  // Registers an edit in progress, whose `finish` must run so that the last typing counts as part
  // of the work.
  beginEditing({ finish })
  quit(app.store, 'closeAll')
  expect(finish).toHaveBeenCalledOnce()
  await vi.waitFor(() => expect(getDialogInfo('SaveProjectDialog')(app.store.getState())?.visibility).toBe(true))
  // Still the one call from the launcher: the editor's window waits for the answer in the dialog.
  expect(confirmClose).toHaveBeenCalledOnce()
})

test('a long path keeps its start and its end', () => {
  // 1 + 40 + 1 + 34 + 4 makes 80 characters, the longest path that stays whole. With 81, the first
  // 30 and the last 49 are kept around five dots, and two letters drop out.
  const path = `/${'a'.repeat(40)}/${'b'.repeat(34)}.olz`
  expect([path.length, makeEllipsis(path)]).toEqual([80, path])
  expect(makeEllipsis(`${path}!`)).toBe(`/${'a'.repeat(29)}.....${'a'.repeat(9)}/${'b'.repeat(34)}.olz!`)
})

test('a chosen picture goes to the layer that was selected, and files of another kind are refused', () => {
  openTestFace([make('a'), make('clock', AnalogClockElement, undefined, { child: [] })], ['a'], app.store)
  runLine(swapMediaCommand, app.store)
  expect(copyFile).toHaveBeenCalledWith('/photos/b.png', expect.stringContaining('b'))
  expect(getDialogInfo('WarningDialog')(app.store.getState())?.options?.msg).toBe('Unable to add invalid format.')
  app.store.dispatch(changeCurrentElementsDone({ elements: ['clock'] }))
  runLine(swapMediaCommand, app.store)
  // An analog clock consists of several pictures, so it gets a dialog of its own in place of the
  // file choice.
  expect(getDialogInfo('AnalogClockAddImageDialog')(app.store.getState())?.options).toEqual({
    title: 'Image swap',
    type: 'imageSwap',
  })
})

// 255 characters are still accepted. One more brings a warning, blanks are dropped silently, and
// both keep the old name.
test.each([
  ['x'.repeat(255), 'x'.repeat(255), undefined],
  ['x'.repeat(256), 'a', 'The value is too long. It should be less than 255 characters.'],
  ['  ', 'a', undefined],
])('a layer that gets the name "%s" is called "%s"', (typed, name, warning) => {
  renameLayer(app.store, 'a', typed)
  expect(getSelectedElements(app.store.getState())[0]?.name).toBe(name)
  expect(getDialogInfo('WarningDialog')(app.store.getState())?.options?.msg).toBe(warning)
})

test('a right click on a group of edge slots offers those that are missing', () => {
  app.store.dispatch(addComplicationSlotGroup({ type: 'edgeQuadrant' }))
  // This is the group as it was before the deletion, so its ids can still be used further down.
  const [group] = getSelectedElements(app.store.getState())
  // Lines for missing slots stand before the clipboard commands, so the first two entries tell
  // whether there are any.
  const getOffered = () => getNames(getLayerMenu(app.store.getState())).slice(0, 2)
  expect(getOffered()).toEqual(['Cut', 'Copy'])
  app.store.dispatch(changeCurrentElementsDone({ elements: [group?.child?.[0]?.id ?? ''] }))
  runLine(deleteCommand, app.store)
  // The deletion was made with the slot selected; the lines are offered for the group.
  app.store.dispatch(changeCurrentElementsDone({ elements: [group?.id ?? ''] }))
  expect(getOffered()).toEqual(['Add Left Top edge complication', 'Cut'])
  const [add] = getLayerMenu(app.store.getState()).filter(isMenuLine)
  if (add) {
    runLine(add, app.store)
  }
  expect(getOffered()).toEqual(['Cut', 'Copy'])
})

test('dropped images are offered in a dialog, moving ones become layers, and others bring a warning', async () => {
  // Plays the part of `window`. The stub reads the map when it is asked, after the drop has filled
  // it.
  const page: { desktopFiles?: Map<number, File> } = {}
  vi.stubGlobal('window', page)
  getDroppedPath.mockImplementation(async key => `/photos/${page.desktopFiles?.get(key)?.name}`)
  await dropFiles(
    app.store,
    ['a.png', 'b.gif', 'c.txt'].map(name => new File([], name)),
  )
  const state = app.store.getState()
  expect(getDialogInfo('ImportFileDialog')(state)?.options?.files).toEqual([{ name: 'a.png', path: '/photos/a.png' }])
  // The warning lies on top.
  expect(Object.keys(state.editor.dialogInfos).at(-1)).toBe('WarningDialog')
  // The import of b.gif is not awaited by `dropFiles`, so its call may come later.
  await vi.waitFor(() => expect(copyAnimations).toHaveBeenCalledOnce())
})

// For digits and animations no request is made for the one image, and 0 requests for 1 image bring
// the warning.
test.each([
  ['become styles of an image', ImageElement, 1, undefined],
  ['are refused by digits, which choose among fonts', ColonElement, 0, 'Unable to add invalid format.'],
  ['are refused by an animation', MultimediaElement, 0, 'Unable to add invalid format.'],
])('images that are dropped on a style grid %s', async (_, template, copies, warning) => {
  const page: { desktopFiles?: Map<number, File> } = {}
  vi.stubGlobal('window', page)
  getDroppedPath.mockImplementation(async key => `/photos/${page.desktopFiles?.get(key)?.name}`)
  openTestFace([make('a', template)], ['a'], app.store)
  await dropStyles(app.store, 'a', [new File([], 'a.png')])
  expect(copyFiles).toHaveBeenCalledTimes(copies)
  expect(getDialogInfo('WarningDialog')(app.store.getState())?.options?.msg).toBe(warning)
})
