/*
 * Builds small functions that each take an element and return one stored property or value. Two
 * factories make most of them: readProperty hands back the property's record, and readValue goes
 * through it to the value inside. Readers made this way throw when the category is absent, while
 * the hand-written group towards the end uses optional chaining and gives undefined, false, 0 or
 * an empty string instead. Nothing is cached or copied, so a result shows the element at the
 * moment of the call, and a returned object is the stored one.
 */
import type { Categories, CategoryKey } from '../../../share/types/category'
import type { Element } from '../../../share/types/element'
import type { Property } from '../../../share/types/property'

// Readers of an element's properties, which save the rest of the system their key paths. The callers know that the
// element has the category; reading another one fails like any missing field.

type Properties<Key extends CategoryKey> = Categories[Key]['properties']
/**
 * The condition is applied to each member of a union, so an optional property of type
 * Property<number> | undefined gives number | undefined. The parameter's name hides TypeScript's
 * own Record within this line.
 */
type ValueOf<Record> = Record extends { value: infer Value } ? Value : undefined

/**
 * Takes the key path first and the element later, so that the path is checked by the compiler
 * once, where the reader is defined. The cast drops the undefined of a missing category: at run
 * time such an element throws a TypeError on "properties", whereas a missing property in an
 * existing category just comes back as undefined.
 */
const readProperty =
  <Key extends CategoryKey, Name extends keyof Properties<Key>>(category: Key, name: Name) =>
  (element: Element): Properties<Key>[Name] =>
    ((element.categories[category] as Categories[Key]).properties as Properties<Key>)[name]

/**
 * The ?. covers a property that the category lacks, which gives undefined. It doesn't cover a
 * missing category, because readProperty has already thrown by then.
 */
const readValue =
  <Key extends CategoryKey, Name extends keyof Properties<Key>>(category: Key, name: Name) =>
  (element: Element) =>
    (readProperty(category, name)(element) as Property | undefined)?.value as ValueOf<Properties<Key>[Name]>

/** The property's own record, into which a caller may write. */
export const getPositionProperty = readProperty('placement', 'position')
/**
 * The result is the whole property, so assigning to its "value" changes the element directly.
 * getDimensionWidth is the reader for the bare number.
 */
export const getWidthProperty = readProperty('dimension', 'width')
export const getHeightProperty = readProperty('dimension', 'height')
export const getScaleProperty = readProperty('dimension', 'scale')
export const getRotationProperty = readProperty('rotate', 'rotation')
export const getPivotProperty = readProperty('rotate', 'pivot')
export const getMatrixProperty = readProperty('matrix', 'matrix')
export const getRadiusProperty = readProperty('corner', 'radius')

/**
 * Unlike the readers made with readValue, this one and the three after it also need the property
 * itself to exist, as they go straight on to its value.
 */
export const getPlacementPositionX = (element: Element): number => getPositionProperty(element).value.x
export const getPlacementPositionY = (element: Element): number => getPositionProperty(element).value.y
/** The pivot, in per cent of the width and of the height. */
export const getRotatePivotX = (element: Element): number => getPivotProperty(element).value.x
export const getRotatePivotY = (element: Element): number => getPivotProperty(element).value.y

export const getDimensionWidth = readValue('dimension', 'width')
export const getDimensionHeight = readValue('dimension', 'height')
export const getDimensionCapStyle = readValue('dimension', 'cap')

/**
 * Reads the category "rotate". Most getRotation... readers further down read "rotation", which is
 * a separate category with its own properties, so the two can't stand in for each other.
 */
export const getRotationValue = readValue('rotate', 'rotation')

export const getMatrixValue = readValue('matrix', 'matrix')

/**
 * Throws for an element without the category "color"; getColorExpression below accepts one.
 */
export const getColorValue = readValue('color', 'color')
export const getBackgroundOpacity = readValue('color', 'backgroundOpacity')

export const getTextValue = readValue('text', 'text')

export const getTextAlign = readValue('textAppearance', 'textAlign')
/**
 * getFontHeight takes the height from this record and falls back to getTextSize when there is no
 * font or its height is 0.
 */
export const getTextFont = readValue('textAppearance', 'font')
export const getTextSize = readValue('textAppearance', 'textSize')
export const getTextApplyBitmapFontSize = readValue('textAppearance', 'applyBitmapFontSize')
export const getTextLetterCase = readValue('textAppearance', 'letterCase')
export const getTextStyle = readValue('textAppearance', 'style')
export const getTextEffect = readValue('textAppearance', 'effect')
export const getTextLetterSpacing = readValue('textAppearance', 'letterSpacing')

/**
 * This "enabled" is a property inside the category. getCategoryEnabled reads the flag on the
 * category itself, and the two can differ.
 */
export const getCurvedTextEnabled = readValue('curvedText', 'enabled')
export const getCurvedTextWidth = readValue('curvedText', 'width')
export const getCurvedTextHeight = readValue('curvedText', 'height')
export const getCurvedTextDirection = readValue('curvedText', 'direction')
export const getCurvedTextStartAngle = readValue('curvedText', 'startAngle')
export const getCurvedTextSweepAngle = readValue('curvedText', 'sweepAngle')
export const getCurvedTextCenterX = readValue('curvedText', 'centerX')
export const getCurvedTextCenterY = readValue('curvedText', 'centerY')

/**
 * Needs the category "image", while getImageValue also accepts elements without it.
 */
export const getAdjustmentColorValue = readValue('image', 'adjustmentColor')

export const getMultimediaValue = readValue('multimedia', 'multimedia')

/**
 * The list as stored, where an image with a frameCount of 3 is a single entry.
 * getAnimationImagesWithFrameCount turns such an entry into three.
 */
export const getAnimationImages = readValue('animation', 'images')
export const getAnimationLoopCount = readValue('animation', 'loopCount')

export const getTriggerPlay = readValue('trigger', 'play')
export const getTriggerDelay = readValue('trigger', 'delay')
export const getTriggerAutoReplay = readValue('trigger', 'autoReplay')
export const getTriggerRepeatDelay = readValue('trigger', 'repeatDelay')
export const getTriggerRewind = readValue('trigger', 'rewind')
export const getTriggerHideBeforePlay = readValue('trigger', 'hideBeforePlay')
export const getTriggerHideAfterPlay = readValue('trigger', 'hideAfterPlay')
export const getTriggerThumbnail = readValue('trigger', 'thumbnail')
export const getTriggerDefaultThumbnail = readValue('trigger', 'defaultThumbnail')
/**
 * The property's name is longer than the reader's: it is stored as "useThumbnailAsIdle".
 */
export const getTriggerUseThumbnail = readValue('trigger', 'useThumbnailAsIdle')

export const getIndexNumber = readValue('index', 'number')
export const getIndexRangeStart = readValue('index', 'rangeStart')
export const getIndexRangeEnd = readValue('index', 'rangeEnd')

export const getRangeMin = readValue('range', 'min')
export const getRangeMax = readValue('range', 'max')
export const getRangeValue = readValue('range', 'value')
export const getRangeLinearDirection = readValue('range', 'linearDirection')
/**
 * The circular readers belong to "range". The arc readers below have similar names but read the
 * category "arc", so a change to one set doesn't show in the other.
 */
export const getRangeCircularRangeStartAngle = readValue('range', 'circularRangeStartAngle')
export const getRangeCircularRangeSweepAngle = readValue('range', 'circularRangeSweepAngle')
export const getRangeCircularDirection = readValue('range', 'circularDirection')
export const getRangeCircularWidth = readValue('range', 'circularWidth')
export const getRangeCircularHeight = readValue('range', 'circularHeight')
export const getRangeCircularCenterX = readValue('range', 'circularCenterX')
export const getRangeCircularCenterY = readValue('range', 'circularCenterY')
export const getRangeUseWeight = readValue('range', 'useWeight')
export const getRangeInterpolate = readValue('range', 'interpolate')

export const getComplicationSlotPreviewDefaultProvider = readValue('complicationSlotPreview', 'defaultProvider')
export const getComplicationSlotPreviewFixedProvider = readValue('complicationSlotPreview', 'fixedProvider')
export const getComplicationSlotPreviewIsFixed = readValue('complicationSlotPreview', 'isFixed')
export const getComplicationSlotPreviewSelectedType = readValue('complicationSlotPreview', 'selectedComplicationType')

/**
 * As with curved text, this is the property and not the category's own flag.
 */
export const getRotationEnabled = readValue('rotation', 'enabled')
export const getRotationSyncWith = readValue('rotation', 'syncWith')
export const getRotationRoundCount = readValue('rotation', 'roundCount')
export const getRotationSubAngle = readValue('rotation', 'subAngle')
export const getRotationStartValue = readValue('rotation', 'startValue')
export const getRotationEndValue = readValue('rotation', 'endValue')
export const getRotationDirection = readValue('rotation', 'direction')
export const getRotationMovement = readValue('rotation', 'movement')
export const getRotationTensionFunction = readValue('rotation', 'tensionFunction')
export const getRotationTensionStrength = readValue('rotation', 'tensionStrength')
export const getRotationTensionDuration = readValue('rotation', 'tensionDuration')
export const getRotationSweepFrequency = readValue('rotation', 'sweepFrequency')
export const getRotationTimezone = readValue('rotation', 'timezone')

/**
 * updateDigitalClockPropertyInfo calls this reader and the next one after it has stored the
 * change, so that the new text follows from the new settings. It checks first that the element is
 * a digital clock, which these readers rely on.
 */
export const getDigitalClockHourFormatValue = readValue('digitalClockType', 'hourFormat')
export const getDigitalClockLeadingZeroValue = readValue('digitalClockType', 'leadingZero')

export const getArcWidth = readValue('arc', 'width')
export const getArcHeight = readValue('arc', 'height')
export const getArcCenterX = readValue('arc', 'centerX')
export const getArcCenterY = readValue('arc', 'centerY')
export const getArcStartAngle = readValue('arc', 'startAngle')
export const getArcSweepAngle = readValue('arc', 'sweepAngle')
export const getArcDirection = readValue('arc', 'direction')

// The following readers also take elements without the category or property.

export const getProgressBarType = (element: Element) => element.categories.progressBarType?.properties.barType.value
/**
 * A missing category, a missing property and a stored 0 all give 0, so the result can't tell
 * whether the element has a thickness.
 */
export const getDimensionThickness = (element: Element): number =>
  element.categories.dimension?.properties.thickness?.value ?? 0
/**
 * The expression sits beside the value in the same property. When the category is missing, ?. ends
 * the whole chain, and the result is undefined.
 */
export const getColorExpression = (element: Element) => element.categories.color?.properties.color.expression
export const getStrokeThicknessValue = (element: Element) => element.categories.stroke?.properties.thickness.value
export const getStrokeColorValue = (element: Element) => element.categories.stroke?.properties.color.value
export const getStrokeColorExpression = (element: Element) => element.categories.stroke?.properties.color.expression
/**
 * This value is a record, not a plain colour. updateEnableApplyThemeColor writes into the same
 * record, so its changes show up here.
 */
export const getStrokeThemeColorValue = (element: Element) => element.categories.stroke?.properties.themeColorInfo.value
/**
 * Not enough alone to tell whether a tap does something: hasAction also asks for the category's
 * flag and for a type other than "none".
 */
export const getActionEnabled = (element: Element) => element.categories.action?.properties.enabled.value
export const getActionType = (element: Element) => element.categories.action?.properties.actionType.value
export const getActionValue = (element: Element) => element.categories.action?.properties.action.value
/**
 * Callers get a string in every case; a missing category, property or value becomes an empty one.
 */
export const getImageValue = (element: Element): string => element.categories.image?.properties.image?.value ?? ''
export const getGyroEnabled = (element: Element) => element.categories.gyro?.properties.enabled.value
/**
 * Returns the axis's property, not its value. Any axis other than "x" leads to "yAxis".
 */
export const getGyroProperty = (element: Element, axis: 'x' | 'y') =>
  element.categories.gyro?.properties[axis === 'x' ? 'xAxis' : 'yAxis']
/**
 * The category is known only at run time and not all categories have a movement, hence the cast to
 * a type where it is optional. Those without one give undefined.
 */
export const getMovement = (element: Element, category: CategoryKey): string | undefined =>
  (element.categories[category]?.properties as { movement?: Property<string> } | undefined)?.movement?.value

/** The category's own flag. Some categories also have a property of that name. */
export const getCategoryEnabled = (element: Element, category: CategoryKey): boolean =>
  !!element.categories[category]?.enabled

/**
 * Looks at the element's own flag only. An element in a hidden group still counts as visible here;
 * shouldHide in elementRules takes the containers into account.
 */
export const isVisible = (element: Element): boolean => element.visible
export const isVisibleOnAod = (element: Element): boolean => element.visibleOnAOD
/**
 * This and the next two are fields of the element itself, outside its categories, and are
 * undefined where the element has none.
 */
export const getComplicationSlotType = (element: Element) => element.complicationSlotType
export const getComplicationSlotPositionType = (element: Element) => element.complicationSlotPosition
export const getComplicationSlotFixedComplicationType = (element: Element) => element.fixedComplicationType

// Other names of the same readers.
export const getX = getPlacementPositionX
/**
 * These are the same function objects under a second name, so they also fail alike: getWidthValue
 * throws without a "dimension" category, while getBarType gives undefined without a
 * "progressBarType".
 */
export const getY = getPlacementPositionY
export const getWidthValue = getDimensionWidth
export const getHeightValue = getDimensionHeight
export const getRotateValue = getRotationValue
export const getBarType = getProgressBarType
