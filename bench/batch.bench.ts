import { mkdtempSync, readdirSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import path from 'node:path'
import { startRealApp } from '../scripts/realApp'
import { type Report, timeOf } from './measure'

const SAMPLES = path.resolve('tools/olz_samples')

/** A run over a folder of projects, without a designer. */
export default async function benchBatch(report: Report): Promise<void> {
  const folder = mkdtempSync(path.join(tmpdir(), 'batch-'))
  const projects = readdirSync(SAMPLES).length
  const whole = await timeOf(async () => {
    const app = await startRealApp({ isSetUp: true, args: ['--test', `--olz=${SAMPLES}`, `--out=${folder}`] })
    await new Promise(resolve => app.host.once('exit', resolve))
    await app.stop()
  })
  const written = readdirSync(folder).filter(name => name.endsWith('.xml')).length
  rmSync(folder, { recursive: true })
  report(
    'a project of a batch, with its share of the start',
    [written === projects ? whole / projects : Number.NaN],
    2000,
  )
}
