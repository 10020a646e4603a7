// The moments of the moon's phases after Jean Meeus, "Astronomical Algorithms" (1991), chapter 47.
import { memoize } from '../../../share/util/memoize'
import { ARGUMENTS_1, ARGUMENTS_2, PLANETARY_ARGUMENTS } from './moonPhaseTerms'

const DAY = 86_400
const LUNATIONS_PER_CENTURY = 1236.85
const MAX_LUNATIONS = 1000

/** The moments of new moon, first quarter, full moon, last quarter and next new moon, in seconds since 1970. */
type Lunation = readonly [number, number, number, number, number]

export const PHASE_NAMES = [
  'New Moon',
  'Evening Crescent',
  'First Quarter',
  'Waxing Gibbous',
  'Full Moon',
  'Waning Gibbous',
  'Last Quarter',
  'Morning Crescent',
] as const

export function getMoonPhase(milliseconds: number) {
  const position = getMoonPosition(milliseconds / 1000)
  const type = getPhaseType(position)
  return { MOON_TY: type, MOON_TY_NAME: PHASE_NAMES[type] ?? '', MOON_PO: position }
}

/** The type of a phase. The four named moments last one unit of the position each, the times between them six. */
function getPhaseType(position: number): number {
  const quarter = Math.floor((position + 0.5) / 7)
  const isNamedMoment = position + 0.5 - quarter * 7 < 1
  return (quarter * 2 + (isNamedMoment ? 0 : 1)) % 8
}

/** The place in the lunation: 0 at new moon, 7, 14 and 21 at the quarters, up to 28, however long each quarter is. */
function getMoonPosition(seconds: number): number {
  const [newMoon, firstQuarter, fullMoon, lastQuarter, nextNewMoon] = getLunationAround(seconds)
  const length = nextNewMoon - newMoon
  // The lunation is an estimate, so the moment may lie just outside it.
  const bounds = [
    lastQuarter - length,
    newMoon,
    firstQuarter,
    fullMoon,
    lastQuarter,
    nextNewMoon,
    firstQuarter + length,
  ]
  const next = bounds.findIndex((bound, index) => index > 0 && seconds < bound)
  const index = next === -1 ? bounds.length - 1 : next
  const [start = 0, end = 0] = bounds.slice(index - 1)
  return 7 * ((index + 2) % 4) + (7 * (seconds - start)) / (end - start)
}

export function getLunationAround(seconds: number): Lunation {
  const estimate = Math.floor(((seconds / DAY - 10958) / 36525) * LUNATIONS_PER_CENTURY)
  const lunation = getLunation(estimate)
  return lunation[0] < seconds ? lunation : getLunation(estimate - 1)
}

const getLunation = memoize(
  (k: number): Lunation => [
    getPhaseMoment(k),
    getPhaseMoment(k + 0.25),
    getPhaseMoment(k + 0.5),
    getPhaseMoment(k + 0.75),
    getPhaseMoment(k + 1),
  ],
  MAX_LUNATIONS,
)

/** The moment of a phase, in seconds since 1970. */
function getPhaseMoment(k: number): number {
  const seconds = (getPhaseJulianDay(k) - 2440587.5) * DAY - 48
  return seconds - Math.round(seconds / 100_000_000)
}

/**
 * The Julian day of a phase. `k` counts the lunations since the new moon of January 2000; its fraction names the
 * phase: 0.25 first quarter, 0.5 full moon, 0.75 last quarter.
 */
export function getPhaseJulianDay(k: number): number {
  const t = k / LUNATIONS_PER_CENTURY
  const eccentricity = 1 - 0.002516 * t - 0.0000074 * t ** 2
  const sun = 2.5534 + 29.10535669 * k - 0.0000218 * t ** 2 - 0.00000011 * t ** 3
  const moon = 201.5643 + 385.81693528 * k + 0.0107438 * t ** 2 + 0.00001239 * t ** 3 - 0.000000058 * t ** 4
  const latitude = 160.7108 + 390.67050274 * k - 0.0016341 * t ** 2 - 0.00000227 * t ** 3 + 0.000000011 * t ** 4
  const node = 124.7746 - 1.5637558 * k + 0.0020691 * t ** 2 + 0.00000215 * t ** 3
  const mean = 2451550.09765 + 29.530588853 * k + 0.0001337 * t ** 2 - 0.00000015 * t ** 3 + 0.00000000073 * t ** 4

  const sumTerms = (terms: readonly (readonly number[])[]) =>
    terms.reduce((sum, [coefficient = 0, power = 0, f = 0, m = 0, m2 = 0, omega = 0]) => {
      return sum + coefficient * eccentricity ** power * sine(f * latitude + m * sun + m2 * moon + omega * node)
    }, 0)

  const planets = PLANETARY_ARGUMENTS.reduce((sum, [constant, perLunation, perCenturySquared, coefficient]) => {
    return sum + coefficient * sine(constant + perLunation * k + perCenturySquared * t ** 2)
  }, 0)

  const phase = (k - Math.floor(k)) * 4
  if (phase === 0) {
    return mean + planets + sumTerms(ARGUMENTS_1.map(([newMoon, , ...term]) => [newMoon, ...term]))
  }
  if (phase === 2) {
    return mean + planets + sumTerms(ARGUMENTS_1.map(([, fullMoon, ...term]) => [fullMoon, ...term]))
  }

  const quarter =
    0.00306 -
    0.00038 * eccentricity * cosine(sun) +
    0.00026 * cosine(moon) -
    0.00002 * cosine(moon - sun) +
    0.00002 * cosine(moon + sun) +
    0.00002 * cosine(2 * latitude)
  return mean + planets + sumTerms(ARGUMENTS_2) + (phase === 1 ? quarter : -quarter)
}

/** Sine and cosine of degrees. The remainder keeps the precision of large angles. */
const sine = (degrees: number) => Math.sin(((degrees % 360) * Math.PI) / 180)
const cosine = (degrees: number) => Math.cos(((degrees % 360) * Math.PI) / 180)
