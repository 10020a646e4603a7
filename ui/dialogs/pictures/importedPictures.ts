import type { NamedPath } from '../../../share/types/propertyValues'
import { fillAnalogClockHands } from '../../model/creation/analogClockHands'
import { type ImportRequest, requestImport } from '../../model/creation/importRequests'

/** The layers that a picture can become, in the order of the menu. */
const OTHER_KINDS = {
  Background: 'image',
  'Radial indicator': 'analogHandCustom',
  Index: 'index',
  Image: 'image',
} as const
/** The hands of a clock, each with its shadow, from the front to the back. */
const HANDS = {
  Seconds: 'analogHandSec',
  'Seconds shadow': 'analogHandSec',
  Minute: 'analogHandMin',
  'Minute shadow': 'analogHandMin',
  Hour: 'analogHandHour',
  'Hour shadow': 'analogHandHour',
} as const
const KINDS = { ...OTHER_KINDS, ...HANDS }

export type Hand = keyof typeof HANDS
export type Kind = keyof typeof KINDS
export const otherKinds = Object.keys(OTHER_KINDS) as Kind[]
export const handsInMenu: readonly Hand[] = [
  'Hour',
  'Hour shadow',
  'Minute',
  'Minute shadow',
  'Seconds',
  'Seconds shadow',
]

/** A picture in the dialog. */
export type ImportedPicture = { file: NamedPath; kind: Kind; isWanted: boolean }

export const isHand = (kind: Kind): kind is Hand => kind in HANDS

/** New files stand behind the listed ones. A file that comes twice is listed once. */
export function listPictures(files: readonly NamedPath[], listed: readonly ImportedPicture[] = []): ImportedPicture[] {
  const added = new Map(files.map(file => [file.path, file]))
  for (const { file } of listed) {
    added.delete(file.path)
  }
  return [...listed, ...[...added.values()].map((file): ImportedPicture => ({ file, kind: 'Image', isWanted: true }))]
}

/** The hands come first, in their own order, and all else stays in the order that it has. */
export function changeKind(pictures: readonly ImportedPicture[], path: string, kind: Kind): ImportedPicture[] {
  const order = Object.keys(HANDS)
  const rank = ({ kind }: ImportedPicture) => (isHand(kind) ? order.indexOf(kind) : order.length)
  return pictures
    .map(picture => (picture.file.path === path ? { ...picture, kind } : picture))
    .toSorted((a, b) => rank(a) - rank(b))
}

/** One hand brings a whole clock along. */
export function toRequests(pictures: readonly ImportedPicture[]): ImportRequest[] {
  const wanted = pictures.filter(({ isWanted }) => isWanted)
  const hands = wanted.filter(({ kind }) => isHand(kind))
  const others = wanted.filter(({ kind }) => !isHand(kind))
  return [...fillAnalogClockHands(hands.map(toRequest)), ...others.map(toRequest)]
}

const toRequest = ({ file, kind }: ImportedPicture): ImportRequest =>
  requestImport(
    file,
    { type: 'add', value: { category: 'image', property: 'image', imageType: KINDS[kind] } },
    { load: true },
  )
