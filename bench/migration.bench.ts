import { isLeft } from '../share/util/either'
import { deepClone } from '../share/util/objects'
import { oldProjects } from '../ui/flow/migration/fixtures/projects'
import { project } from '../ui/flow/migration/fixtures/storedElements'
import { migrateDocument } from '../ui/flow/migration/migrateDocument'
import { getChildrenElements } from '../ui/model/tree/sceneLookup'
import { measure, type Report } from './measure'

const ELEMENTS = 300

export default function benchMigration(report: Report): void {
  const old = makeOldProject()
  const current = migrate(old)
  const count = getChildrenElements(current.scene[0] as never).length
  report(
    `a document of the oldest version is copied, which becomes ${count} elements`,
    measure(40, () => deepClone(old)),
  )
  report(
    'a document of the oldest version is migrated',
    measure(40, () => migrate(old)),
    60,
  )
  report(
    "a document of today's version is migrated",
    measure(200, () => migrate(current)),
    3,
  )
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
