import type { Element } from '../../../share/types/element'
import { makeSlotOfGroup } from './complicationGroups'
import * as rules from './elementRules'
import type { ComplicationGroup } from './storedRecords'

/**
 * What a version of the file format changed in the elements of older ones. Everything here reads an element as it was
 * stored, so that no version sees what another one does.
 */
export type FormatChange = {
  version: number
  rules?: readonly rules.Rule[]
  removed?: { reason: rules.MigrationReason; isGone: (element: Element) => boolean }
  /** The parts of the element have been brought up already. */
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
      replace: hand => ({ ...hand, type: 'analogHandCustom' }),
    },
  },
  // The last version whose elements can lack something. Older ones are completed, which needs no rule.
  { version: 1.120714 },
]
