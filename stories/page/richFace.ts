import type { ColorType } from '../../share/types/color'
import type { Element } from '../../share/types/element'
import { setColorType } from '../../ui/model/colors/gradientEdits'
import { createDrawElement, createNewProgressBarElement } from '../../ui/model/creation/elementMakers'
import { createNewTextElement } from '../../ui/model/creation/textMakers'
import { type ExpressionChange, updateTextExpression } from '../../ui/model/elements/expressions'
import { setPosition, setSize } from '../../ui/model/geometry/elementPlacement'
import { TextElement } from '../../ui/model/templates/elementTemplates'
import { DefaultBitmapFont, DefaultFont } from '../../ui/model/templates/properties'
import type { AppStore } from '../../ui/store/rootReducer'
import { setIsCurvedTextEnabled } from '../../ui/store/watchface/curves'
import { makeMask } from '../../ui/store/watchface/grouping'
import { addNewElement } from '../../ui/store/watchface/newLayers'
import { setCurrentElementsExpressionProperty } from '../../ui/store/watchface/properties'
import { changeCurrentElementsDone } from '../../ui/store/watchface/selection'

type Maker = { make: () => Element; isCurved?: boolean; expression?: ExpressionChange }

const shape = (type: Parameters<typeof createDrawElement>[0], color: ColorType) => () => {
  const element = createDrawElement(type)
  setColorType(element, 'color', color)
  return element
}
const text = (content: string) => () => {
  const element = createNewTextElement(TextElement, { ttf: DefaultFont, bitmap: DefaultBitmapFont })
  updateTextExpression(element, content)
  return element
}

/** Makers of the layers, which take turns. A third follows the time. */
const MAKERS: readonly Maker[] = [
  { make: shape('Rectangle', 'solid') },
  { make: shape('RoundRect', 'linear') },
  { make: text('([SEC_Z]) s') },
  { make: shape('Ellipse', 'radial') },
  { make: text('Curved'), isCurved: true },
  {
    make: () => createNewProgressBarElement('linear'),
    expression: { category: 'range', propName: 'value', value: '[SEC] - 75' },
  },
  { make: shape('Rectangle', 'sweep') },
  { make: () => createNewProgressBarElement('circular') },
  {
    make: shape('Ellipse', 'solid'),
    expression: { category: 'rotate', propName: 'rotation', value: '[SEC_MSEC] * 6' },
  },
]

/** Draws layers of many kinds; every thirtieth is a mask. */
export function drawRichFace({ dispatch }: AppStore, count: number): void {
  for (let index = 0; index < count; index++) {
    const { make, isCurved, expression } = MAKERS[index % MAKERS.length] as Maker
    const element = make()
    setPosition(element, { x: 40 + ((index * 23) % 330), y: 40 + ((index * 37) % 330) })
    if (element.type !== 'progressBar') {
      setSize(element, 60, 30)
    }
    dispatch(addNewElement({ element }))
    if (isCurved) {
      dispatch(setIsCurvedTextEnabled({ category: 'curvedText', propName: 'enabled', propValue: true }))
    }
    if (expression) {
      dispatch(setCurrentElementsExpressionProperty(expression))
    }
    if (index % 30 === 0) {
      const clipper = createDrawElement('Ellipse')
      setPosition(clipper, { x: 45 + ((index * 23) % 330), y: 40 + ((index * 37) % 330) })
      setSize(clipper, 30, 30)
      dispatch(addNewElement({ element: clipper }))
      dispatch(changeCurrentElementsDone({ elements: [element.id, clipper.id] }))
      dispatch(makeMask())
    }
  }
}
