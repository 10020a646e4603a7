import type { PropertyExpression } from './expression'

export type Property<Value = unknown, Expression extends PropertyExpression = PropertyExpression> = {
  value: Value
  expression?: Expression
}

/** One change of one property, as every edit hands it to the central setter. */
export type PropertyUpdateInfo = { id: string; category: string; propName: string; propValue: unknown }
