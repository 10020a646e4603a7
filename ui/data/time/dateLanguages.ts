/**
 * Holds the words and word orders from which `createDateFormat` writes dates in six languages. It
 * finds an entry by the part of the locale before the first hyphen, so "sq-AL" leads to `sq`. The
 * names stand in one string and are split at a comma with a space, then picked by month or weekday
 * number, so their order and that exact separator matter. The names replace those of a British
 * date, whose parts are then put into the first fitting form.
 */
type Names = Readonly<Record<'long' | 'short' | 'narrow', string>>

/**
 * `forms` need not cover all dates. Where none fits, the British order and punctuation stay and
 * only the names change, as for a numeric date in `ga`. Order matters where two forms have the
 * same fields: in `mt`, "d ta’ MMMM" stands before "MMM d", so a long month gives "7 ta’ Mejju",
 * while a short one fits only the second and gives "Mej 7".
 */
export type DateLanguage = {
  /**
   * Twelve names from January on, used when the date has no day or `monthsOfDays` is absent. In
   * `be`, May alone is "май", but beside a day it is "мая". Numeric months keep their digits.
   */
  months: Names
  /** The names of months beside a day, where they differ. */
  monthsOfDays?: Names
  /** The names of the days, from Sunday on. */
  weekdays: Names
  /**
   * Two texts, for the hours before noon and from noon on: hour 0 takes the first, hour 12 the
   * second. They are split like the names, so neither may itself contain a comma followed by a
   * space.
   */
  dayPeriods: string
  /**
   * The forms of dates that differ from British English: E weekday, d day, M month, y year, H hour, m minute, a day
   * period. HH and mm have two digits, MMM is a name and MMMM a long one. The first form that fits counts.
   */
  forms: readonly string[]
  /** A language that writes numbers alike. */
  numbers: string
}

/** The languages that watches know and browsers do not. */
export const DATE_LANGUAGES: Readonly<Record<string, DateLanguage>> = {
  sq: {
    months: {
      long: 'janar, shkurt, mars, prill, maj, qershor, korrik, gusht, shtator, tetor, nëntor, dhjetor',
      short: 'jan, shk, mar, pri, maj, qer, korr, gush, sht, tet, nën, dhj',
      narrow: 'j, sh, m, p, m, q, k, g, sh, t, n, dh',
    },
    weekdays: {
      long: 'e diel, e hënë, e martë, e mërkurë, e enjte, e premte, e shtunë',
      short: 'die, hën, mar, mër, enj, pre, sht',
      narrow: 'd, h, m, m, e, p, sh',
    },
    dayPeriods: 'p.d., m.d.',
    forms: ['E, d MMM y', 'E, d MMM', 'E, d', 'd.M.y', 'd.M', 'M.y', 'HH:mm'],
    numbers: 'de',
  },
  be: {
    months: {
      long: 'студзень, люты, сакавік, красавік, май, чэрвень, ліпень, жнівень, верасень, кастрычнік, лістапад, снежань',
      short: 'сту, лют, сак, кра, май, чэр, ліп, жні, вер, кас, ліс, сне',
      narrow: 'с, л, с, к, м, ч, л, ж, в, к, л, с',
    },
    monthsOfDays: {
      long: 'студзеня, лютага, сакавіка, красавіка, мая, чэрвеня, ліпеня, жніўня, верасня, кастрычніка, лістапада, снежня',
      short: 'сту, лют, сак, кра, мая, чэр, ліп, жні, вер, кас, ліс, сне',
      narrow: 'с, л, с, к, м, ч, л, ж, в, к, л, с',
    },
    weekdays: {
      long: 'нядзеля, панядзелак, аўторак, серада, чацвер, пятніца, субота',
      short: 'нд, пн, аў, ср, чц, пт, сб',
      narrow: 'н, п, а, с, ч, п, с',
    },
    dayPeriods: 'AM, PM',
    forms: ['E, d MMM y г.', 'd MMMM y г.', 'E, d MMM', 'd, E', 'd.M.y', 'd.M', 'M.y', 'H', 'H:mm', 'HH a'],
    numbers: 'de',
  },
  is: {
    months: {
      long: 'janúar, febrúar, mars, apríl, maí, júní, júlí, ágúst, september, október, nóvember, desember',
      short: 'jan., feb., mar., apr., maí, jún., júl., ágú., sep., okt., nóv., des.',
      narrow: 'J, F, M, A, M, J, J, Á, S, O, N, D',
    },
    weekdays: {
      long: 'sunnudagur, mánudagur, þriðjudagur, miðvikudagur, fimmtudagur, föstudagur, laugardagur',
      short: 'sun., mán., þri., mið., fim., fös., lau.',
      narrow: 'S, M, Þ, M, F, F, L',
    },
    dayPeriods: 'f.h., e.h.',
    forms: ['E, d. MMM y', 'd. MMM y', 'E, d. MMM', 'd. MMM', 'E d.', 'd.M.y', 'd.M.', 'M. y', 'H:mm'],
    numbers: 'de',
  },
  ga: {
    months: {
      long: 'Eanáir, Feabhra, Márta, Aibreán, Bealtaine, Meitheamh, Iúil, Lúnasa, Meán Fómhair, Deireadh Fómhair, Samhain, Nollaig',
      short: 'Ean, Feabh, Márta, Aib, Beal, Meith, Iúil, Lún, MFómh, DFómh, Samh, Noll',
      narrow: 'E, F, M, A, B, M, I, L, M, D, S, N',
    },
    weekdays: {
      long: 'Dé Domhnaigh, Dé Luain, Dé Máirt, Dé Céadaoin, Déardaoin, Dé hAoine, Dé Sathairn',
      short: 'Domh, Luan, Máirt, Céad, Déar, Aoine, Sath',
      narrow: 'D, L, M, C, D, A, S',
    },
    dayPeriods: 'r.n., i.n.',
    forms: ['E d MMM y', 'E d MMM'],
    numbers: 'en',
  },
  mk: {
    months: {
      long: 'јануари, февруари, март, април, мај, јуни, јули, август, септември, октомври, ноември, декември',
      short: 'јан., фев., мар., апр., мај, јун., јул., авг., сеп., окт., ное., дек.',
      narrow: 'ј, ф, м, а, м, ј, ј, а, с, о, н, д',
    },
    weekdays: {
      long: 'недела, понеделник, вторник, среда, четврток, петок, сабота',
      short: 'нед., пон., вто., сре., чет., пет., саб.',
      narrow: 'н, п, в, с, ч, п, с',
    },
    dayPeriods: 'претпл., попл.',
    forms: [
      'E, d MMM y г.',
      'd MMM y г.',
      'MMM y г.',
      'E, d MMM',
      'E, d',
      'd.M.y г.',
      'd.M',
      'M.y г.',
      'y г.',
      'H',
      'H:mm',
    ],
    numbers: 'de',
  },
  mt: {
    months: {
      long: 'Jannar, Frar, Marzu, April, Mejju, Ġunju, Lulju, Awwissu, Settembru, Ottubru, Novembru, Diċembru',
      short: 'Jan, Fra, Mar, Apr, Mej, Ġun, Lul, Aww, Set, Ott, Nov, Diċ',
      narrow: 'Jn, Fr, Mz, Ap, Mj, Ġn, Lj, Aw, St, Ob, Nv, Dċ',
    },
    weekdays: {
      long: 'Il-Ħadd, It-Tnejn, It-Tlieta, L-Erbgħa, Il-Ħamis, Il-Ġimgħa, Is-Sibt',
      short: 'Ħad, Tne, Tli, Erb, Ħam, Ġim, Sib',
      narrow: 'Ħd, Tn, Tl, Er, Ħm, Ġm, Sb',
    },
    dayPeriods: 'AM, PM',
    forms: ['E, d ta’ MMM y', 'd ta’ MMM y', 'E, d ta’ MMM', 'd ta’ MMMM', 'MMM d', 'd, E', 'H:mm'],
    numbers: 'en',
  },
}
