/*
 * Checks which features of the second format version are found in a serialized document, and which
 * documents count as editable or as using the step count. Faces are built as elements and then
 * serialized where the check works on text, so escaping is covered as well.
 */
import { expect, test } from 'vitest'
import { hasStepCount, isEditableWatchface } from './documentFacts'
import { getMinimumXmlVersion, getVersionNewFeatures } from './formatVersion'
import type { Attributes, Tag } from './vocabulary'
import { createCDATASection, createElement, getChildren, serialize } from './xml'

const makeFace = (...parts: [tag: Tag, attributes?: Attributes][]) => {
  const root = createElement('WatchFace')
  for (const [tag, attributes] of parts) {
    root.appendChild(createElement(tag, attributes))
  }
  return root
}

// Neighbouring rows mark the borders: icuText needs the newer version only with a second argument,
// and a slot only with certain types. For WeightedStroke, having the colors attribute is enough,
// even when it is empty.
test.each<[Parameters<typeof makeFace>[0], string[]]>([
  [['Sweep', { frequency: '15' }], []],
  [['Sweep', { frequency: 'SYNC_TO_DEVICE' }], ['SweepV2']],
  [['Transform', { value: '1 > [WEATHER.TEMPERATURE]' }], ['Weather']],
  [['Parameter', { expression: '[WEATHER.DAYS.2.TEMPERATURE_HIGH]' }], ['Weather']],
  [['Parameter', { expression: 'icuText("MMMd")' }], []],
  [['Parameter', { expression: 'icuText("MMMd", [UTC_TIMESTAMP]+1*86400000)' }], ['ICUTextV2']],
  [['WeightedStroke', { colors: '' }], ['ComplicationSupportedTypeV2']],
  [['ComplicationSlot', { supportedTypes: 'SHORT_TEXT RANGED_VALUE' }], []],
  [['ComplicationSlot', { supportedTypes: 'SHORT_TEXT GOAL_PROGRESS' }], ['ComplicationSupportedTypeV2']],
  [['Parameter', { expression: '[FIRST_DAY_OF_WEEK]' }], ['firstDayOfWeek']],
  [['DefaultProviderPolicy', { defaultSystemProvider: 'HEART_RATE' }], ['HeartRate']],
])('%j needs %j', (part, features) => {
  const face = makeFace(part)
  expect(getVersionNewFeatures(serialize(face))).toEqual(features)
  expect(getMinimumXmlVersion(serialize(face))).toBe(features.length > 0 ? '2' : '1')
})

test('only what the watch evaluates counts, also behind a comparison', () => {
  const face = makeFace(['Expression'])
  // Plain text between tags is shown, not evaluated, so a source name in it doesn't count.
  face.appendChild('WEATHER.TEMPERATURE')
  expect(getVersionNewFeatures(serialize(face))).toEqual([])
  // The section holds a bare > before the weather source, so the search must go on to the end of
  // the section.
  getChildren(face)[0]?.appendChild(createCDATASection('([HOUR_0_23] > 3) || ([WEATHER.CONDITION] == 8)'))
  expect(getVersionNewFeatures(serialize(face))).toEqual(['Weather'])
})

test('what the wearer can change makes a face editable', () => {
  // Neither an empty UserConfigurations nor a slot with isCustomizable set to FALSE offers a
  // choice.
  const face = makeFace(['UserConfigurations'], ['ComplicationSlot', { isCustomizable: 'FALSE' }])
  expect(isEditableWatchface(face)).toBe(false)
  getChildren(face)[0]?.appendChild(createElement('ListConfiguration'))
  expect(isEditableWatchface(face)).toBe(true)
  expect(isEditableWatchface(makeFace(['ComplicationSlot', { isCustomizable: 'TRUE' }]))).toBe(true)
  // The source counts only in its brackets.
  expect([hasStepCount('[STEP_PERCENT]'), hasStepCount('STEP_PERCENT')]).toEqual([true, false])
})
