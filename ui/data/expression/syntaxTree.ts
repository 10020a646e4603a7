import jsep from 'jsep'
import { memoize } from '../../../share/util/memoize'
import { getContentBetweenQuotes } from './quotes'

// Precedences, literals, the conditional operator and the characters of names are the parser's own.
jsep.removeBinaryOp('**')
jsep.removeBinaryOp('??')

export type SyntaxNode = jsep.CoreExpression
export type SyntaxNodeKind = SyntaxNode['type']

// A preview evaluates the same few hundred texts on every tick.
const MAX_TREES = 2000

/** Throws on a text that is no expression. */
export const parseSyntaxTree = memoize((text: string) => jsep(text) as SyntaxNode, MAX_TREES)

/** What a watch can read. It refuses the whole face for a text that breaks off, and for a word that means nothing. */
export function isExpression(text: string): boolean {
  try {
    return isReadable(parseSyntaxTree(text))
  } catch {
    return false
  }
}

function isReadable(node: unknown): boolean {
  const part = node as SyntaxNode
  switch (part.type) {
    case 'Compound':
      return false
    case 'Identifier':
      // Typographic quotes belong to names.
      return getContentBetweenQuotes(part.name) !== undefined
    case 'UnaryExpression':
      return isReadable(part.argument)
    case 'BinaryExpression':
      return isReadable(part.left) && isReadable(part.right)
    case 'ConditionalExpression':
      return [part.test, part.consequent, part.alternate].every(isReadable)
    case 'CallExpression':
      return part.arguments.every(isReadable)
    default:
      return true
  }
}
