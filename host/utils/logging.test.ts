import { mkdirSync, readdirSync, readFileSync, writeFileSync } from 'node:fs'
import path from 'node:path'
import { expect, test, vi } from 'vitest'
import { createProjectFolders } from '../project/projectFixture'
import { startCrashDumps } from './crashDumps'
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

test('the report of an unexpected failure tells where it came from, and nothing of the environment', async () => {
  const { remove } = await createProjectFolders()
  vi.stubEnv('SECRET_OF_THE_DESIGNER', 'moon')
  const listen = vi.spyOn(process, 'on').mockReturnThis()
  const once = vi.spyOn(process, 'once').mockReturnThis()
  startCrashDumps()
  listen.mockRestore()
  const [, report] = once.mock.lastCall ?? []
  once.mockRestore()
  report?.(new Error('the wheel came off'))
  const [file = ''] = readdirSync(getDumpFolder())
  const text = readFileSync(path.join(getDumpFolder(), file), 'utf8')
  expect(text).toContain('the wheel came off')
  expect(text).not.toContain('SECRET_OF_THE_DESIGNER')
  await remove()
})
