import type { ProjectDocument } from '../../../share/types/projectDocument'
import { traverse } from '../../../share/util/objects'
import { isStyleGroupInfo } from '../../model/styles/styleGroups'
import { getChildrenElements } from '../../model/tree/sceneLookup'
import { askHost, type Flow } from '../effects'

/** Names of the layers, fonts and style sets that use a missing or damaged file. */
type Incomplete = { missing: string[]; damaged: string[] }

/**
 * Finds the users of files that the open project, in this folder, has lost or has only in part. They are simply not
 * shown, or not published, so that nobody sees why.
 */
export function* findIncomplete(document: ProjectDocument, folder: string): Flow<Incomplete> {
  const users = listUsers(document).map(([name, record]) => ({ name, files: listFiles(record, folder) }))
  const files = [...new Set(users.flatMap(user => user.files))]
  const nameUsers = (found: readonly string[] = []) => {
    const wanted = new Set(found)
    return [...new Set(users.filter(user => user.files.some(file => wanted.has(file))).map(({ name }) => name))]
  }
  return {
    missing: nameUsers(yield* askHost('util:missing-files', files)),
    damaged: nameUsers(yield* askHost('util:damaged-images', files)),
  }
}

function listUsers({ scene, settings, styleGroup }: ProjectDocument): [name: string, record: unknown][] {
  return [
    // Only the first scene is shown.
    ...scene
      .slice(0, 1)
      .flatMap(getChildrenElements)
      .map(({ name, categories }): [string, unknown] => [name, categories]),
    ...settings.customFonts.map((font): [string, unknown] => [font.name, font]),
    ...Object.entries(settings.bitmapFonts),
    ...styleGroup.styleGroups.filter(isStyleGroupInfo).map((set): [string, unknown] => [set.name, set.styleOptions]),
  ]
}

function listFiles(record: unknown, folder: string): string[] {
  const files: string[] = []
  traverse(record, (_record, _key, value) => {
    if (typeof value === 'string' && value.startsWith(folder)) {
      files.push(value)
    }
  })
  return files
}
