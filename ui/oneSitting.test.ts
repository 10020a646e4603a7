import { execFileSync } from 'node:child_process'
import { existsSync } from 'node:fs'
import path from 'node:path'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { Commands } from '../host/build/commands'
import { BUILD_PATIENCE } from '../scripts/patience'
import { openNewProject, type RealApp, startRealApp } from '../scripts/realApp'

let app: RealApp
beforeAll(async () => {
  app = await startRealApp()
  app.page.setDefaultTimeout(BUILD_PATIENCE)
})
afterAll(() => app.stop())

const press = (name: string) => app.page.getByRole('button', { name, exact: true }).click()
const getLayer = (name: string | RegExp) => app.page.getByRole('treeitem', { name })
async function add(...names: string[]) {
  await press('Add Component')
  for (const name of names) {
    await app.page.getByRole('menuitem', { name, exact: true }).click()
  }
}

test('from an empty folder to a signed face, in one sitting', async () => {
  const { page, home } = app
  await openNewProject(app)

  // The face has a picture behind, a clock, the steps as a text, and a complication that the wearer fills.
  // The window waits for the dialog.
  const adding = add('Image')
  await app.answerDialog([path.resolve('resources/sample/image/background_sunburst.png')])
  await adding
  await getLayer(/background_sunburst/).waitFor()
  await add('Analog Clock')
  await getLayer('AnalogClock 1').waitFor()
  await add('Circle')
  await getLayer(/Complication|Slot|Circle/)
    .first()
    .waitFor()
  await add('Text')
  await page.getByRole('textbox', { name: 'Text', exact: true }).fill('[SC] steps')
  await page.keyboard.press('Enter')

  await page.keyboard.press('Control+s')
  await expect.poll(() => existsSync(path.join(home, 'Olzara', 'Untitled.olz'))).toBe(true)

  // A bright picture would empty the battery, so the check before publishing stops it.
  await press('Publish')
  await page.getByText(/% of pixels lit at/).waitFor()
  await press('ok')
  await page.getByRole('tab', { name: 'ALWAYS-ON' }).click()
  await getLayer(/background_sunburst/)
    .getByRole('button', { name: 'Hide' })
    .click()
  await page.getByRole('tab', { name: 'NORMAL' }).click()
  await press('Publish')
  const publishing = page.getByRole('dialog', { name: 'Publish' })
  await publishing.waitFor() // it looks at every ten minutes of a day
  await press('Create new key')
  const key = page.getByRole('dialog', { name: 'New Keystore' })
  const form = {
    'Keystore Path': path.join(home, 'key.jks'),
    'Keystore password': 'moonlight',
    'Confirm keystore password': 'moonlight',
    'Key alias': 'face',
    'Key password': 'moonlight',
    'Confirm key password': 'moonlight',
    'First and Last Name': 'A Designer',
    'Country Code (XX)': 'SE',
  }
  for (const [label, text] of Object.entries(form)) {
    await key.getByLabel(label, { exact: true }).fill(text)
  }
  await key.getByRole('button', { name: 'ok' }).click()
  await key.waitFor({ state: 'detached' })
  await publishing.getByRole('button', { name: 'ok' }).click()
  await publishing.waitFor({ state: 'detached' })
  const bundle = path.join(home, 'Olzara', 'build', 'Untitled', 'com.olzara.untitled.aab')
  expect(execFileSync(Commands.jarsignerPath, ['-verify', bundle], { encoding: 'utf8' })).toContain('jar verified')
  const content = execFileSync(Commands.javaPath, ['-jar', Commands.bundleToolPath, 'validate', `--bundle=${bundle}`], {
    encoding: 'utf8',
  })
  expect(content).toContain('res/raw/watchface.xml')
})
