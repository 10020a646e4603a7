import { IPC_MESSAGE_GET_SAMPLE_RESOURCE_PATH } from '../../share/constant/ipcMessages'
import { getFileName } from '../../share/util/fileTypes'
import { ipcSendSync } from '../../ui/desktop/hostMessages'
import type { ImportParam, ImportRequest, NewImageType } from '../../ui/model/creation/importRequests'
import type { AppStore } from '../../ui/store/rootReducer'
import { getDialogInfo, getDialogVisibility } from '../../ui/store/select/editor'
import { getCurrentScene } from '../../ui/store/select/face'
import { addBitmapFont } from '../../ui/store/setting'
import { importMultipleImage } from '../../ui/store/watchface/imageImports'
import { importMultipleMultimedia } from '../../ui/store/watchface/multimediaImports'

const IMAGE = { category: 'image', property: 'image' } as const

/** Adds a layer for each of these sample pictures, or one sequence of them all. */
export function addPictures(store: AppStore, imageType: NewImageType, ...files: string[]): Promise<void> {
  const requests = files.map(file => toRequest(file, { type: 'add', value: { ...IMAGE, imageType } }))
  return finishImport(store, () => store.dispatch(importMultipleImage({ requests })))
}

/** Adds a layer for an animated GIF or WebP. */
export function addAnimation(store: AppStore, file: string): Promise<void> {
  const value = { category: 'multimedia', property: 'multimedia' } as const
  const requests = [toRequest(file, { type: 'add', value })]
  return finishImport(store, () => store.dispatch(importMultipleMultimedia({ requests })))
}

export function swapPictures(store: AppStore, filesById: Readonly<Record<string, string>>): Promise<void> {
  const requests = Object.entries(filesById).map(([id, file]) =>
    toRequest(file, { type: 'changeRemote', value: { ...IMAGE, id } }),
  )
  return finishImport(store, () => store.dispatch(importMultipleImage({ requests })))
}

/** Waits until the pictures are in the face. Fails with what the editor tells the designer. */
export function finishImport({ getState, subscribe }: AppStore, start: () => void): Promise<void> {
  const before = getCurrentScene(getState())
  return new Promise((resolve, reject) => {
    const end = subscribe(() => {
      if (getCurrentScene(getState()) !== before) {
        end()
        resolve()
      } else if (getDialogVisibility('WarningDialog')(getState())) {
        end()
        reject(new Error(String(getDialogInfo('WarningDialog')(getState())?.options?.msg)))
      }
    })
    start()
  })
}

/** The digits and the colon of a sample font, which bear their characters as names. */
export function addDigits({ dispatch }: AppStore, folder: string, id: string, size: number): Promise<void> {
  const files = { ...Object.fromEntries([...'0123456789'].map(digit => [digit, digit])), ':': 'colon' }
  const glyph = Object.fromEntries(
    Object.entries(files).map(([key, file]) => {
      const path = getSample(`font/${folder}/${file}.png`)
      return [key, { copied: false, path, url: '', width: 0, height: 0 }]
    }),
  )
  return new Promise((resolve, reject) => {
    const onComplete = (isStored: boolean) => (isStored ? resolve() : reject(new Error(`no font "${id}"`)))
    dispatch(addBitmapFont({ bitmapFont: { id, size, glyph }, onComplete }))
  })
}

const getSample = (file: string): string => `${ipcSendSync(IPC_MESSAGE_GET_SAMPLE_RESOURCE_PATH)}/${file}`

const toRequest = (file: string, param: ImportParam): ImportRequest => ({
  resourceId: getFileName(file),
  srcFile: getSample(file),
  load: true,
  param,
})
