import type { Element } from '../../../share/types/element'
import { makeCustomHand } from './completeElement'
import { makeSlotOfGroup } from './complicationGroups'
import * as rules from './elementRules'
import type { ComplicationGroup } from './storedRecords'

/**
 * The changes of a file version to the elements of older ones. Everything here reads an element as it was stored, so
 * that no version sees the changes of another one.
 */
export type FormatChange = {
  /** The first file version with the change. The application writes it, so the version in `package.json` rises, too. */
  version: number
  rules?: readonly rules.Rule[]
  removed?: { reason: rules.MigrationReason; isGone: (element: Element) => boolean }
  /** `replace` gets an element whose parts have been brought up already. */
  replaced?: { reason: rules.MigrationReason; types: readonly string[]; replace: (element: Element) => Element }
}

export const formatChanges: readonly FormatChange[] = [
  {
    version: 1.107,
    rules: [
      rules.nameImage,
      rules.shortenDirections,
      rules.fitCurvedText,
      rules.setCurve,
      rules.addTrigger,
      rules.addCircle,
    ],
  },
  {
    version: 1.110316,
    rules: [rules.removeHeartRate, rules.raiseSweepFrequency],
    removed: { reason: 'lottie', isGone: rules.isVectorAnimation },
    replaced: {
      reason: 'complicationToSlot',
      types: ['complicationGroup'],
      replace: group => makeSlotOfGroup(group as unknown as ComplicationGroup),
    },
  },
  { version: 1.110501, rules: [rules.setIndexBase] },
  {
    version: 1.1106,
    replaced: {
      reason: 'component',
      types: ['analogHandHour', 'analogHandMin', 'analogHandSec'],
      replace: makeCustomHand,
    },
  },
  // Since then elements have all that their templates have. Older ones are completed, which needs no rule. A template that
  // gets more needs a new version here and in `package.json`, or the files of today count as damaged.
  { version: 1.120714 },
]
