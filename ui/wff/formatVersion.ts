import { DWF_LATEST_VERSION } from '../../share/constant/formatVersions'
import type { XmlConversionResult } from '../../share/types/xmlConversion'
import { ConvertedDataSource } from '../data/expression/sourceNames'
import { ConvertedSourceTypeFunction } from './expressions/dataSources'
import { unescapeText } from './xml'

/** Features of the second version of the format, by the names under which they are explained to the designer. */
export type VersionFeature =
  'Weather' | 'ICUTextV2' | 'SweepV2' | 'ComplicationSupportedTypeV2' | 'firstDayOfWeek' | 'HeartRate'

const WEATHER_SOURCES = [
  ...Object.values(ConvertedDataSource).filter(source => source.startsWith('WEATHER.')),
  ...Object.values(ConvertedSourceTypeFunction),
]

/** `name` is "TAG attribute", and empty for the content of a CDATA section. */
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
/** Words of which one stands wherever a feature is used. Few values hold any, and a document has very many. */
const TRACES = new RegExp(
  ['WEATHER', 'icuText', 'SYNC_TO_DEVICE', 'GOAL_', 'WEIGHTED_', ConvertedDataSource.FIRST_DAY_WEEK, 'HEART_RATE'].join(
    '|',
  ),
)

/** A CDATA section, or a tag and its attributes. The text between them is for the wearer. */
const PART = /<!\[CDATA\[(.*?)]]>|<(\w+)((?: \w+="[^"]*")+)/gs
const ATTRIBUTE = / (\w+)="([^"]*)"/g

/** The features of the latest version that a written document uses. */
export function getVersionNewFeatures(xml: string): VersionFeature[] {
  const found = new Set<VersionFeature>()
  for (const [, cdata, tag, attributes = ''] of xml.matchAll(PART)) {
    if (cdata !== undefined) {
      check('', cdata)
    } else if (tag === 'WeightedStroke' || TRACES.test(attributes)) {
      for (const [, name, value = ''] of attributes.matchAll(ATTRIBUTE)) {
        check(`${tag} ${name}`, unescapeText(value))
      }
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
export function getMinimumXmlVersion(xml: string): XmlConversionResult['xmlVersion'] {
  return getVersionNewFeatures(xml).length > 0 ? `${DWF_LATEST_VERSION}` : '1'
}
