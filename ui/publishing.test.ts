import { existsSync } from 'node:fs'
import path from 'node:path'
import type { Page } from 'playwright-core'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { startOwnBridge } from '../scripts/ownBridge'
import { BUILD_PATIENCE } from '../scripts/patience'
import { openNewProject, type RealApp, startRealApp } from '../scripts/realApp'
import { type StandInDevice, startStandInDevice } from '../scripts/standInDevice'

let bridge: Awaited<ReturnType<typeof startOwnBridge>>
let device: StandInDevice
let app: RealApp
let page: Page
beforeAll(async () => {
  bridge = await startOwnBridge()
  device = await startStandInDevice({ name: 'Wrist' })
  app = await startRealApp()
  await openNewProject(app)
  page = app.page
  page.setDefaultTimeout(BUILD_PATIENCE)
})
afterAll(async () => {
  await app?.stop()
  await bridge?.stop()
})

const press = (name: string) => page.getByRole('button', { name, exact: true }).last().click()
const fill = (dialog: string, name: string, text: string) =>
  page.getByRole('dialog', { name: dialog }).getByRole('textbox', { name, exact: true }).fill(text)

test('a new project becomes a signed package, with a key made on the way', async () => {
  await press('Publish')
  await press('Create new key')
  for (const name of ['Keystore password', 'Confirm keystore password', 'Key password', 'Confirm key password']) {
    await fill('New Keystore', name, 'moonlight')
  }
  await press('ok')
  await page.getByRole('dialog', { name: 'New Keystore' }).waitFor({ state: 'detached' })
  await press('ok')
  await page.getByRole('progressbar').waitFor()
  // The dialog closes by itself and without a word.
  await page.getByRole('dialog').first().waitFor({ state: 'detached' })
  const folder = path.join(app.home, 'Olzara', 'build', 'Untitled')
  expect(existsSync(path.join(folder, 'com.olzara.untitled.aab'))).toBe(true)
})

test('a watch in the network joins by its address and shows the face', async () => {
  await press('Run on Device')
  await press('Enter IP address')
  await fill('Add device', 'IP', '127.0.0.1')
  await fill('Add device', 'IP port', String(device.port))
  await press('ok')
  await page.getByRole('button', { name: 'Wrist' }).click()
  await page.getByText('Launch Complete').waitFor()
  expect(device.told.some(command => /^cmd package install|^pm install/.test(command))).toBe(true)
})
