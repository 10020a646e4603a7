/*
 * Times the conversion of a watch face scene into its XML document and reports the figures. It
 * builds one scene of mixed elements, converts it again and again with fresh dry services, and
 * sets the cost of a plain copy of the scene beside that. A second part uses picture elements
 * whose files exist on disk, and compares the conversion with the trimming of the same files. The
 * elements come from one table of makers, which is walked through by index.
 */
import { cp, mkdir } from 'node:fs/promises'
import path from 'node:path'
import { trimImage } from '../host/media/trimImage'
import { createProjectFolders } from '../host/project/projectFixture'
import { getTempProjectPath } from '../host/project/projectPaths'
import { createCommandServices } from '../scripts/faceServices'
import type { Element } from '../share/types/element'
import { runSomeAtOnce } from '../share/util/someAtOnce'
import { createComplicationSlotElement } from '../ui/model/complications/complicationSlots'
import { createDrawElement, createNewProgressBarElement } from '../ui/model/creation/elementMakers'
import { createNewDigitalClockElement, createNewTextElement } from '../ui/model/creation/textMakers'
import { handleUpdateExpression } from '../ui/model/elements/expressions'
import { addChildElement, newScene } from '../ui/model/scene/sceneTree'
import {
  AnalogHandElementCustom,
  DateElement,
  ImageElement,
  MultimediaElement,
  TextElement,
} from '../ui/model/templates/elementTemplates'
import { createNewElement } from '../ui/model/templates/newElement'
import { DefaultBitmapFont, DefaultFont } from '../ui/model/templates/properties'
import { createDryServices } from '../ui/wff/context'
import { convertXml, type Face } from '../ui/wff/convertXml'
import { testFace } from '../ui/wff/testContext'
import { measure, type Report, timeOf } from './measure'

const ELEMENTS = 300
const ROUNDS = 40
const PICTURE_ROUNDS = 2

export default async function benchWff(report: Report): Promise<void> {
  const face = makeFace(Array.from({ length: ELEMENTS }, (_, index) => makeElement(index)))
  const times: number[] = []
  // The rounds below zero warm up the engine and are not kept: with 40 rounds the count starts at
  // -10, so 50 conversions run and the last 40 are reported.
  for (let round = -ROUNDS / 4; round < ROUNDS; round++) {
    const time = await timeOf(() => convertXml(createDryServices(), face))
    if (round >= 0) {
      times.push(time)
    }
  }
  // One more conversion outside the clock yields the text, whose length goes into the label of the
  // report.
  const { xml } = await convertXml(createDryServices(), face)
  report(
    `a scene of ${ELEMENTS} elements is copied`,
    measure(ROUNDS, () => structuredClone(face.scene)),
  )
  report(`a scene of ${ELEMENTS} elements becomes a document of ${Math.round(xml.length / 1000)} kB`, times, 50)
  await benchPictures(report)
}

/** A face with pictures, beside the host's trimming alone, which is most of the work. */
async function benchPictures(report: Report): Promise<void> {
  const { remove } = await createProjectFolders()
  const folder = path.join(getTempProjectPath(), 'pictures')
  await mkdir(folder, { recursive: true })
  const files = Array.from({ length: ELEMENTS }, (_, index) => path.join(folder, `${index}.png`))
  // Each element gets a file of its own. The source path is relative, so the bench has to be
  // started from the folder that holds the resources.
  await runSomeAtOnce(files, file => cp('resources/sample/image/butterfly.png', file))
  const face = makeFace(files.map(makePicture))
  const times = { alone: [] as number[], first: [] as number[], again: [] as number[] }
  for (let round = 0; round < PICTURE_ROUNDS; round++) {
    const size = { width: 450, height: 450 }
    const trimAll = () => runSomeAtOnce(files, async file => void (await trimImage(file, { dir: folder }, size)))
    times.alone.push(await timeOf(trimAll))
    // New services in each round keep the first conversion free of anything that those of the
    // round before may hold. The second conversion gets the same services and the same face, so
    // the two lists show what a repetition costs.
    const services = createCommandServices()
    times.first.push(await timeOf(() => convertXml(services, face)))
    times.again.push(await timeOf(() => convertXml(services, face)))
  }
  report(`the host trims ${ELEMENTS} pictures`, times.alone)
  report('a face of them is converted', times.first, { times: 1.2, of: times.alone })
  report('the same face again', times.again, 150)
  await remove()
}

function makePicture(file: string): Element {
  const element = createNewElement(ImageElement)
  if (element.categories.image) {
    element.categories.image.properties.image.value = `file://${file}`
  }
  return element
}

const fonts = { ttf: DefaultFont, bitmap: DefaultBitmapFont }
/** Shapes that come and go, bars that follow the watch's data, texts, clocks, and pictures of each kind. */
const makers: (() => Element)[] = [
  () => createDrawElement('Ellipse', false, true),
  () => {
    const bar = createNewProgressBarElement('circular')
    handleUpdateExpression(bar, { id: bar.id, category: 'range', propName: 'value', value: '[WTHR_TEM] + [SC] / 100' })
    return bar
  },
  () => {
    const shape = createDrawElement('Arc', false, true)
    // Three half hours of the day in seconds: 8 becomes 28800 to 30600.
    shape.conditionalLine.timeItems = [8, 12, 18].map(hour => ({
      id: shape.id,
      barId: '',
      start: hour * 3600,
      end: hour * 3600 + 1800,
    }))
    return shape
  },
  () => createNewTextElement(TextElement, fonts),
  () => createNewTextElement(DateElement, fonts),
  () => createNewDigitalClockElement(['hms'], fonts),
  () => createNewDigitalClockElement(['hh_10', 'hh_1'], fonts),
  () => makePicture('/dial.png'),
  () => {
    const hand = createNewElement(AnalogHandElementCustom)
    // The hand keeps its own categories except for the image, which is taken from a picture
    // element made for this purpose.
    return { ...hand, categories: { ...hand.categories, image: makePicture('/hand.png').categories.image } }
  },
  () => {
    const file = createNewElement(MultimediaElement)
    if (file.categories.multimedia) {
      file.categories.multimedia.properties.multimedia.value = 'file:///steam.webp'
    }
    return file
  },
]

/** An element of each kind in turn, but at most eight slots, as in a face. */
export function makeElement(index: number): Element {
  // The ten makers take turns, and the remainder keeps the index inside the table.
  const make = makers[index % makers.length] as () => Element
  // Every fortieth element is a slot instead: of 300 elements those at 39, 79 and so on up to 279,
  // seven in all. As 39 leaves a remainder of 9, a slot takes the turn of a multimedia element.
  return index % 40 === 39 ? createComplicationSlotElement('circle', fonts) : make()
}

function makeFace(elements: readonly Element[]): Face {
  const scene = newScene()
  for (const element of elements) {
    addChildElement(scene, element)
  }
  return { ...testFace, scene }
}
