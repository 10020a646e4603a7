/*
 * Reads a written face back into a flat list of visible layers, each with two corners and a
 * colour. The readFace function parses the XML, and readPart walks down from the scene, handing
 * each child the matrix and colour shares gathered so far. Attributes, variants, transforms and
 * gyro formulas are evaluated for one given moment. Containers yield only the layers of their
 * children, and layers that are almost transparent are dropped.
 */
import { DOMParser, type Element as Node } from '@xmldom/xmldom'
import type { DataSources } from '../../share/types/dataSources'
import type { AffineMatrix } from '../../share/types/geometry'
import { rad } from '../../share/util/angles'
import { calculateExpression } from '../data/expression/evaluate'
import { createTagGetter } from '../data/expression/segments'
import { ConvertedDataSource } from '../data/expression/sourceNames'
import { applyMatrix, compose, rotationAbout, scalingAbout, translation } from '../model/geometry/matrix'

// Reads a written face as a watch does, so that a test can compare it with the canvas.

/** The containers around a layer: their matrix, and the shares of red, green, blue and opacity that they leave it. */
export type Around = { matrix: AffineMatrix; color: readonly number[] }
/**
 * The angle is in degrees, and the pivots are shares of the width and height, not lengths.
 */
export type Box = Record<'x' | 'y' | 'width' | 'height' | 'angle' | 'pivotX' | 'pivotY' | 'scaleX' | 'scaleY', number>
/**
 * The values are eight numbers: x and y of the first corner, x and y of the opposite one, then
 * red, green, blue and opacity.
 */
export type SeenLayer = { name: string; values: readonly number[] }

export const NOTHING_AROUND: Around = { matrix: translation({ x: 0, y: 0 }), color: [1, 1, 1, 1] }

export function getBoxMatrix({ matrix }: Around, box: Box): AffineMatrix {
  // A pivot of 0.5 in a box 100 wide lies at 50. Turn and scaling share this point.
  const pivot = { x: box.pivotX * box.width, y: box.pivotY * box.height }
  const turn = rotationAbout(pivot, rad(box.angle))
  return compose(matrix, translation(box), turn, scalingAbout(pivot, { x: box.scaleX, y: box.scaleY }))
}

/** Two corners of a layer and its colour. One that is all but transparent counts as hidden. */
export function toSeenLayers(name: string, { matrix, color }: Around, { width, height }: Box): SeenLayer[] {
  // The corners are in the layer's own coordinates, so the matrix passed in must already include
  // the layer's box.
  const corners = [
    { x: 0, y: 0 },
    { x: width, y: height },
  ].map(corner => applyMatrix(matrix, corner))
  // An alpha of 5 out of 255 is about 0.0196 and hides the layer; 6 is about 0.0235 and shows it.
  return (color[3] ?? 0) > 0.02 ? [{ name, values: [...corners.flatMap(({ x, y }) => [x, y]), ...color] }] : []
}

/**
 * A share that is not given counts as 1 and leaves its channel as it was.
 */
export const tint = ({ matrix, color }: Around, shares: readonly number[]): Around => ({
  matrix,
  color: color.map((share, index) => share * (shares[index] ?? 1)),
})

const readColor = (text: string | null | undefined): number[] => {
  // The pairs of hex digits come with alpha first, but the result has it last: #80FF0000 gives 1,
  // 0, 0 and about 0.5. Without a colour all four are 1, which changes nothing when multiplied.
  const [a = 1, r = 1, g = 1, b = 1] = (text?.match(/\w\w/g) ?? []).map(digits => Number.parseInt(digits, 16) / 255)
  return [r, g, b, a]
}

/**
 * Turns the table round, from the names in a written face to the tags that the expression
 * evaluator knows.
 */
const TAGS: Readonly<Record<string, string>> = Object.fromEntries(
  Object.entries(ConvertedDataSource).map(([tag, source]) => [source, tag]),
)
/**
 * Degrees from the top. The hour hand may pass a full turn: a value of 15 gives 450, which looks
 * like 90.
 */
const CLOCK_HANDS: Readonly<Record<string, (moment: DataSources) => number>> = {
  HourHand: ({ HOUR_0_23_MIN }) => HOUR_0_23_MIN * 30,
  MinuteHand: ({ MIN_SEC }) => MIN_SEC * 6,
  SecondHand: ({ SEC }) => SEC * 6,
}
/**
 * Children with these tags are layers of their own. Others, such as Variant, Transform and Gyro,
 * only describe the part that holds them.
 */
const PARTS = [
  'Group',
  'PartDraw',
  'PartImage',
  'PartText',
  'DigitalClock',
  'AnalogClock',
  'Condition',
  ...Object.keys(CLOCK_HANDS),
]

/** The layers that a watch shows of a written face, by their boxes and colours alone: texts and masks are not read. */
export function readFace(xml: string, moment: DataSources, isAlwaysOn: boolean): SeenLayer[] {
  const [scene] = new DOMParser().parseFromString(xml, 'application/xml').getElementsByTagName('Scene')
  return getElements(scene).flatMap(part => readPart(part, NOTHING_AROUND, moment, isAlwaysOn))
}

function readPart(part: Node, around: Around, moment: DataSources, isAlwaysOn: boolean): SeenLayer[] {
  const evaluate = (text: string) => {
    // Only the name between the brackets is replaced, and the brackets stay. A name without a
    // known tag is left as it is.
    const tags = text.replace(/(?<=\[)\w+(?=])/g, source => TAGS[source] ?? source)
    return Number(calculateExpression(tags, createTagGetter(moment)).value)
  }
  const nodes = getElements(part)
  const parts = nodes.filter(({ tagName }) => PARTS.includes(tagName))
  if (part.tagName === 'Condition') {
    // Relies on the order of the children: the expressions first, then the content to show when
    // they hold.
    const [expressions, compare] = nodes
    const isMet = evaluate(expressions?.textContent ?? '') !== 0
    return isMet ? getElements(compare).flatMap(node => readPart(node, around, moment, isAlwaysOn)) : []
  }

  const find = (tag: string, target: string) =>
    nodes.find(node => node.tagName === tag && node.getAttribute('target') === target)
  const get = (name: string, usual = 0): number => {
    // In always-on mode a variant wins over a transform. Without either, the plain attribute
    // counts, and then the usual value.
    const change = (isAlwaysOn && find('Variant', name)) || find('Transform', name)
    return change ? evaluate(change.getAttribute('value') ?? '') : Number(part.getAttribute(name) ?? usual)
  }
  const gyro = nodes.find(({ tagName }) => tagName === 'Gyro')
  // Without a gyro the usual value is evaluated instead, so offsets add 0, scales stay 1 and alpha
  // stays 255.
  const tilt = (name: string, usual = 0) => evaluate(gyro?.getAttribute(name) ?? String(usual))
  // Negative sizes become 0. A clock hand adds its angle for the moment to the written one.
  const box: Box = {
    x: get('x') + tilt('x'),
    y: get('y') + tilt('y'),
    width: Math.max(get('width'), 0),
    height: Math.max(get('height'), 0),
    angle: get('angle') + tilt('angle') + (CLOCK_HANDS[part.tagName]?.(moment) ?? 0),
    pivotX: get('pivotX', 0.5),
    pivotY: get('pivotY', 0.5),
    scaleX: tilt('scaleX', 1),
    scaleY: tilt('scaleY', 1),
  }
  // Both factors run to 255, hence the square: alpha 128 without a gyro gives 128 * 255 / 65025,
  // about 0.5.
  const opacity = (get('alpha', 255) * tilt('alpha', 255)) / 255 ** 2
  const tinted = tint(tint(around, readColor(part.getAttribute('tintColor'))), [1, 1, 1, opacity])
  const inner = { ...tinted, matrix: getBoxMatrix(around, box) }
  // What a container passes on is its matrix, tint and opacity; it adds no layer of its own.
  if (parts.length > 0) {
    return parts.flatMap(child => readPart(child, inner, moment, isAlwaysOn))
  }
  // The last line of a bar is that of its value.
  const content = ['Fill', 'Font', 'Stroke'].flatMap(tag => [...part.getElementsByTagName(tag)]).at(-1)
  // The name is cut at its first underscore, so "bar_3" becomes "bar".
  const name = part.getAttribute('resource') ?? part.getAttribute('name')?.split('_')[0] ?? part.tagName
  return toSeenLayers(name, tint(inner, readColor(content?.getAttribute('color'))), box)
}

/**
 * Leaves out text nodes, since white space between tags would otherwise shift the children that
 * are read by position.
 */
const getElements = (node?: Node): Node[] =>
  Array.from(node?.childNodes ?? []).filter((child): child is Node => child.nodeType === child.ELEMENT_NODE)
