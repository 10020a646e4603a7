import { expect, test } from 'vitest'
import { openStory } from '../../scripts/openStory'

test('a panel that fails leaves the others at work, and an undo brings it back', async () => {
  const { page, stop } = await openStory('Editor/Failure')
  const note = page.getByRole('alert')
  await page.getByText('0 layers').waitFor()
  for (let layers = 0; layers < 2; layers++) {
    await page.getByRole('button', { name: 'Add Component' }).click()
    await page.getByRole('menuitem', { name: 'Text', exact: true }).click()
  }
  await note.waitFor()
  expect(await page.getByRole('treeitem').count()).toBe(2)
  await page.keyboard.press('Control+z')
  await page.getByText('1 layers').waitFor()
  expect(await note.count()).toBe(0)
  await stop()
})
