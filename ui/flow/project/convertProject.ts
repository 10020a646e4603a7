import * as effects from 'redux-saga/effects'
import type { ProjectDocument, ProjectSettings } from '../../../share/types/projectDocument'
import { convertToPhone, type LostFeatures } from '../../model/edits/phoneConversion'
import { updateElementMatrixPropertyValue } from '../../model/geometry/containerBounds'
import { moveBy, setSize } from '../../model/geometry/elementPlacement'
import { openDialog } from '../../store/dialogs'
import type { Flow } from '../effects'
import { untilRead } from './questions'

/**
 * Makes the copied document one of the new project's kind. A kind for watches takes it as it is; for a phone it loses
 * what phones lack, which the designer is told, and moves to the middle of the new size.
 */
export function* convertProject(document: ProjectDocument, kind: ProjectSettings): Flow<ProjectDocument> {
  const { profileType, shape, width, height } = kind
  if (profileType !== 'mobile') {
    return document
  }
  const lost: LostFeatures = {
    expressions: new Set(),
    conditionalLines: new Set(),
    timeSources: new Set(),
    sweepFrequencies: new Set(),
  }
  for (const scene of document.scene) {
    convertToPhone(scene, lost)
  }
  yield* openUnsupportedFeaturesWarning(lost)

  // An odd difference loses its half.
  const left = (width - document.settings.width) >> 1
  const top = (height - document.settings.height) >> 1
  if (left || top) {
    for (const scene of document.scene) {
      setSize(scene, width, height)
      for (const element of scene.child) {
        moveBy(element, left, top)
      }
      updateElementMatrixPropertyValue(scene)
    }
  }
  return { ...document, settings: { ...document.settings, profileType, shape, width, height } }
}

/** Tells the designer what phones lack, and waits until that has been read. */
function* openUnsupportedFeaturesWarning(lost: LostFeatures): Flow {
  const items = [
    describeFeatures('Tag expression & Function –', lost.expressions),
    describeFeatures('Conditional line –', lost.conditionalLines),
    lost.expressions.has('[SC_GOAL]') ? 'Project setting – Step goal' : undefined,
    describeFeatures('Time Source of ICU Date and Time  –', lost.timeSources),
    describeFeatures('Sweep Frequency of Second Hand  –', lost.sweepFrequencies),
  ].filter(item => item !== undefined)
  if (items.length === 0) {
    return
  }
  const list = items.map((item, index) => `${index + 1}. ${item}`).join('\n\n')
  const msg = `Some features in your copied project are not supported in plugin project.
Please make sure unsupported features.

${list}
`
  yield effects.put(openDialog('WarningDialog', { msg, size: 'medium' }))
  yield* untilRead('WarningDialog')
}

const describeFeatures = (title: string, found: ReadonlySet<string>): string | undefined =>
  found.size > 0 ? `${title} ${[...found].join(', ')}` : undefined
