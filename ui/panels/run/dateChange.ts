type Day = { YEAR: number; MON: number; DAY_1_31: number }

/** The day becomes the last one of the new month where that is shorter. */
export function getDateChange(date: Day, change: Partial<Day>): Partial<Day> {
  const { YEAR, MON, DAY_1_31 } = { ...date, ...change }
  const last = getLastDay(YEAR, MON)
  return DAY_1_31 > last ? { ...change, DAY_1_31: last } : change
}

export const getLastDay = (year: number, month: number): number => new Date(year, month, 0).getDate()
