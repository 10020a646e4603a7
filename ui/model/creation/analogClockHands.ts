import { IPC_MESSAGE_GET_SAMPLE_RESOURCE_PATH } from '../../../share/constant/ipcMessages'
import { MAX_ANALOG_CLOCK_HAND_COUNT } from '../../../share/constant/limits'
import { ipcSendSync } from '../../desktop/hostMessages'
import { ANALOG_CLOCK_HANDS_ELEMENTS, type HandType } from '../elements/elementTypes'
import type { ImportRequest } from './importRequests'

const handNames = { analogHandSec: 'sec', analogHandMin: 'min', analogHandHour: 'hour' }

let defaultHands: readonly ImportRequest[] | undefined

/** The hands that come with the application, each with a hidden copy below it that can become its shadow. */
export function getDefaultAnalogClockResource(): readonly ImportRequest[] {
  // The request to the host stops the page, so it is sent once.
  defaultHands ??= makeDefaultHands(ipcSendSync(IPC_MESSAGE_GET_SAMPLE_RESOURCE_PATH) ?? '')
  return defaultHands
}

export const getDefaultAnalogClockResourceOf = (imageType: string): ImportRequest[] =>
  getDefaultAnalogClockResource().filter(request => getImageType(request) === imageType)

/** Completes a clock: a kind without a hand gets the default ones, and a single hand gets a hidden copy. */
export function fillAnalogClockHands(requests: readonly ImportRequest[]): ImportRequest[] {
  if (!requests.length) {
    return []
  }
  return ANALOG_CLOCK_HANDS_ELEMENTS.flatMap(imageType => {
    const given = requests.filter(request => getImageType(request) === imageType)
    const [hand] = given
    if (!hand) {
      return getDefaultAnalogClockResourceOf(imageType)
    }
    return given.length < MAX_ANALOG_CLOCK_HAND_COUNT ? [hand, makeHidden(hand)] : given
  })
}

function makeDefaultHands(sampleFolder: string): ImportRequest[] {
  return Object.entries(handNames).flatMap(([imageType, name]) =>
    [true, false].map(visible => ({
      resourceId: visible ? `${name}_simple.png` : `${name}_shadow_simple.png`,
      srcFile: `${sampleFolder}/watch hand/${name}_simple.png`,
      load: true,
      param: {
        type: 'add',
        value: { category: 'image', property: 'image', imageType: imageType as HandType, visible },
      },
    })),
  )
}

const getImageType = ({ param }: ImportRequest) => (param.type === 'add' ? param.value.imageType : undefined)

function makeHidden(request: ImportRequest): ImportRequest {
  const { param } = request
  return param.type === 'add' ? { ...request, param: { ...param, value: { ...param.value, visible: false } } } : request
}
