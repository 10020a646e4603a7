import { existsSync, rmSync } from 'node:fs'
import path from 'node:path'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { openNewProject, type RealApp, startRealApp } from '../../../scripts/realApp'

let app: RealApp
beforeAll(async () => {
  app = await startRealApp()
})
afterAll(() => app.stop())

const getFile = (name: string) => path.join(app.home, 'Olzara', `${name}.olz`)
const has = (name: string) => existsSync(getFile(name))
const getEntry = (name: string) =>
  app.page.getByRole('listitem').filter({ has: app.page.getByText(name, { exact: true }) })
const press = (name: string) => app.page.getByRole('button', { name, exact: true }).click()
async function choose(entry: string, command: string) {
  await getEntry(entry).hover()
  await getEntry(entry).getByRole('button', { name: 'More' }).click()
  await app.page.getByRole('menuitem', { name: command }).click()
}

test('a project is saved, renamed, found again, and its protected copy opens with the password alone', async () => {
  const { page } = app
  await openNewProject(app)
  await page.keyboard.press('Control+s')
  await expect.poll(() => has('Untitled')).toBe(true)

  // The copy is the open project from now on.
  await press('Open Main Menu')
  await page.getByRole('menuitem', { name: 'File' }).hover()
  await page.getByRole('menuitem', { name: 'Export Encrypted Project' }).click()
  // After a refusal the next letters go into the field that lacks them.
  await page.getByLabel('New Password').fill('moon')
  await page.keyboard.press('Enter')
  await page.getByText('Confirm Password not matched').waitFor()
  await page.keyboard.type('moon')
  await page.keyboard.press('Enter')
  await page.getByText('[Untitled_Locked.olz]').waitFor()
  expect(has('Untitled_Locked')).toBe(true)
  await press('ok')
  await page.keyboard.press('Control+w')

  // The first save would else go over the other project.
  await press('New Project')
  await page.keyboard.press('Enter')
  await page.getByText('Same name project exists already').waitFor()
  await press('cancel')
  await page.getByRole('dialog', { name: 'New Project' }).waitFor()
  await page.keyboard.press('Escape')

  await press('Workspace')
  await getEntry('Untitled_Locked').waitFor()
  await choose('Untitled', 'Rename')
  await page.getByLabel('Project Name').fill('Dawn')
  await page.keyboard.press('Enter')
  await getEntry('Dawn').waitFor()
  expect([has('Untitled'), has('Dawn')]).toEqual([false, true])
  // The keyboard goes on from the renamed entry.
  await expect.poll(() => page.evaluate(() => document.activeElement?.textContent)).toMatch(/^Dawn/)

  await page.getByPlaceholder('Search').fill('locked')
  await getEntry('Dawn').waitFor({ state: 'detached' })
  await page.getByRole('listitem').getByRole('button').first().dblclick()
  await page.getByRole('textbox', { name: 'Password' }).waitFor()
  await page.keyboard.press('Enter')
  await page.keyboard.type('sun')
  await page.keyboard.press('Enter')
  await page.getByText('Wrong password. Please try again').waitFor()
  await page.keyboard.type('moon')
  await page.keyboard.press('Enter')
  await expect.poll(() => page.title()).toBe('Untitled_Locked')

  // A project that the file manager has deleted is no longer offered.
  await page.keyboard.press('Control+w')
  await getEntry('Dawn').waitFor()
  await press('Workspace')
  rmSync(getFile('Dawn'))
  await press('Recent Projects')
  await getEntry('Untitled_Locked').waitFor()
  await getEntry('Dawn').waitFor({ state: 'detached' })
  rmSync(getFile('Untitled_Locked'))
  await page.evaluate(() => window.dispatchEvent(new Event('focus')))
  await getEntry('Untitled_Locked').waitFor({ state: 'detached' })
})
