import jsep from 'jsep'
import { memoize } from '../../../share/util/memoize'

// Precedences, literals, the conditional operator and the characters of names are the parser's own.
jsep.removeBinaryOp('**')
jsep.removeBinaryOp('??')

export type SyntaxNode = jsep.CoreExpression
export type SyntaxNodeKind = SyntaxNode['type']

// A preview evaluates the same few hundred texts on every tick.
export const MAX_TREES = 2000

/** The syntax tree of an expression. Throws on a text that is none. */
export const parseSyntaxTree = memoize((text: string) => jsep(text) as SyntaxNode, MAX_TREES)
