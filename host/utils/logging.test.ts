import { mkdirSync, readdirSync, readFileSync, writeFileSync } from 'node:fs'
import path from 'node:path'
import { expect, test } from 'vitest'
import { createProjectFolders } from '../project/projectFixture'
import { writeLogLine } from './logging'
import { getDumpFolder } from './systemFolders'

test('a failure that comes again and again does not fill the disk', async () => {
  const { remove } = await createProjectFolders()
  mkdirSync(getDumpFolder(), { recursive: true })
  for (const round of ['first', 'second']) {
    writeFileSync(path.join(getDumpFolder(), 'main.log'), round.padEnd(11 << 20))
    writeLogLine('main', 'next')
    writeLogLine('main', 'last')
    expect(readdirSync(getDumpFolder())).toEqual(['main.log', 'main.old.log'])
    expect(readFileSync(path.join(getDumpFolder(), 'main.log'), 'utf8')).toBe('next\nlast\n')
    expect(readFileSync(path.join(getDumpFolder(), 'main.old.log'), 'utf8')).toMatch(round)
  }
  await remove()
})
