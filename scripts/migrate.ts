// Brings the document of an old project up and prints it, with what the designer would be asked about:
// node scripts/run.mjs scripts/migrate.ts PROJECT.olz
// In place of a file it takes the version of a test project, such as 1.106.
import { readFileSync } from 'node:fs'
import path from 'node:path'
import { getEntriesOfProject } from '../host/project/archiveReader'
import { isLeft } from '../share/util/either'
import { OLZ_EXTENSION } from '../share/util/fileTypes'
import { getOwn } from '../share/util/objects'
import { oldProjects } from '../ui/flow/migration/fixtures/projects'
import { migrateDocument } from '../ui/flow/migration/migrateDocument'

const [project] = process.argv.slice(2)
if (!project) {
  console.error(`usage: migrate.ts PROJECT.olz|PROJECT.json, or one of ${Object.keys(oldProjects).join(', ')}`)
  process.exit(2)
}
// Nothing but the document goes to the standard output.
console.info = console.error
const stored = getOwn(oldProjects, project) ?? JSON.parse(await readDocument(project))
const place = { projectName: path.parse(project).name, projectDir: path.dirname(path.resolve(project)) }
const migration = migrateDocument(stored, place)
if (isLeft(migration)) {
  console.error(migration.left)
  process.exit(1)
}
const { document, warning } = migration.right
console.log(JSON.stringify(document, null, 2))
console.error(warning ? `The designer is asked first: ${JSON.stringify(warning)}` : 'Opens without a question.')

async function readDocument(file: string): Promise<string> {
  const { dir, name, ext } = path.parse(path.resolve(file))
  if (ext !== OLZ_EXTENSION) {
    return readFileSync(file, 'utf8')
  }
  const { PROJECT_JSON = '' } = await getEntriesOfProject({ dirPath: dir, projectName: name }, ['PROJECT_JSON'])
  return PROJECT_JSON
}
