/*
 * Checks `icuText` in six languages that have their own names and forms in `DATE_LANGUAGES`.
 */
import { expect, test } from 'vitest'
import { icuText } from '../expression/icuText'

/**
 * The order matches the columns of the wanted texts below.
 */
const SKELETONS = ['EEEEMMMdy', 'MMMMd', 'MMMd', 'dE', 'MMddyy', 'Hmm', 'h', 'MMM']

// The wanted texts are those of `Intl` in Node, which has these languages.
test.each([
  ['sq-AL', 'e enjte, 7 maj 2026', '7 maj', '7 maj', 'enj, 7', '07.05.26', '06:05', '6 p.d.', 'maj'],
  ['be-BY', 'чацвер, 7 мая 2026 г.', '7 мая', '7 мая', '7, чц', '07.05.26', '6:05', '06 AM', 'май'],
  ['is-IS', 'fimmtudagur, 7. maí 2026', '7. maí', '7. maí', 'fim. 7.', '07.05.26', '6:05', '6 f.h.', 'maí'],
  ['ga-IE', 'Déardaoin 7 Beal 2026', '7 Bealtaine', '7 Beal', 'Déar 7', '07/05/26', '6:05', '6 r.n.', 'Beal'],
  ['mk-MK', 'четврток, 7 мај 2026 г.', '7 мај', '7 мај', 'чет., 7', '07.05.26 г.', '6:05', '6 претпл.', 'мај'],
  ['mt-MT', 'Il-Ħamis, 7 ta’ Mej 2026', '7 ta’ Mejju', 'Mej 7', '7, Ħam', '07/05/26', '6:05', '6 AM', 'Mej'],
])('dates in %s are written without the help of the browser', (locale, ...texts) => {
  // Months count from 0, so this is 6 May, 21:05 UTC. Seoul is nine hours ahead, which makes it
  // 06:05 on Thursday, 7 May, and a lost time zone would show in the day too.
  const moment = Date.UTC(2026, 4, 6, 21, 5)
  const written = SKELETONS.map(skeleton => icuText(skeleton, moment, { locale, timeZone: 'Asia/Seoul' }))
  // `\s` also matches no-break spaces, so the kind of space does not matter.
  expect(written.map(text => text.replace(/\s/g, ' '))).toEqual(texts)
})
