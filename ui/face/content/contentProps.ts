/*
 * Joins an element's id with the surroundings it is drawn in.
 */
import type { Surroundings } from '../values/surroundings'

export type ContentProps = { id: string; around: Surroundings }
