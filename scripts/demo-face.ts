// Makes a project with one of each kind of layer from the sample resources, for write-face.ts: demo-face.ts FOLDER
import { copyFileSync, mkdirSync, readdirSync, writeFileSync } from 'node:fs'
import path from 'node:path'
import type { Element } from '../share/types/element'
import type { ProjectDocument } from '../share/types/projectDocument'
import { createComplicationSlotElement } from '../ui/model/complications/complicationSlots'
import {
  createNewAnalogHandsElement,
  createNewImageElement,
  createNewIndexElement,
  createNewMultimediaElement,
} from '../ui/model/creation/elementMakers'
import { createNewDigitalClockElement, createNewTextElement } from '../ui/model/creation/textMakers'
import { setPosition, setSize } from '../ui/model/geometry/elementPlacement'
import { addChildElement, newScene } from '../ui/model/scene/sceneTree'
import { setStyleRes } from '../ui/model/styles/elementStyles'
import { createStyleGroup } from '../ui/model/styles/styleGroups'
import { BackgroundElement, DefaultStyleGroup, DefaultThemeColor } from '../ui/model/templates/documentTemplates'
import { TextElement } from '../ui/model/templates/elementTemplates'
import { DefaultBitmapFont, DefaultFont } from '../ui/model/templates/properties'
import { findSystemFont } from '../ui/model/templates/systemFonts'
import { newSettings } from '../ui/store/setting'

const [folder] = process.argv.slice(2)
if (!folder) {
  console.error('usage: demo-face FOLDER')
  process.exit(2)
}
const fonts = { ttf: DefaultFont, bitmap: DefaultBitmapFont }
const whole = { w: 450, h: 450 }
const scene = newScene()

const dial = add(createNewImageElement(copySample('image/background_pond.png', whole)), [0, 0, 450, 450])
setStyleRes(dial, { name: 'Dusk', path: copySample('image/background_dusk.png', whole).path })
setStyleRes(dial, { name: 'Carbon', path: copySample('image/background_carbon.png', whole).path })
const frog = add(createNewImageElement(copySample('image/frog.png', { w: 90, h: 90 })), [60, 180, 90, 90])
set(frog, 'image', { adjustmentColor: { h: 90, s: 0, l: 0, a: 100 } })
add(createNewIndexElement(copySample('index/hour_lotus.png', whole)))
const coffee = copySample('animated_resource/coffee.webp', whole, 'raw')
add(createNewMultimediaElement(coffee.path, coffee.fileName, 80, 80, false, 'File'), [300, 180, 80, 80])

const clock = add(createNewDigitalClockElement(['hm'], fonts), [125, 290, 200, 60])
set(clock, 'digitalClockType', { blinkEffect: true })
const glyph = Object.fromEntries(
  readdirSync('resources/sample/font/track').map(name => {
    const key = path.parse(name).name
    const { path: src } = copySample(`font/track/${name}`, whole)
    return [key === 'colon' ? ':' : key, { src, width: 24, height: 40 }]
  }),
)
const digits = add(createNewDigitalClockElement(['ss_10'], fonts), [205, 350, 40, 50])
set(digits, 'textAppearance', { font: { type: 'bitmap', value: 'Track', name: 'Track' } })
const title = add(createNewTextElement(TextElement, fonts), [125, 240, 200, 40])
set(title, 'textAppearance', { font: findSystemFont('Oswald-Bold', 'name') })
add(createComplicationSlotElement('edge', fonts, false, 'left'))
add(createComplicationSlotElement('circle', fonts), [180, 60, 90, 90])

const second = copySample('watch hand/sec_koi.png', { w: 20, h: 400 })
const hand = add(createNewAnalogHandsElement({ ...second, type: 'analogHandCustom' }), [215, 25, 20, 400])
set(hand, 'rotation', { syncWith: 'SEC', movement: 'sweep', sweepFrequency: '15', startValue: 0, endValue: 60 })

const settings = newSettings({ bitmapFonts: { Track: { size: 40, glyph } } })
const document = {
  settings,
  stringResource: { default: {} },
  background: [BackgroundElement],
  scene: [scene],
  themeColors: DefaultThemeColor,
  styleGroup: { ...DefaultStyleGroup, styleGroups: [createStyleGroup([dial.id], 1)] },
} satisfies Partial<ProjectDocument>
writeFileSync(path.join(folder, 'project.json'), JSON.stringify(document))

function add<Layer extends Element>(element: Layer, box?: [number, number, number, number]): Layer {
  if (box) {
    setPosition(element, { x: box[0], y: box[1] })
    setSize(element, box[2], box[3])
  }
  addChildElement(scene, element)
  return element
}

function set(element: Element, category: keyof Element['categories'], values: Record<string, unknown>): void {
  const properties = element.categories[category]?.properties as unknown as Record<string, { value: unknown }>
  for (const [name, value] of Object.entries(values)) {
    properties[name] = { ...properties[name], value }
  }
}

/** A copy of a sample among the project's files, under a name that packages allow. */
function copySample(sample: string, size: { w: number; h: number }, kind = 'drawable-nodpi') {
  const fileName = `olz_${sample.replaceAll(/[ /]/g, '_')}`
  const target = path.join(folder as string, 'res', kind)
  mkdirSync(target, { recursive: true })
  copyFileSync(path.join('resources/sample', sample), path.join(target, fileName))
  return { path: `file://res/${kind}/${fileName}`, fileName, size, isAod: false, layerNaming: 'File' as const }
}
