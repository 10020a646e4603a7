import type { DataSourceValue, TimeOption } from '../../../share/types/dataSources'
import { printError } from '../../../share/util/errors'
import { isDefined } from '../../../share/util/lists'
import { MAX_DECIMAL_DIGIT, toFixedNumber } from '../../../share/util/math'
import { type EvaluationContext, getExpressionFunction, getTag, isValidArgument, type TagGetter } from './functions'
import { getContentBetweenQuotes } from './quotes'
import { isExpression } from './readableExpressions'
import { parseSyntaxTree, type SyntaxNode, type SyntaxNodeKind } from './syntaxTree'

/** The value of an expression. A boolean counts as 1 or 0, and the type "undefined" stands for no value. */
export type ExpressionValue =
  | { type: 'boolean' | 'number'; value: number }
  | { type: 'string'; value: string }
  | { type: 'undefined'; value?: undefined }

type NodeValue = DataSourceValue | null | undefined
type Node<Kind extends SyntaxNodeKind> = Extract<SyntaxNode, { type: Kind }>

// The operands that have a preview behind a sign or as a condition. Names have none there.
const VALUE_KINDS = [
  'Literal',
  'ArrayExpression',
  'BinaryExpression',
  'UnaryExpression',
  'ConditionalExpression',
  'CallExpression',
]

/** Evaluates an expression. Never throws: one that fails has no value. */
export function calculateExpression(text: string, getTagValue?: TagGetter, timeOption?: TimeOption): ExpressionValue {
  let value: NodeValue
  try {
    value = calculateNode(parseSyntaxTree(text), { text, getTagValue, timeOption })
  } catch (error) {
    reportOnce(text, String(error), () => printError(error, console.warn))
  }
  // An expression that no watch can read, such as [AMPM] == PM ? 1 : 2, must not look right in the editor.
  if (!isExpression(text)) {
    return { type: 'undefined' }
  }
  if (typeof value === 'boolean') {
    return { type: 'boolean', value: Number(value) }
  }
  if (typeof value === 'number') {
    return { type: 'number', value }
  }
  if (typeof value === 'string') {
    return { type: 'string', value }
  }
  return { type: 'undefined' }
}

function calculateNode(expression: unknown, context: EvaluationContext): NodeValue {
  const node = expression as SyntaxNode
  switch (node.type) {
    case 'Literal':
      return node.value as NodeValue
    case 'ArrayExpression': {
      const [name] = node.elements as (SyntaxNode | null)[]
      return node.elements.length === 1 && name?.type === 'Identifier' ? getTag(context, name.name) : undefined
    }
    case 'BinaryExpression':
      return calculateBinary(node.operator, calculateNode(node.left, context), calculateNode(node.right, context))
    case 'UnaryExpression':
      return calculateUnary(node, context)
    case 'ConditionalExpression':
      return calculateConditional(node, context)
    case 'CallExpression':
      return calculateCall(node, context)
    case 'Identifier':
      // Typographic quotes belong to names.
      return getContentBetweenQuotes(node.name)
    case 'Compound':
      throw new Error(`compound is not suppoerted ${node.type} ${JSON.stringify(node.body).slice(0, 200)}`)
    default:
      return undefined
  }
}

function calculateBinary(operator: string, left: NodeValue, right: NodeValue): NodeValue {
  if (typeof left === 'string' || typeof right === 'string') {
    if (operator === '==') {
      return left === right
    }
    return operator === '!=' ? left !== right : undefined
  }
  if (left === undefined || right === undefined) {
    return undefined
  }
  const a = Number(left)
  const b = Number(right)
  switch (operator) {
    case '+':
      return toFixedDecimalDigit(a + b)
    case '-':
      return toFixedDecimalDigit(a - b)
    case '*':
      return toFixedDecimalDigit(a * b)
    case '/':
      return b === 0 ? 0 : toFixedDecimalDigit(a / b)
    case '%':
      return b === 0 ? 0 : toFixedDecimalDigit(a % b)
    case '>':
      return a > b
    case '>=':
      return a >= b
    case '<':
      return a < b
    case '<=':
      return a <= b
    case '==':
      return a === b
    case '!=':
      return a !== b
    case '&&':
      return Boolean(a && b)
    case '||':
      return Boolean(a || b)
    default:
      // The other operators are for the watch alone, and have no preview.
      return undefined
  }
}

/** Rounds off the errors of floating-point numbers: 0.1 + 0.2 is 0.3 for a designer. */
function toFixedDecimalDigit(value: number): number {
  return Number.isFinite(value) ? toFixedNumber(value, MAX_DECIMAL_DIGIT) : value
}

function calculateUnary({ operator, argument }: Node<'UnaryExpression'>, context: EvaluationContext): NodeValue {
  if (!VALUE_KINDS.includes(argument.type)) {
    return undefined
  }
  const operand = calculateNode(argument, context)
  if (typeof operand !== 'number' && typeof operand !== 'boolean') {
    return undefined
  }
  const value = Number(operand)
  switch (operator) {
    case '-':
      return -value
    case '+':
      return value
    case '!':
      return value === 0 ? 1 : 0
    default:
      return undefined
  }
}

function calculateConditional(node: Node<'ConditionalExpression'>, context: EvaluationContext): NodeValue {
  // Both branches are evaluated: a failure in the branch that isn't taken fails here too.
  const consequent = calculateNode(node.consequent, context)
  const alternate = calculateNode(node.alternate, context)
  if (!VALUE_KINDS.includes(node.test.type)) {
    return undefined
  }
  const value = calculateNode(node.test, context)
  // An empty text and null are true where they are the condition themselves.
  const isTrue = node.test.type === 'Literal' ? value !== 0 && value !== false : Boolean(value)
  return isTrue ? consequent : alternate
}

function calculateCall(node: Node<'CallExpression'>, context: EvaluationContext): NodeValue {
  const name = String(node.callee.name)
  const called = getExpressionFunction(name)
  const nodes = node.arguments as SyntaxNode[]
  const kinds = nodes.map(({ type }) => type)
  if (!called) {
    return reject(context, 'function name', name)
  }
  if (!isValidArgument(name, kinds)) {
    return reject(context, 'arguments', name)
  }
  const values = nodes.map(argument => calculateArgument(argument, context)).filter(isDefined)
  if (values.length < nodes.length) {
    return reject(context, 'parameters', nodes)
  }
  return called.call(values, context)
}

/** The value of an argument. A text counts as it is written between its quotes: a backslash escapes nothing. */
function calculateArgument(node: SyntaxNode, context: EvaluationContext): NodeValue {
  const value = calculateNode(node, context)
  return node.type === 'Literal' && typeof value === 'string' ? (getContentBetweenQuotes(node.raw) ?? value) : value
}

function reject({ text }: EvaluationContext, reason: string, ...details: unknown[]): undefined {
  reportOnce(text, reason, () => console.error(`failed to calculate function due to invalid ${reason}`, ...details))
}

const MAX_REPORTS = 1000
const reported = new Set<string>()

/** Logs a broken text once, though a preview evaluates it on every tick. */
function reportOnce(text: string, reason: string, report: () => void): void {
  const key = `${reason}\n${text}`
  if (reported.has(key)) {
    return
  }
  if (reported.size >= MAX_REPORTS) {
    reported.clear()
  }
  reported.add(key)
  report()
}
