import { type OpenStory, openStories } from '../scripts/openStory'
import type { Report } from './measure'

/** A message of a bench to the process that prints the table. */
export type Figure = Parameters<Report>

type Bench = (report: Report, openStory: OpenStory) => Promise<void> | void

const [name, address = ''] = process.argv.slice(2)
const { error: complain } = console
const silence = () => {}
// The measured code logs a lot.
Object.assign(console, { log: silence, debug: silence, info: silence, warn: silence, error: silence })

const stories = openStories(address)
try {
  const bench: { default: Bench } = await import(`./${name}.bench.ts`)
  await bench.default((...figure) => process.send?.(figure satisfies Figure), stories.open)
} catch (error) {
  complain(error)
  process.exitCode = 1
}
await stories.stop()
process.disconnect()
