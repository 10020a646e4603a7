import type { PayloadAction } from '@reduxjs/toolkit'

/** Makes the `set` of a slice: `set('field')` is a reducer that stores the payload as it comes. */
export const makeSetter =
  <State>() =>
  <Field extends keyof State>(field: Field) =>
  (state: State, { payload }: PayloadAction<State[Field]>): void => {
    state[field] = payload
  }
