import type { OpenStory } from '../scripts/openStory'
import type { DialogName, Dialogs } from '../ui/store/dialogs'
import type { AppStore } from '../ui/store/rootReducer'
import type { Report } from './measure'

type Window = { store: AppStore }
type Opening = { dialog: DialogName; options?: Dialogs[DialogName]; mark: string }

/** Each time goes from the action to the page that is laid out anew. */
export default async function benchDialogs(report: Report, openStory: OpenStory): Promise<void> {
  const { page, show, stop } = await openStory('Publish/Form')
  const showDialog = async (story: string) => {
    await show(story)
    await page.getByRole('dialog').waitFor()
  }
  await page.getByRole('dialog').waitFor()

  report('Publish opens', await page.evaluate(openAgain, { dialog: 'BuildDialog', mark: 'Package' } as const), 50)
  await showDialog('Devices/Fifty')
  report('50 devices are listed anew', await page.evaluate(listDevices), 16)

  await showDialog('Preferences/ThousandTexts')
  const data = { dialog: 'SettingDialog', options: { tabType: 'DATA' }, mark: 'ID_0' } as const
  report('1000 Text IDs in ten languages open', await page.evaluate(openAgain, data), 50)
  report('one of 1000 Text IDs is changed', await page.evaluate(changeText), 16)
  await showDialog('Preferences/EveryLanguage')
  const text = { dialog: 'AddNewOrEditIdDialog', mark: 'Text in ar' } as const
  report('a text in all 142 languages opens', await page.evaluate(openAgain, text), 100)
  await stop()
}

// These run in the page, so they can use nothing from outside.

async function openAgain({ dialog, options, mark }: Opening): Promise<number[]> {
  const { store } = window as unknown as Window
  const frame = () => new Promise(requestAnimationFrame)
  const known = options ?? store.getState().editor.dialogInfos[dialog]?.options
  const setOpen = (visibility: boolean) =>
    store.dispatch({ type: 'editor/updateDialogInfo', payload: { dialog, visibility, options: known } })
  const isShown = () =>
    [...document.querySelectorAll('[role="dialog"] :is(input, button)')].some(
      field => field.getAttribute('aria-label') === mark || field.textContent === mark,
    )
  const times: number[] = []
  for (let round = 0; round < 25; round++) {
    setOpen(false)
    while (isShown()) {
      await frame()
    }
    await frame()
    const start = performance.now()
    setOpen(true)
    while (!isShown()) {
      await new Promise(resolve => setTimeout(resolve))
    }
    document.body.getBoundingClientRect()
    times.push(performance.now() - start)
  }
  return times.slice(5)
}

async function listDevices(): Promise<number[]> {
  const { store } = window as unknown as Window
  const times: number[] = []
  for (let round = 0; round < 25; round++) {
    await new Promise(requestAnimationFrame)
    const deviceList = Array.from({ length: 50 }, (_, index) => ({
      id: `${index}`,
      name: `Watch ${index} ${round}`,
      type: 'watch',
      exposable: true,
    }))
    const start = performance.now()
    store.dispatch({ type: 'projects/runSuccess', payload: { deviceList } })
    while (!document.querySelector('[role="dialog"] li')?.textContent?.includes(`Watch 0 ${round}`)) {
      await new Promise(resolve => setTimeout(resolve))
    }
    document.body.getBoundingClientRect()
    times.push(performance.now() - start)
  }
  return times.slice(5)
}

async function changeText(): Promise<number[]> {
  const { store } = window as unknown as Window
  const times: number[] = []
  for (let round = 0; round < 25; round++) {
    await new Promise(requestAnimationFrame)
    const text = { defaultValue: `Round ${round}`, localizationArray: [] }
    const start = performance.now()
    store.dispatch({ type: 'stringResource/updateUserStringResource', payload: { ID_5: text } })
    await new Promise(resolve => setTimeout(resolve))
    document.body.getBoundingClientRect()
    times.push(performance.now() - start)
  }
  return times.slice(5)
}
