import { isLeft } from '../share/util/either'
import { log } from '../share/util/log'
import { deepClone } from '../share/util/objects'
import { oldProjects } from '../ui/flow/migration/fixtures/projects'
import { project } from '../ui/flow/migration/fixtures/storedElements'
import { migrateDocument } from '../ui/flow/migration/migrateDocument'
import { getChildrenElements } from '../ui/model/tree/sceneLookup'
import { measure } from './measure'

const ELEMENTS = 300

export default function benchMigration(report: (line: string) => void): void {
  const silenced = log.info
  log.info = () => {}
  const old = makeOldProject()
  const current = migrate(old)
  const count = getChildrenElements(current.scene[0] as never).length
  report(`a project of the oldest version, which becomes ${count} elements, is brought up (at most 60 ms)`)
  report(`  its document only copied: ${measure(40, () => deepClone(old))}`)
  report(`  migrated:                 ${measure(40, () => migrate(old))}`)
  report(`one of today's version (at most 3 ms): ${measure(200, () => migrate(current))}`)
  log.info = silenced
}

function migrate(stored: unknown) {
  const migration = migrateDocument(stored, { projectName: 'Face', projectDir: '/faces' })
  if (isLeft(migration)) {
    throw new Error(migration.left)
  }
  return migration.right.document
}

/** All kinds of old elements over and over, and ten complications. */
function makeOldProject() {
  const list = (version: keyof typeof oldProjects) =>
    oldProjects[version].scene.flatMap(({ child }) => child as { type: string }[])
  const complications = list('1.110305').filter(({ type }) => type === 'complicationGroup')
  const children = Array.from({ length: ELEMENTS }, (_, index) => {
    const kinds = index % 30 ? list('1.106') : complications
    return { ...deepClone(kinds[index % kinds.length]), id: `element ${index}` }
  })
  return project('1.106', children)
}
