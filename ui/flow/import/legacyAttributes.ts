/*
 * Copies the attributes of one tag onto the element that was made for it. A table maps attribute
 * names to readers, and a reader returns whether the value found a place; if not, it is logged.
 * Colour channels, image adjustments, pivot, hand range and tilt are spread over several
 * attributes, so their readers just collect into a record that belongs to this one call. The
 * collected parts are written after the loop, when the size is known whatever order the attributes
 * came in. Lengths and positions are multiplied by SCALE on the way.
 */
import type { AdjustmentColor, RgbaColor } from '../../../share/types/color'
import type { Element } from '../../../share/types/element'
import type { Point } from '../../../share/types/geometry'
import type { Property } from '../../../share/types/property'
import type { GyroTilt } from '../../../share/types/propertyValues'
import { ColorWhite, DefaultAdjustmentColor } from '../../../share/util/colors'
import { getOwn } from '../../../share/util/objects'
import { isSweepFrequencyType } from '../../model/elements/rotationSources'
import { getCubicBezier } from '../../model/elements/tensionCurve'
import { getPlacement } from '../../model/geometry/elementMatrices'
import { setPosition } from '../../model/geometry/elementPlacement'
import { DEFAULT_TENSION_DURATION } from '../../model/templates/properties'
import { logSkipped, type ReadAttribute, readNumber, setValue } from './attributeValues'
import { type HandRange, setHandRange } from './legacyHands'
import { getImageName } from './legacyImages'
import { getImageAddress, SCALE, type Tag } from './legacyImport'
import { TAP_ATTRIBUTES } from './legacyTaps'
import { tagExpressionTextConverter } from './legacyTexts'
import { canTilt, newTilt, setTilt, type Tilt } from './legacyTilt'
import { TEXT_ATTRIBUTES } from './textAttributes'

const EXPRESSION_PREFIX = 'expr_'

/** Values that several attributes give together. */
type Gathered = { color?: RgbaColor; adjustment?: AdjustmentColor; pivot?: Point; hand?: HandRange; tilt?: Tilt }
type OpenTag = Tag & { gathered: Gathered }

/** Attributes for which the element has no place are logged and skipped. */
export function readAttributes(tag: Tag): void {
  // A shallow copy: readers change the caller's element, while `gathered` starts empty for each
  // tag and stays off the caller's object.
  const open: OpenTag = { ...tag, gathered: {} }
  for (const { name, value } of listAttributes(tag)) {
    // An empty value reaches no reader. The lookup takes own keys alone, so an attribute called
    // `constructor` ends up in the log instead of calling something inherited.
    if (!value) {
      console.info('Please check attributeName')
    } else if (!getOwn(ATTRIBUTES, name)?.(open, value)) {
      logUnknown(name, value)
    }
  }
  applyGathered(open)
}

const logUnknown = (name: string, value: string) =>
  console.info(`Attribute is not implemented - attr:${name} value:${value}`)

/** The merged place and size of a ring of marks come last, because they win. */
function listAttributes({ node }: Tag): Attr[] {
  const attributes = Array.from(node.attributes)
  const isMerged = ({ name }: Attr) => Number(name.startsWith('merged_'))
  // The key is 0 or 1 and the sort is stable, so both groups keep their own order. With
  // merged_x="8" before x="40", x is read first and merged_x then overwrites it.
  return node.tagName === 'index' ? attributes.sort((one, other) => isMerged(one) - isMerged(other)) : attributes
}

function applyGathered(tag: OpenTag): void {
  const { node, element, gathered } = tag
  const { color, image, rotate } = element.categories
  if (gathered.color) {
    setValue(color?.properties.color, gathered.color)
  }
  if (gathered.adjustment) {
    setValue(image?.properties.adjustmentColor, gathered.adjustment)
  }
  if (gathered.pivot) {
    const { x, y } = gathered.pivot
    const { width, height } = getPlacement(element)
    // Without this check a side of 0 would divide to Infinity or NaN, which must not get into the
    // document.
    if (width && height) {
      // Both numbers are already scaled, so the scale cancels out: pivot_x 20 on a width of 80
      // gives 25 per cent.
      setValue(rotate?.properties.pivot, { x: (x / width) * 100, y: (y / height) * 100 })
    } else {
      logUnknown('pivot', `${x} ${y}`) // a pivot is per cent of the size
    }
  }
  if (gathered.hand) {
    // The range is passed on whole because rounds, direction and remaining angle depend on the
    // difference of both angles.
    setHandRange(element, node.getAttribute('source'), gathered.hand)
  }
  if (gathered.tilt) {
    setTilt(tag, gathered.tilt)
  }
}

const setName: ReadAttribute = ({ element }, value) => {
  // Both `type` and `id` lead here, so the one that the node lists last names the element.
  element.name = value
  return true
}
const readPosition = (axis: 'x' | 'y') =>
  readNumber(({ element, offset }, value) => {
    // The other axis is taken from the present placement, so x and y may come in either order. The
    // group's offset is already scaled: x="60" in a group at x="40" becomes 75 - 50 = 25, given a
    // scale of 1.25.
    setPosition(element, { ...getPlacement(element).position, [axis]: value * SCALE - offset[axis] })
    return true
  })
const readSize = (side: 'width' | 'height') =>
  readNumber(({ element }, value) => setValue(element.categories.dimension?.properties[side], value * SCALE))
const readPositionExpression =
  (axis: 'x' | 'y'): ReadAttribute =>
  ({ element }, value) => {
    const position = element.categories.placement?.properties.position
    if (position) {
      // The spread keeps an expression of the other axis, so that expr_x and expr_y can stand
      // together. The plain position is left alone.
      position.expression = { ...position.expression, [axis]: tagExpressionTextConverter(value) }
    }
    return true
  }

/** The attribute holds a number, or an expression that counts from 0. */
const readAnimated =
  (find: (element: Element) => Property | undefined, read: ReadAttribute<OpenTag>): ReadAttribute<OpenTag> =>
  (tag, value) => {
    const property = find(tag.element)
    if (!value.startsWith(EXPRESSION_PREFIX) || !property) {
      // Plain numbers go this way, and so does an expression whose element lacks the property to
      // hold it.
      return read(tag, value)
    }
    // The prefix is cut before conversion: "expr_[s]*6" is converted as "[s]*6" and becomes
    // "[SEC]*6".
    property.expression = tagExpressionTextConverter(value.slice(EXPRESSION_PREFIX.length))
    // The number reader still runs, so the property gets a plain value of 0 beside its expression.
    return read(tag, '0')
  }

const gatherColor = (channel: keyof RgbaColor) =>
  readNumber<OpenTag>(({ gathered }, value) => {
    // Later spreads win: white fills the gaps, earlier channels stay, the new one goes on top.
    // r="9" alone gives 9, 255, 255, 255.
    gathered.color = { ...ColorWhite, ...gathered.color, [channel]: value }
    return true
  })
const gatherAdjustment = (channel: keyof AdjustmentColor) =>
  readNumber<OpenTag>(({ element, gathered }, value) => {
    // False sends the attribute to the log, as for `h` on a text.
    if (!element.categories.image) {
      return false
    }
    gathered.adjustment = { ...DefaultAdjustmentColor, ...gathered.adjustment, [channel]: value }
    return true
  })
const gatherPivot = (axis: keyof Point) =>
  readNumber<OpenTag>(({ gathered }, value) => {
    gathered.pivot = { x: 0, y: 0, ...gathered.pivot, [axis]: value * SCALE }
    return true
  })
const gatherHandRange = (edge: keyof HandRange) =>
  readNumber<OpenTag>(({ node, gathered }, value) => {
    if (node.tagName !== 'hand') {
      return false
    }
    // Edges that the tag leaves out stay 0.
    gathered.hand = { start_angle: 0, end_angle: 0, start_value: 0, end_value: 0, ...gathered.hand, [edge]: value }
    return true
  })
const gatherTilt = (side: keyof Tilt, field: keyof GyroTilt, base = 0) =>
  readNumber<OpenTag>((tag, value) => {
    if (!canTilt(tag)) {
      return false
    }
    // The first tilt attribute makes the record, and the others of the same tag fill it. A tag
    // without one leaves it undefined, and no tilt is set.
    tag.gathered.tilt ??= newTilt()
    // Scales are given as a change from full size, hence their base of 100: startScaleX="-20" is
    // stored as 80.
    tag.gathered.tilt[side][field] = base + value
    return true
  })

/** A ring of marks has such an angle itself, a hand turns between both. */
const readAngle = (edge: 'start_angle' | 'end_angle', indexProperty: 'rangeStart' | 'rangeEnd') =>
  readNumber<OpenTag>((tag, value) => {
    const index = tag.element.categories.index?.properties
    // The value goes back to text because the hand's reader expects an attribute and parses it
    // again. That reader also rejects tags other than `hand`.
    return index ? setValue(index[indexProperty], value) : gatherHandRange(edge)(tag, String(value))
  })

const ATTRIBUTES: Readonly<Record<string, ReadAttribute<OpenTag>>> = {
  type: setName,
  id: setName,
  visible: ({ element }, value) => {
    // Any text other than "false" counts as true here, and likewise for `locked` and
    // `fixed_ratio`.
    element.visible = value !== 'false'
    return true
  },
  locked: ({ element }, value) => {
    element.lock = value !== 'false'
    return true
  },

  x: readPosition('x'),
  y: readPosition('y'),
  merged_x: readPosition('x'),
  merged_y: readPosition('y'),
  expr_x: readPositionExpression('x'),
  expr_y: readPositionExpression('y'),
  width: readSize('width'),
  height: readSize('height'),
  merged_width: readSize('width'),
  merged_height: readSize('height'),
  fixed_ratio: ({ element }, value) => setValue(element.categories.dimension?.properties.link, value !== 'false'),
  angle: readAnimated(
    ({ categories }) => categories.rotate?.properties.rotation,
    readNumber(({ element }, angle) => setValue(element.categories.rotate?.properties.rotation, angle)),
  ),
  pivot_x: gatherPivot('x'),
  pivot_y: gatherPivot('y'),

  r: gatherColor('r'),
  g: gatherColor('g'),
  // On an image `b` sets the `l` of the adjustment, while `r`, `g` and `a` still go to the colour.
  // So an image with r="9" and b="7" keeps 255 as its blue.
  b: (tag, value) => (tag.element.categories.image ? gatherAdjustment('l') : gatherColor('b'))(tag, value),
  a: readAnimated(({ categories }) => categories.color?.properties.color, gatherColor('a')),
  h: gatherAdjustment('h'),
  s: gatherAdjustment('s'),
  // The value passed in is not used: both calls work from the node, and the stored value is the
  // image's address, not its name.
  name: ({ face, node, element }) =>
    getImageName(node) !== undefined &&
    setValue(element.categories.image?.properties.image, getImageAddress(face, node)),
  repeat: ({ element }, value) => {
    if (value !== '-1') {
      logSkipped('Please check. The value of repeat attribute is not converted:', value)
    }
    // Whatever count the file gives, the animation repeats forever; the log line above is the one
    // trace of another count.
    return setValue(element.categories.animation?.properties.repeat, 'forever')
  },
  number: readNumber(({ element }, number) => setValue(element.categories.index?.properties.number, number)),

  start_angle: readAngle('start_angle', 'rangeStart'),
  end_angle: readAngle('end_angle', 'rangeEnd'),
  start_value: gatherHandRange('start_value'),
  end_value: gatherHandRange('end_value'),
  tension: readNumber(({ element }, strength) => {
    // The four properties belong to one category and are present or missing together, so the last
    // result can answer for all of them.
    const rotation = element.categories.rotation?.properties
    setValue(rotation?.movement, 'tension')
    setValue(rotation?.tensionDuration, DEFAULT_TENSION_DURATION)
    setValue(rotation?.tensionFunction, getCubicBezier(strength, DEFAULT_TENSION_DURATION))
    return setValue(rotation?.tensionStrength, strength)
  }),
  // A frequency that is not among the known types falls back to '15', so "7" is stored as '15'.
  frequency: ({ element }, value) =>
    setValue(element.categories.rotation?.properties.sweepFrequency, isSweepFrequencyType(value) ? value : '15'),
  // A digital clock keeps its time zone in its own category, a hand in its rotation; the clock is
  // tried first.
  timezone: ({ element: { categories } }, value) =>
    setValue((categories.digitalClockType ?? categories.rotation)?.properties.timezone, value),

  ...TEXT_ATTRIBUTES,
  ...TAP_ATTRIBUTES,

  startRange: gatherTilt('negative', 'range'),
  endRange: gatherTilt('positive', 'range'),
  startAngle: gatherTilt('negative', 'rotation'),
  endAngle: gatherTilt('positive', 'rotation'),
  startPositionX: gatherTilt('negative', 'displacementX'),
  endPositionX: gatherTilt('positive', 'displacementX'),
  startPositionY: gatherTilt('negative', 'displacementY'),
  endPositionY: gatherTilt('positive', 'displacementY'),
  startScaleX: gatherTilt('negative', 'dimensionWidth', 100),
  endScaleX: gatherTilt('positive', 'dimensionWidth', 100),
  startScaleY: gatherTilt('negative', 'dimensionHeight', 100),
  endScaleY: gatherTilt('positive', 'dimensionHeight', 100),
  startOpacity: gatherTilt('negative', 'opacity'),
  endOpacity: gatherTilt('positive', 'opacity'),
}
