import type { RootState } from '../rootReducer'

/** Makes the `read` of one record of the state: `read('field')` is the selector of a field. */
export const makeReader =
  <Fields>(getRecord: (state: RootState) => Fields) =>
  <Field extends keyof Fields>(field: Field) =>
  (state: RootState): Fields[Field] =>
    getRecord(state)[field]
