import type { ProjectBuildData, StringResourceTable } from '../../../share/types/projectDocument'
import type { StyleGroupEntry } from '../../../share/types/styleGroup'
import { convertToStringResourceId, getAppLabelStringResourceId } from '../../../share/util/textIds'
import { THEME_COLOR_STRING_RESOURCE_ID } from '../../data/texts/systemTexts'
import { isStyleGroupInfo } from '../../model/styles/styleGroups'
import { getBuildInitialState } from '../../store/build'
import type { LabeledBuildData, StoredDocument } from './storedRecords'

/** Name and folder of a project. */
export type ProjectPlace = { projectName: string; projectDir: string }

type Texts = Record<string, string>

/** Names of style sets have become Text IDs. A name that can't become one gets a numbered ID. */
export function nameStyleSets(entries: readonly StyleGroupEntry[]): { entries: StyleGroupEntry[]; texts: Texts } {
  const texts: Texts = {}
  const named = entries.map((entry, index) => {
    if (!isStyleGroupInfo(entry)) {
      return { ...entry, stringResId: THEME_COLOR_STRING_RESOURCE_ID }
    }
    const id = convertToStringResourceId(entry.name, { toUpperCase: true, type: 'STYLE', prefix: 'ID' })
    const stringResId = id === 'ID_TEMPORARY_STYLE' ? `${id}_${index + 1}` : id
    texts[stringResId] = entry.name ?? ''
    return { ...entry, stringResId }
  })
  return { entries: named, texts }
}

/** The app's name, also in other languages, has become a Text ID. */
export function nameApp(
  stored: StoredDocument['buildData'],
  { projectName, projectDir }: ProjectPlace,
): { buildData: ProjectBuildData; texts: StringResourceTable } {
  // Missing values must not stay those of the project before.
  const initial = getBuildInitialState(projectName, projectDir)
  if (stored && !isLabeled(stored)) {
    return { buildData: { ...initial, ...stored }, texts: { default: {} } }
  }
  const old = stored ?? { ...initial, appLabel: projectName }
  const { appLabel: label, localizationArray = [], localizationVisible: _, ...known }: LabeledBuildData = old
  const stringResId = getAppLabelStringResourceId(label)
  const translations = localizationArray.map(({ key, value }) => [key.replace('-', '_'), { [stringResId]: value }])
  return {
    buildData: { ...initial, ...known, appLabel: { stringResId } },
    texts: { default: { [stringResId]: label }, ...Object.fromEntries(translations) },
  }
}

const isLabeled = (stored: ProjectBuildData | LabeledBuildData): stored is LabeledBuildData =>
  typeof stored.appLabel === 'string'
