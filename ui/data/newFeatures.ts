import { version } from '../../package.json'
import { deepFreeze } from '../../share/util/deepFreeze'

/** A new feature. `olzVersion` is the version of the editor that brought it. */
type FeatureDescription = { title: string; content: string; olzVersion: number }

/** The additions of the latest watch face format, by the names under which the writer finds them in a document. */
export const DWF_FEATURE_DESC = deepFreeze({
  Weather: describe('Weather: ', 'Tags and Forecast Functions'),
  ICUTextV2: describe('ICU Date and Time Component: ', 'Last updated(Weather), Hour and Day in Time Source'),
  SweepV2: describe(
    'Analog Clock Component: ',
    "'Sweep' of Movement Effect and 'Sync to Device' of Update frequency in Second Hands\n    Setting",
  ),
  ComplicationSupportedTypeV2: describe(
    'New Complication Data Type: ',
    'GoalProgress and WeightedElements Complication Type',
  ),
  firstDayOfWeek: describe('First Day of Week: ', 'FIRST_DAY_WEEK Tags'),
  HeartRate: describe('System Provider of Complication Slot: ', 'Heart rate'),
})

function describe(title: string, content: string): FeatureDescription & { dwfVersion: number } {
  return { title, content, olzVersion: 1.7, dwfVersion: 2 }
}

/** Further additions of recent versions of the editor. */
export const OLZ_FEATURE_DESC: Readonly<Record<string, FeatureDescription>> = deepFreeze({
  MinSDK33: {
    title: 'Min SDK 33',
    content: 'Min SDK version for all projects is set to 33 or higher from 1.8 Olzara.',
    olzVersion: 1.8,
  },
  TargetAPI34: { title: 'Target API 35', content: 'Support Target API level 35.', olzVersion: 1.8 },
  EdgeComplicationslot: {
    title: 'Edge Complication slot',
    content: 'Support Edge Complication slot.',
    olzVersion: 1.8,
  },
  FontstyleforDigitalClock: {
    title: 'Font style for Digital Clock',
    content: 'Support Font style for Digital Clock in Style tab.',
    olzVersion: 1.8,
  },
  CopyandPasteImagesfromClipboard: {
    title: 'Copy and Paste Images from Clipboard',
    content: 'Support copy and paste functionality for images using clipboard.',
    olzVersion: 1.8,
  },
})

/** The version of the editor without its patch number: 1.8 for "1.8.10". */
const OLZ_CURRENT_VERSION = Number(/^\d+\.\d+/.exec(version)?.[0] ?? 0)

export const NEWS: readonly FeatureDescription[] = [
  ...Object.values(DWF_FEATURE_DESC),
  ...Object.values(OLZ_FEATURE_DESC),
].filter(({ olzVersion }) => olzVersion === OLZ_CURRENT_VERSION)
