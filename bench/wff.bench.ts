import { DOMImplementation } from '@xmldom/xmldom'
import type { Element } from '../share/types/element'
import { blackColor } from '../share/util/colors'
import { createDrawElement, createNewProgressBarElement } from '../ui/model/creation/elementMakers'
import { handleUpdateExpression } from '../ui/model/elements/expressions'
import { addChildElement, newScene } from '../ui/model/scene/sceneTree'
import { createDryServices } from '../ui/wff/context'
import { convertXml, type Face } from '../ui/wff/convertXml'
import { describeTimes, measure } from './measure'

const ELEMENTS = 300
const ROUNDS = 60

export default async function benchWff(report: (line: string) => void): Promise<void> {
  const face = makeFace()
  const document = new DOMImplementation().createDocument(null, '') as unknown as XMLDocument
  const times: number[] = []
  for (let round = -ROUNDS / 4; round < ROUNDS; round++) {
    const start = performance.now()
    await convertXml(createDryServices(document), face)
    if (round >= 0) {
      times.push(performance.now() - start)
    }
  }
  const { xml } = await convertXml(createDryServices(document), face)
  report(`a scene of ${ELEMENTS} elements becomes a document of ${Math.round(xml.length / 1000)} kB (at most 100 ms)`)
  report(`  the scene only copied: ${measure(ROUNDS, () => structuredClone(face.scene))}`)
  report(`  converted:             ${describeTimes(times)}`)
}

/** Shapes, bars that follow the watch's data, and shapes that come and go. */
function makeFace(): Face {
  const scene = newScene()
  const makers: ((index: number) => Element)[] = [
    () => createDrawElement('Ellipse', false, true),
    () => createDrawElement('Rectangle', false, true),
    index => {
      const bar = createNewProgressBarElement(index % 2 ? 'linear' : 'circular')
      handleUpdateExpression(bar, {
        id: bar.id,
        category: 'range',
        propName: 'value',
        value: '[WTHR_TEM] + [SC] / 100',
      })
      return bar
    },
    () => {
      const shape = createDrawElement('Arc', false, true)
      shape.conditionalLine.timeItems = [8, 12, 18].map(hour => ({
        id: shape.id,
        barId: '',
        start: hour * 3600,
        end: hour * 3600 + 1800,
      }))
      return shape
    },
  ]
  for (let index = 0; index < ELEMENTS; index++) {
    const element = makers[index % makers.length]?.(index)
    if (element) {
      addChildElement(scene, element)
    }
  }
  const settings = { width: 450, height: 450, clockType: 'analog', profileType: 'watch', bitmapFonts: {} }
  return {
    scene,
    settings: { ...settings, previewTime: '10:08:32', isCropped: true } as Face['settings'],
    themeColors: [],
    stylePreviews: {},
    styleGroups: [],
    backgroundColor: blackColor,
    aodBackgroundColor: blackColor,
  }
}
