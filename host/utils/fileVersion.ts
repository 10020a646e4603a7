import type { Stats } from 'node:fs'

/**
 * A text that changes with the content of a file. The time alone would miss the second of two saves, because a disk's
 * clock stands still for some milliseconds. Each file that is written beside the one it replaces has a number of its
 * own.
 */
export const getFileVersion = ({ ino, size, mtimeMs }: Stats): string => [ino, size, mtimeMs].join('-')
