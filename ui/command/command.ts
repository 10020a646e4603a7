import type { MenuLine } from '../controls/menu/menuLine'

/**
 * Something that the designer can do. Keys, menus and the toolbar are lists of these records, so that it is called
 * the same and does the same everywhere.
 */
export type Command = MenuLine
