// Labels and skeletons. A label is only a hint: the locale decides about order, separators and the 12-hour clock.
const ROWS = [
  ['MM/dd/yyyy', 'MMddy'],
  ['MM/dd/yy', 'MMddyy'],
  ['EEEE,MMM d,yyyy', 'EEEEMMMdy'],
  ['EEEE,MMM d,yy', 'EEEEMMMdyy'],
  ['MMMM d', 'MMMMd'],
  ['MMM d', 'MMMd'],
  ['E, MMMM d', 'MMMMdE'],
  ['E, MMM d', 'MMMdE'],
  ['d E', 'dE'],
  ['EEEEE', 'EEEEE'],
  ['d', 'd'],
  ['HH', 'H'],
  ['HH : MM', 'Hmm'],
  ['HH (AM/PM)', 'h'],
] as const

/** The forms of a date element. `value` is the skeleton that `icuText` takes. */
export const IcuDateFormatOptions = ROWS.map(([label, value]) => ({ label, value }))
