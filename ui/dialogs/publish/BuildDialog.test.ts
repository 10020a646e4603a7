import type { Page } from 'playwright-core'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { openStory } from '../../../scripts/openStory'

let story: Awaited<ReturnType<typeof openStory>>
let page: Page
beforeAll(async () => {
  story = await openStory('Publish/Form')
  page = story.page
})
afterAll(() => story?.stop())

const field = (name: string) => page.getByRole('textbox', { name, exact: true })
const press = (name: string) => page.getByRole('button', { name, exact: true }).last().click()
const closeWarning = async (text: string) => {
  const warning = page.getByRole('dialog', { name: 'Warning' })
  await warning.getByText(text).waitFor()
  await page.keyboard.press('Enter')
  await warning.waitFor({ state: 'detached' })
}

test('a refused field is found again, and a key is made on the way to the package', async () => {
  await field('Package').fill('face')
  await press('ok')
  await closeWarning('Package name should have at least two segments')
  await expect.poll(() => field('Package').evaluate(input => input === document.activeElement)).toBe(true)
  expect(await field('Package').getAttribute('aria-invalid')).toBe('true')
  await field('Package').fill('com.face')
  expect(await field('Package').getAttribute('aria-invalid')).toBe('false')

  await press('Create new key')
  const fillPasswords = async (password: string) => {
    for (const name of ['Keystore password', 'Confirm keystore password', 'Key password', 'Confirm key password']) {
      await page
        .getByRole('dialog', { name: 'New Keystore' })
        .getByRole('textbox', { name, exact: true })
        .fill(password)
    }
  }
  await fillPasswords('mistake')
  await press('ok')
  await closeWarning('Keystore password was incorrect')
  await fillPasswords('secret')
  await press('ok')
  await page.getByRole('dialog', { name: 'New Keystore' }).waitFor({ state: 'detached' })
  expect(await field('Keystore Path').inputValue()).toBe('/home/mira/Olzara/keystore/keystore.jks')

  // The first Enter is for the field, the second for the dialog.
  await field('Key password').fill('another')
  await page.keyboard.press('Enter')
  const isLeft = () => field('Key password').evaluate(input => input !== document.activeElement)
  await expect.poll(isLeft).toBe(true)
  await page.keyboard.press('Enter')
  await page.getByRole('progressbar').waitFor()
  await page.keyboard.press('Escape')
  expect(await page.getByRole('progressbar').count()).toBe(1)
  await page.keyboard.press('Enter')
  await page.getByRole('progressbar').waitFor({ state: 'detached' })
  expect(await field('Key password').inputValue()).toBe('another')
  const isInside = () => page.evaluate(() => document.activeElement?.closest('[role="dialog"]') != null)
  await expect.poll(isInside).toBe(true)
})

test('the form of a copy tells whose package it has, until another one is typed', async () => {
  await story.show('Publish/Copy')
  const hint = page.getByText('"Meridian" has the package "com.olzara.meridian"')
  await hint.waitFor()
  await field('Package').fill('com.olzara.night')
  // The press that ends the typing does its work, too.
  await page.getByRole('checkbox', { name: 'Remember Passwords' }).click()
  await hint.waitFor({ state: 'hidden' })
  expect(await page.getByRole('checkbox', { name: 'Remember Passwords' }).isChecked()).toBe(true)
})
