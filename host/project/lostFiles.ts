import { readdir } from 'node:fs/promises'
import path from 'node:path'
import type { ProjectReference } from '../../share/types/project'
import { printError } from '../../share/util/errors'
import { getArchivePath, getProjectFileType } from './archiveFormat'
import { importFilesTo } from './archiveReader'
import { noteDamagedArchive } from './otherVersion'
import { copyTemplate } from './temporaryProject'

/**
 * Somebody can clear the application's data while a project is open, or a virus scanner takes a picture away. What the
 * document names is then in the archive alone, and the next save would replace that.
 */
export async function bringBackLostFiles(
  folder: string,
  document: string,
  archive: ProjectReference,
  password: string,
): Promise<void> {
  const files = await readdir(folder, { recursive: true }).catch(() => [])
  const present = new Set(files.map(file => file.replaceAll(path.sep, '/')))
  const named = document.match(/(?<="file:\/\/)res\/[^"\\]+/g) ?? []
  const lost = new Set(named.filter(file => !present.has(file)))
  if (!document || (!lost.size && present.has('res'))) {
    return
  }
  await copyTemplate(path.join(folder, 'res'))
  try {
    const type = await getProjectFileType(getArchivePath(archive))
    if (type !== 'abnormal') {
      await importFilesTo(archive, folder, lost, type === 'encrypt' ? password : '')
    }
  } catch (error) {
    printError(error)
    noteDamagedArchive(archive) // so that the save keeps it
  }
}
