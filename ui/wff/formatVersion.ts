import { DWF_LATEST_VERSION } from '../../share/constant/formatVersions'
import type { XmlConversionResult } from '../../share/types/xmlConversion'
import { ConvertedDataSource } from '../data/expression/sourceNames'
import { ConvertedSourceTypeFunction } from './expressions/dataSources'
import { isElement, walk, type XmlElement } from './xml'

/** What the second version of the format added, by the names under which it is explained to the designer. */
export type VersionFeature =
  'Weather' | 'ICUTextV2' | 'SweepV2' | 'ComplicationSupportedTypeV2' | 'firstDayOfWeek' | 'HeartRate'

const WEATHER_SOURCES = [
  ...Object.values(ConvertedDataSource).filter(source => source.startsWith('WEATHER.')),
  ...Object.values(ConvertedSourceTypeFunction),
]

/** `name` is "TAG attribute". For what a CDATA section holds it is empty. */
const CHECKERS: Readonly<Record<VersionFeature, (name: string, value: string) => boolean>> = {
  Weather: (_name, value) => value.includes('WEATHER.') && WEATHER_SOURCES.some(source => value.includes(source)),
  ICUTextV2: (name, value) => name === 'Parameter expression' && /icuText\(\s*"[^"]*"\s*,/.test(value),
  SweepV2: (name, value) => name === 'Sweep frequency' && value === 'SYNC_TO_DEVICE',
  ComplicationSupportedTypeV2: (name, value) =>
    name === 'WeightedStroke colors' ||
    (name === 'ComplicationSlot supportedTypes' && /GOAL_PROGRESS|WEIGHTED_ELEMENTS/.test(value)),
  firstDayOfWeek: (_name, value) => value.includes(ConvertedDataSource.FIRST_DAY_WEEK),
  HeartRate: (name, value) => name === 'DefaultProviderPolicy defaultSystemProvider' && value === 'HEART_RATE',
}
const FEATURES = Object.keys(CHECKERS) as VersionFeature[]
/** One of these stands wherever a feature is used. Few values hold any, and a document has very many. */
const TRACES = new RegExp(
  ['WEATHER', 'icuText', 'SYNC_TO_DEVICE', 'GOAL_', 'WEIGHTED_', ConvertedDataSource.FIRST_DAY_WEEK, 'HEART_RATE'].join(
    '|',
  ),
)

/** The features of the latest version that the document uses. */
export function getVersionNewFeatures(root: XmlElement): VersionFeature[] {
  const found = new Set<VersionFeature>()
  // One pass: what stands between the tags is text for the wearer and names no source.
  for (const node of walk(root)) {
    if (isElement(node)) {
      for (const [name, value] of node.attributes) {
        if (node.tagName === 'WeightedStroke' || TRACES.test(value)) {
          check(`${node.tagName} ${name}`, value)
        }
      }
    } else if (typeof node !== 'string') {
      check('', node.cdata)
    }
  }
  return FEATURES.filter(feature => found.has(feature))

  function check(name: string, value: string): void {
    for (const feature of FEATURES) {
      if (!found.has(feature) && CHECKERS[feature](name, value)) {
        found.add(feature)
      }
    }
  }
}

/** The lowest version of the format that has everything the document uses. */
export function getMinimumXmlVersion(root: XmlElement): XmlConversionResult['xmlVersion'] {
  return getVersionNewFeatures(root).length > 0 ? `${DWF_LATEST_VERSION}` : '1'
}
