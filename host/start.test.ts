import {
  copyFileSync,
  existsSync,
  mkdirSync,
  mkdtempSync,
  readdirSync,
  readFileSync,
  rmSync,
  writeFileSync,
} from 'node:fs'
import { tmpdir } from 'node:os'
import path from 'node:path'
import sharp from 'sharp'
import { expect, test } from 'vitest'
import { openLauncher, startRealApp } from '../scripts/realApp'

test('the application runs once, and closing asks the page and leaves nothing behind', async () => {
  const app = await startRealApp({ secondArgs: ['/faces/Early.olz'] })
  try {
    const refuseFile = () => app.page.getByRole('dialog', { name: 'Warning' }).getByRole('button').click()
    await openLauncher(app)
    await refuseFile() // there is no such file
    expect(await app.startAgain('/faces/Tide.olz')).toBe(0)
    await refuseFile()
    writeFileSync(path.join(app.home, 'Tide.olz'), 'normal_watchface')
    // A run over projects needs the application for itself.
    expect(await app.startAgain('--test', `--olz=${app.home}`, `--out=${app.home}`)).toBe(1)

    const pageLog = path.join(app.home, '.config', 'Olzara', 'dump', 'renderer.log')
    expect(readFileSync(pageLog, 'utf8')).toContain('[RENDERER] dump is true')

    const temporary = path.join(app.home, '.config', '.Olzara', '123')
    mkdirSync(temporary, { recursive: true })
    const ended = new Promise(resolve => app.host.once('exit', resolve))
    await app.page.getByRole('button', { name: 'Close' }).click()
    expect(await ended).toBe(0)
    expect(existsSync(path.dirname(temporary))).toBe(false)
  } finally {
    await app.stop()
  }
})

test('a run over a folder of projects needs no designer, and a damaged one does not stop it', async () => {
  const folder = mkdtempSync(path.join(tmpdir(), 'run-'))
  const samples = path.join('tools', 'olz_samples')
  const [first = '', second = ''] = readdirSync(samples)
  copyFileSync(path.join(samples, first), path.join(folder, 'A.olz'))
  writeFileSync(path.join(folder, 'B.olz'), 'a damaged archive, normal_watchface')
  copyFileSync(path.join(samples, second), path.join(folder, 'C.olz'))
  const app = await startRealApp({ args: ['--test', `--olz=${folder}`, `--out=${folder}`] })
  try {
    const ended = new Promise(resolve => app.host.once('exit', resolve))
    expect(await app.startAgain('/faces/Tide.olz')).toBe(1)
    expect(await ended).toBe(1)
    const results = ['A.aod.png', 'A.olz', 'A.preview.png', 'A.xml', 'B.olz']
    expect(readdirSync(folder)).toEqual([...results, 'C.aod.png', 'C.olz', 'C.preview.png', 'C.xml'])
    expect(readFileSync(path.join(folder, 'A.olz'))).toEqual(readFileSync(path.join(samples, first)))
    // No project of the run has joined the designer's recent ones.
    expect(readdirSync(path.join(app.home, '.config', 'Olzara', '.preview')).filter(path.extname)).toEqual([])
    expect(readFileSync(path.join(folder, 'C.xml'), 'utf8')).toMatch(/^<WatchFace width="450"/)
    const [preview, alwaysOn] = await Promise.all(
      ['C.preview.png', 'C.aod.png'].map(name => sharp(path.join(folder, name)).stats()),
    )
    expect(preview?.isOpaque).toBe(false) // its corners are cut
    const getLight = (stats = preview) => stats?.channels.slice(0, 3).reduce((sum, { mean }) => sum + mean, 0) ?? 0
    expect(getLight()).toBeGreaterThan(1.5 * getLight(alwaysOn))
  } finally {
    await app.stop()
    rmSync(folder, { recursive: true })
  }
})
