import type { ProjectDocument } from '../../../share/types/projectDocument'
import { OLZ_EXTENSION } from '../../../share/util/fileTypes'
import { askHost, type Flow } from '../effects'
import { findIncomplete } from './missingFiles'

const LOST_FILES_MSG = 'Some of its pictures or fonts can not be read, and are missing.'
const CHANGED_MSG = 'All of its files can still be read.'
const LOST_SETTINGS_MSG = 'Layers that had lost some of their settings have those of a new layer instead.'
const describeDamage = (damage: readonly string[]) =>
  `The project file is damaged. ${damage.join(' ')} Until you save, the file stays as it is.`

/** Losses of the file that was loaded last, a paragraph each. `isMended` tells whether layers lacked settings. */
export function* describeLosses(document: ProjectDocument, folder: string, isMended: boolean): Flow<string[]> {
  const damage = listDamage((yield* askHost('project:damaged-files')) ?? [], isMended)
  return [damage.length > 0 ? describeDamage(damage) : [], yield* describeIncomplete(document, folder)].flat()
}

/** Missing and damaged files of the face in the working copy, which is this folder. */
export function* describeIncomplete(document: ProjectDocument, folder: string): Flow<string[]> {
  const { missing, damaged } = yield* findIncomplete(document, folder)
  return [
    missing.length > 0 ? `Pictures or font files are missing from: ${joinQuoted(missing)}.` : [],
    damaged.length > 0 ? `Pictures are damaged in: ${joinQuoted(damaged)}.` : [],
  ].flat()
}

const joinQuoted = (names: readonly string[]) => names.map(name => `"${name}"`).join(', ')

function listDamage(damagedFiles: readonly string[], isMended: boolean): string[] {
  // A protected archive that somebody has changed is listed itself.
  const areLost = damagedFiles.some(name => !name.endsWith(OLZ_EXTENSION))
  const damage = [areLost ? LOST_FILES_MSG : [], isMended ? LOST_SETTINGS_MSG : []].flat()
  return damage.length === 0 && damagedFiles.length > 0 ? [CHANGED_MSG] : damage
}
