import type { PropertyExpression } from './expression'

export type Property<Value = unknown, Expression extends PropertyExpression = PropertyExpression> = {
  value: Value
  expression?: Expression
}
