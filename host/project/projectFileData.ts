import type { Stats } from 'node:fs'
import { stat } from 'node:fs/promises'
import type { ProjectInfo, ProjectListItem, ProjectSortKey, ProjectSortOrder } from '../../share/types/project'
import { printError } from '../../share/util/errors'
import { expectAnswer } from '../utils/silentDisks'
import { getArchivePath } from './archiveFormat'
import { readCreationTimes } from './creationTimes'

/** Ascending puts the newest and the largest first, and names from A to Z. Drops items whose archive is gone. */
export async function sortProjectList(
  list: readonly ProjectListItem[],
  key: ProjectSortKey,
  order: ProjectSortOrder,
): Promise<ProjectListItem[]> {
  const getCreationTime = await readCreationTimes()
  const examined = await Promise.all(
    list.map(async (item): Promise<Entry | undefined> => {
      const file = await examine(item.projectInfo)
      return file && { item, file, created: getCreationTime(file) }
    }),
  )
  const sign = order === 'ascending' ? 1 : -1
  const compare = COMPARISONS[key]
  return examined
    .filter(entry => entry !== undefined)
    .sort((a, b) => (compare ? sign * compare(a, b) : 0))
    .map(({ item }) => item)
}

type Entry = { item: ProjectListItem; file: Stats; created: number }

const getName = ({ item }: Entry) => item.projectInfo.projectName.toLowerCase()
const byModification = (a: Entry, b: Entry) => b.file.mtimeMs - a.file.mtimeMs

const COMPARISONS: Partial<Record<string, (a: Entry, b: Entry) => number>> = {
  'last opened': byModification,
  'date modified': byModification,
  size: (a, b) => b.file.size - a.file.size,
  'date created': (a, b) => b.created - a.created,
  name: (a, b) => (getName(a) < getName(b) ? -1 : getName(a) > getName(b) ? 1 : 0),
}

/** The text beside a project in the launcher's list: its size, a date, or how long ago it changed. */
export async function getFileData(project: ProjectInfo, key: ProjectSortKey): Promise<string | undefined> {
  return describeFile(project, key, await readCreationTimes())
}

/** The same for one of many projects, whose times of creation are read once. */
export async function describeFile(
  project: ProjectInfo,
  key: ProjectSortKey,
  getCreationTime: (file: Stats) => number,
): Promise<string | undefined> {
  const file = await examine(project)
  if (!file) {
    return undefined
  }
  if (key === 'size') {
    return describeSize(file.size)
  }
  if (key === 'date created') {
    return describeDate(new Date(getCreationTime(file)))
  }
  return key === 'date modified' ? describeDate(file.mtime) : describeAge(Date.now() - file.mtimeMs)
}

async function examine({ projectDir, projectName }: ProjectInfo): Promise<Stats | undefined> {
  try {
    await expectAnswer(projectDir)
    return await stat(getArchivePath({ dirPath: projectDir, projectName }))
  } catch (error) {
    printError(error)
    return undefined
  }
}

const UNITS = ['B', 'kB', 'MB', 'GB']

export function describeSize(bytes: number): string {
  const getSize = (step: number) => Number((bytes / 1000 ** step).toFixed(1))
  let step = 0
  // The size is compared as it is written: 999.96 kB are 1 MB.
  while (getSize(step) >= 1000 && step < UNITS.length - 1) {
    step++
  }
  return `${getSize(step)} ${UNITS[step]}`
}

function describeDate(date: Date): string {
  const parts = [date.getFullYear() % 100, date.getMonth() + 1, date.getDate()]
  return parts.map(part => String(part).padStart(2, '0')).join('-')
}

const AGES = [
  ['year', 31_557_600],
  ['month', 2_629_800],
  ['week', 604_800],
  ['day', 86_400],
  ['hour', 3600],
  ['minute', 60],
] as const

export function describeAge(milliseconds: number): string {
  const seconds = milliseconds / 1000
  const unit = AGES.find(([, length]) => seconds >= length)
  if (!unit) {
    return 'just now'
  }
  return new Intl.RelativeTimeFormat('en').format(-Math.floor(seconds / unit[1]), unit[0])
}
