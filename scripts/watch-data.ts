// Prints every simulated value of the watch's data for a moment:
// node scripts/run.mjs scripts/watch-data.ts [MOMENT [LOCALE [ZONE [CALENDAR]]]]
// such as 2026-07-01T09:30:00Z ko-KR Asia/Seoul dangi

// The application's log goes to the standard error, so that the output is JSON alone.
console.info = console.error

const [moment = new Date().toISOString(), locale, timeZone, calendar] = process.argv.slice(2)
const date = new Date(moment)
if (Number.isNaN(date.getTime())) {
  console.error(`not a moment: "${moment}". Write it like 2026-07-01T09:30:00Z.`)
  process.exit(2)
}

const { newDataSources } = await import('../ui/data/dataSources')
const { getTotalTimeInfo } = await import('../ui/data/time/totalTimeInfo')
console.log(JSON.stringify(newDataSources(getTotalTimeInfo(date, { locale, timeZone, calendar })), null, 2))

export {}
