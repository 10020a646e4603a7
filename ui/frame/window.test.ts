import { copyFileSync, existsSync, writeFileSync } from 'node:fs'
import path from 'node:path'
import type { Page } from 'playwright-core'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { openNewProject, type RealApp, startRealApp } from '../../scripts/realApp'

let app: RealApp
beforeAll(async () => {
  app = await startRealApp()
  await openNewProject(app)
})
afterAll(() => app.stop())

test("the page follows the system's theme", async () => {
  for (const colorScheme of ['dark', 'light'] as const) {
    await app.page.emulateMedia({ colorScheme })
    await expect.poll(() => app.page.locator('body').getAttribute('class')).toBe(colorScheme)
  }
})

test('a screen reader that comes back finds an application, and the next key nothing that has the focus', async () => {
  const { page } = app
  const focused = await page.evaluate(() => {
    ;(document.activeElement as HTMLElement).blur()
    dispatchEvent(new FocusEvent('focus'))
    return document.activeElement?.id
  })
  expect(focused).toBe('root')
  await page.keyboard.press('Shift')
  expect(await page.evaluate(() => document.activeElement === document.body)).toBe(true)
})

test('Tab goes on from where the designer was before a look at another program', async () => {
  const { page } = app
  const press = async (isBack: boolean) => {
    await page.getByRole('navigation').getByRole('img').click()
    if (isBack) {
      await page.evaluate(() => dispatchEvent(new FocusEvent('focus')))
    }
    await page.keyboard.press('Tab')
    return page.evaluate(() => document.activeElement?.outerHTML)
  }
  expect(await press(true)).toBe(await press(false))
})

test('two fingers do not enlarge the page', async () => {
  const tools = await app.page.context().newCDPSession(app.page)
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...ways: number[]) =>
    tools.send('Input.dispatchTouchEvent', { type, touchPoints: ways.map(way => ({ x: 100 + way, y: 500 })) })
  await touch('touchStart', 0, 50)
  for (const way of [100, 200, 300, 400]) {
    await touch('touchMove', 0, way)
  }
  await touch('touchEnd')
  expect(await app.page.evaluate(() => visualViewport?.scale)).toBe(1)
  await tools.detach()
})

test('a tooltip goes with the focus, though it was opened a moment ago', async () => {
  const { page } = app
  await page.keyboard.press('Tab') // else the focus would be the pointer's
  for (let round = 0; round < 9; round++) {
    await page.getByRole('button', { name: 'Minimize' }).evaluate(async button => {
      button.focus()
      await new Promise(resolve => setTimeout(resolve))
      button.blur()
      await new Promise(resolve => setTimeout(resolve, 20))
    })
    expect(await page.getByText('Minimize', { exact: true }).count()).toBe(0)
  }
})

test("the menu of a text field works on its text, by pointer and by key, and no other menu is the browser's", async () => {
  const { page } = app
  const field = page.getByRole('textbox', { name: 'Hex' })
  const menu = page.getByRole('menu')
  const choose = (name: string) => menu.getByRole('menuitem', { name }).click()
  await field.click({ button: 'right' })
  await choose('Copy')
  await field.press('Home')
  await page.keyboard.press('Shift+F10')
  await expect.poll(() => menu.getByRole('menuitem', { name: 'Cut' }).isDisabled()).toBe(true)
  await page.keyboard.press('ArrowDown')
  await page.keyboard.press('Enter')
  await expect.poll(() => field.inputValue()).toBe('#000000ff#000000ff')
  await field.click({ button: 'right' })
  await choose('Select All')
  await expect.poll(() => field.evaluate(input => (input as HTMLInputElement).selectionEnd)).toBe(18)
  await field.press('Escape')
  expect([await menu.count(), await field.inputValue()]).toEqual([0, '#000000ff'])

  const opensMenu = (role: 'checkbox' | 'slider', name: string) =>
    page
      .getByRole(role, { name })
      .evaluate(field => field.dispatchEvent(new MouseEvent('contextmenu', { bubbles: true, cancelable: true })))
  expect(await opensMenu('checkbox', 'Apply circular crop')).toBe(false)
  expect(await opensMenu('slider', 'Time of day')).toBe(false)
})

test('the window can be used while a dialog is open, which keeps the focus', async () => {
  const { page } = app
  await page.getByRole('button', { name: 'Open Main Menu' }).click()
  await page.getByRole('menuitem', { name: 'Preferences' }).click()
  await page.getByRole('dialog').waitFor()
  for (const label of ['Maximize', 'Unmaximize']) {
    await page.getByRole('button', { name: label, exact: true, includeHidden: true }).click()
  }
  await page.getByRole('button', { name: 'Maximize', exact: true, includeHidden: true }).waitFor()
  expect(await page.evaluate(() => document.activeElement?.closest('[role="dialog"]'))).not.toBe(null)
  await page.keyboard.press('Escape')
})

test('a quick drop counts, its place shows itself, and what it can not use is told above the dialog for the rest', async () => {
  const { page, home } = app
  await waitForDialogs(page)
  await page.route('**/assets/**', route => route.abort())
  const note = path.join(home, 'note.txt')
  writeFileSync(note, 'no picture')
  // The key is about layers, not about texts.
  await page.keyboard.press('Control+a')
  const session = await page.context().newCDPSession(page)
  const files = [path.resolve('resources/sample/image/frog.png'), note]
  const data = { items: [], files, dragOperationsMask: 1 }
  await session.send('Input.dispatchDragEvent', { type: 'dragEnter', x: 600, y: 300, data })
  await page.locator('main[data-drop="inside"]').waitFor()
  await session.send('Input.dispatchDragEvent', { type: 'drop', x: 600, y: 300, data })
  await page.getByRole('dialog', { name: 'Warning' }).waitFor()
  expect(await page.evaluate(() => getSelection()?.toString())).toBe('')
  await page.keyboard.press('Enter')
  await page.getByRole('dialog', { name: 'Add Components' }).waitFor()
  await page.keyboard.press('Escape')
  await page.unrouteAll()
})

test("the browser's own keys do nothing, also in a text field, which keeps those for editing", async () => {
  const field = app.page.getByRole('textbox', { name: 'Hex' })
  const press = (key: { code: string; ctrlKey?: boolean; shiftKey?: boolean }) =>
    field.evaluate((input, key) => {
      input.focus()
      return input.dispatchEvent(new KeyboardEvent('keydown', { ...key, bubbles: true, cancelable: true }))
    }, key)
  expect(await press({ code: 'KeyC', ctrlKey: true })).toBe(true)
  // Keys for the developer tools, and for another page.
  expect(await press({ code: 'KeyC', ctrlKey: true, shiftKey: true })).toBe(false)
  expect(await press({ code: 'BrowserHome' })).toBe(false)
  // Nothing has been copied that could take the place of the selected text.
  await field.press('Control+a')
  await field.press('Control+v')
  expect(await field.inputValue()).toBe('#000000ff')
  await field.blur()
})

test('the window opens what it is handed, begins anew after a reload, and closes by its key', async () => {
  const { page, home } = app
  await expect.poll(() => page.title()).toBe('Untitled')
  const saved = path.join(home, 'Olzara', 'Untitled.olz')
  await page.keyboard.press('Control+s')
  await expect.poll(() => existsSync(saved)).toBe(true)

  const other = path.join(home, 'Other.olz')
  copyFileSync(saved, other)
  expect(await app.startAgain(other)).toBe(0)
  await expect.poll(() => page.title()).toBe('Other')

  // The page is loaded anew as after a change of plug-ins. Its address names the editor, but no project is open.
  await reload(page)
  await expect.poll(() => page.title()).toBe('Olzara')
  await waitForDialogs(page)

  // The window has its colours before the application is read.
  await page.emulateMedia({ colorScheme: 'dark' })
  await page.route('**/assets/*.js', route => route.abort())
  await reload(page)
  expect(await page.locator('body').getAttribute('class')).toBe('dark')
  await page.unrouteAll()

  // An update has taken a part of the code away.
  await page.route(/PreferencesDialog|EditorPage/, route => route.abort())
  await reload(page)
  await page.getByRole('button', { name: 'Open Main Menu' }).click()
  await page.getByRole('menuitem', { name: 'Preferences' }).click()
  await page.getByText('This dialog can not be shown').waitFor()
  await page.keyboard.press('Enter')
  await page.getByRole('button', { name: 'New Project' }).click()
  await page.getByLabel('Project Name').fill('Late')
  await page.keyboard.press('Enter')
  await page.getByText('This part of the window can not be shown').waitFor()

  const ended = new Promise(resolve => app.host.once('exit', resolve))
  page.keyboard.press('Control+q').catch(() => {}) // the page goes before it can tell
  expect(await ended).toBe(0)
})

/** Waits until all dialogs are at hand: an update may replace the files of the running application. */
async function waitForDialogs(page: Page): Promise<void> {
  const isLastLoaded = () => {
    // They are loaded at idle moments, of which the browser may tell nothing while a page stands still.
    requestAnimationFrame(() => {})
    return performance.getEntriesByType('resource').some(({ name }) => name.includes('AnalogClockAddImage'))
  }
  await expect.poll(() => page.evaluate(isLastLoaded)).toBe(true)
}

/** Without the question that a close asks, as the page itself does it. */
async function reload(page: Page): Promise<void> {
  const tools = await page.context().newCDPSession(page)
  const { result } = await tools.send('Runtime.evaluate', { expression: 'window', objectGroup: 'test' })
  const objectId = result.objectId ?? ''
  const { listeners } = await tools.send('DOMDebugger.getEventListeners', { objectId })
  const question = listeners.find(({ type }) => type === 'beforeunload')?.handler
  const functionDeclaration = 'function (question) { this.removeEventListener("beforeunload", question) }'
  await tools.send('Runtime.callFunctionOn', { objectId, functionDeclaration, arguments: [question ?? {}] })
  await page.reload()
}
