/*
 * Checks the draft logic behind Preferences with a test store and, where needed, a fake host,
 * without rendering a dialog. Drafts are opened from the store, altered by hand and applied. The
 * host's answer decides whether there is a namesake, and its count of junk deletions shows when
 * kept packages are released.
 */
import { afterEach, expect, test, vi } from 'vitest'
import * as channel from '../../../share/constant/ipcMessages'
import { provideHost } from '../../desktop/hostMessages'
import { keepPackages } from '../../flow/plugins/keptPackages'
import { setDarkMode, setWorkspacePath } from '../../store/preferences'
import { setProjectName, setSaveLocation } from '../../store/projects'
import { getDarkMode } from '../../store/select/preferences'
import { makeStore } from '../../store/testStore'
import { addPackage, applyPreferences, openPreferences, readGridSpacing } from './preferenceDraft'

// The workspace cases replace `location`; without this the last stub would reach the tests that
// follow.
afterEach(() => vi.unstubAllGlobals())

// '05' has two digits and passes the pattern, but its value 5 is raised to 10, whereas '5' fails
// the pattern. '0100' means 100, which is in range, so the typed text stays with its leading zero.
test.each([
  ['5', undefined],
  ['abc', undefined],
  ['12345', undefined],
  ['05', '10'],
  ['2000', '1000'],
  ['0100', '0100'],
  ['25', '25'],
])('the grid spacing "%s" is kept as %s', (typed, kept) => expect(readGridSpacing(typed)).toBe(kept))

// Just the second case meets the three conditions: the editor is shown, the project is saved in
// the old workspace, and the new one has no namesake. The others break one condition each, so the
// save location stays, although the workspace preference changes in all four.
test.each([
  ['on the launcher', '#/dashboard/recent', '/old', '/new', '/old'],
  ['in the editor', '#/editor', '/old', '/new', '/new'],
  ['with a project from elsewhere', '#/editor', '/else', '/new', '/else'],
  ['with a namesake in the new one', '#/editor', '/old', '/taken', '/old'],
])('the open project follows a changed workspace: %s', async (_title, hash, saveLocation, workspacePath, expected) => {
  vi.stubGlobal('location', { hash })
  const deleteJunk = vi.fn()
  const stop = provideHost({
    [channel.IPC_MESSAGE_CHECK_PROJECT_DUPLICATION]: folder => folder === '/taken',
    'pluggable:deleteJunkFiles': deleteJunk,
  })
  const store = makeStore()
  store.dispatch(setWorkspacePath({ workspacePath: '/old' }))
  store.dispatch(setSaveLocation({ workspacePath: saveLocation }))
  store.dispatch(setProjectName({ projectName: 'Face', isSaveAs: false }))
  const draft = openPreferences(store.getState())
  await applyPreferences(store, { ...draft, general: { ...draft.general, workspacePath } })
  stop()
  const { projects, preferencePersistence } = store.getState()
  expect([projects.saveLocation, preferencePersistence.generalPreference.workspacePath]).toEqual([
    expected,
    workspacePath,
  ])
  // Applying takes and releases a hold on the packages even if no plug-in was changed, and
  // releasing the last hold cleans up.
  expect(deleteJunk).toHaveBeenCalledOnce()
})

test('packages lie ready for a second dialog that was opened while the first is still being applied', async () => {
  const deleteJunk = vi.fn()
  const stop = provideHost({ 'pluggable:deleteJunkFiles': deleteJunk })
  const store = makeStore()
  // This hold plays the second dialog. The one inside `applyPreferences` comes and goes meanwhile
  // and must not trigger the deletion.
  const closeSecond = keepPackages()
  await applyPreferences(store, openPreferences(store.getState()))
  expect(deleteJunk).not.toHaveBeenCalled()
  await closeSecond()
  expect(deleteJunk).toHaveBeenCalledOnce()
  stop()
})

test('what was chosen counts, but the theme that the system has changed to meanwhile stays', async () => {
  const store = makeStore()
  const draft = openPreferences(store.getState())
  // Comes after the draft was opened, so the theme must be taken from the store on applying, not
  // from the draft.
  store.dispatch(setDarkMode(true))
  const [general, view] = [
    { ...draft.general, toolTipVisibility: false },
    { ...draft.view, gridSpacing: '25' },
  ]
  await applyPreferences(store, { ...draft, general, view })
  expect(getDarkMode(store.getState())).toBe(true)
  expect(openPreferences(store.getState())).toMatchObject({ general: { toolTipVisibility: false }, view })
})

test('a package brings back the plug-in that was to go, and the last one of a name counts', () => {
  const removed = { name: 'Tides', version: '1.0.0', status: 'UNINSTALL' } as const
  // Tides is replaced in its place, from 'UNINSTALL' to 'INSTALL'. Version 1.2.0 then replaces
  // 1.1.0 there, and Moon, a new name, is appended.
  const first = addPackage([removed], { name: 'Tides', version: '1.1.0', path: '/a' })
  const both = addPackage(addPackage(first, { name: 'Tides', version: '1.2.0', path: '/b' }), {
    name: 'Moon',
    version: '3.0.0',
    path: '/c',
  })
  expect(both).toEqual([
    { name: 'Tides', version: '1.2.0', path: '/b', status: 'INSTALL' },
    { name: 'Moon', version: '3.0.0', path: '/c', status: 'INSTALL' },
  ])
})
