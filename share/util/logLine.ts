export type LogSource = { label: 'main' | 'renderer'; version?: string }

/** A line such as "[OLZ-1.8.10][main][12/22/26, 18:30:00] saveProject(project.ts:12)] " and the values. */
export function makeLogLine({ label, version }: LogSource, frame: string | undefined, values: unknown[]): string {
  const product = version ? `OLZ-${version}` : 'OLZ'
  return `[${product}][${label}][${describeNow()}] ${describeFrame(frame)} ${formatValues(values)}`
}

let dateFormat: Intl.DateTimeFormat | undefined

/**
 * The date in the order of the machine's language, but in digits and years that support can read everywhere. The first
 * call loads much, for which a start has no time.
 */
function describeNow(): string {
  const twoDigits = '2-digit'
  dateFormat ??= new Intl.DateTimeFormat(undefined, {
    numberingSystem: 'latn',
    calendar: 'gregory',
    year: twoDigits,
    month: twoDigits,
    day: twoDigits,
    hour: twoDigits,
    minute: twoDigits,
    second: twoDigits,
    hourCycle: 'h23',
  })
  return dateFormat.format(new Date())
}

/** Takes one line of an error's stack, such as "at Store.save (file:///app/store.js:12:3)". */
function describeFrame(frame = ''): string {
  const [, name = '', file, line] = frame.match(/^\s*at (?:async )?(?:(.*) \()?(.*?):(\d+):\d+\)?$/) ?? []
  if (!file) {
    return '[()]'
  }
  const functionName = name.includes('<anonymous>') ? '' : name.replace(/ \[as .*/, '').replace(/^.*[. ]/, '')
  return `[${functionName}(${file.replace(/[?#].*/, '').replace(/^.*[/\\]/, '')}:${line})]`
}

/** Fills the places of the first value, such as "%s" and "%d", and adds the rest. */
function formatValues([first, ...rest]: unknown[]): string {
  if (typeof first !== 'string') {
    return [first, ...rest].map(formatValue).join(' ')
  }
  const filled = first.replace(/%[sdifjoO%]/g, place => {
    if (place === '%%') {
      return '%'
    }
    if (rest.length === 0) {
      return place
    }
    const value = rest.shift()
    if (place === '%d' || place === '%f') {
      return String(Number(value))
    }
    return place === '%i' ? String(Math.trunc(Number(value))) : formatValue(value)
  })
  return [filled, ...rest.map(formatValue)].join(' ')
}

function formatValue(value: unknown): string {
  if (value instanceof Error) {
    return value.stack ?? String(value)
  }
  if (typeof value !== 'object' || value === null) {
    return String(value)
  }
  try {
    return JSON.stringify(value)
  } catch {
    return String(value) // a record that holds itself
  }
}
