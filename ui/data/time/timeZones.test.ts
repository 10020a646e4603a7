/*
 * Checks which zones a property may name, and the offsets and abbreviations found for listed and
 * unlisted zones, on a machine set to Asia/Colombo.
 */
import { expect, test, vi } from 'vitest'
import { convertValidTimeZone, getTimeZoneAbbreviation, getTimeZoneInfos, getTimezoneOffset } from './timeZones'
import { TIMEZONE_DATA } from './timeZoneTable'

// Hoisting sets the zone before the imports run, as the machine's zone is read once and then kept.
vi.hoisted(() => {
  process.env.TZ = 'Asia/Colombo'
})

test('a time-zone property names a zone only when it is listed and not the machine’s own', () => {
  const zones = ['device', '', 'Asia/Colombo', 'Mars/Olympus', 'Asia/Kuching', 'Asia/Tokyo']
  expect(zones.map(convertValidTimeZone)).toEqual([undefined, undefined, undefined, undefined, undefined, 'Asia/Tokyo'])
  // Colombo is 5.5 hours ahead, and Math.round(-5.5) gives -5, not -6.
  expect(getTimezoneOffset()).toBe(-5)
})

test('every listed zone is known to the platform', () => {
  const unknown = TIMEZONE_DATA.slice(1).filter(({ value }) => convertValidTimeZone(value) !== value)
  // Colombo is missing only because the machine's own zone converts to undefined.
  expect(unknown.map(({ value }) => value)).toEqual(['Asia/Colombo'])
})

// Kuching has equal offsets in January and July, so asking for summer time adds an hour: 8 and 9.
test.each([
  ['Europe/Berlin', true, 1, 2, 'CET'],
  ['Asia/Kuching', false, 8, 8, 'MYT'],
  ['Asia/Kuching', true, 8, 9, 'MYT'],
  ['America/Boise', true, -7, -6, 'MST'],
  ['Australia/Lord_Howe', true, 10.5, 11, 'LHST'],
  ['Asia/Kathmandu', false, 5.75, 5.75, 'NPT'],
  ['Etc/GMT-9', false, 9, 9, 'GMT'],
])(
  '%s with summer time %s has the offsets %d and %d and is called %s',
  (zone, isDst, offset, offsetDst, abbreviation) =>
    expect(getTimeZoneInfos(zone, isDst)).toMatchObject({ offset, offsetDst, abbreviation }),
)

test.each([
  ['Europe/Kyiv', false, 'EET'],
  ['Pacific/Rarotonga', false, 'CKT'],
  ['America/Los_Angeles', true, 'PDT'],
])('the abbreviation of %s, in summer time %s, is %s', (zone, daylight, abbreviation) =>
  expect(getTimeZoneAbbreviation(zone, daylight)).toBe(abbreviation),
)
