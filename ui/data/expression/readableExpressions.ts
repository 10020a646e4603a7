import type { CallExpression } from 'jsep'
import { memoize } from '../../../share/util/memoize'
import { getExpressionFunction, isValidArgument } from './functions'
import { getContentBetweenQuotes } from './quotes'
import { MAX_TREES, parseSyntaxTree, type SyntaxNode, type SyntaxNodeKind } from './syntaxTree'

/** Whether a watch can read the text. It refuses the whole face for one that breaks off or has an unknown word. */
export const isExpression = memoize((text: string): boolean => {
  try {
    return isReadable(parseSyntaxTree(text))
  } catch {
    return false
  }
}, MAX_TREES)

function isReadable(node: unknown): boolean {
  const part = node as SyntaxNode
  switch (part.type) {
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
      return hasItsArguments(part) && part.arguments.every(isReadable)
    case 'ArrayExpression':
      return part.elements.length === 1 && TAG_KINDS.includes(part.elements[0]?.type)
    default:
      return part.type === 'Literal'
  }
}

/** The syntax nodes of tags. Those of complications have a dot. */
const TAG_KINDS: readonly unknown[] = ['Identifier', 'MemberExpression']

/** Whether a function has its arguments, as it is inserted without any. One that only the watch knows may take any. */
function hasItsArguments({ callee, arguments: nodes }: CallExpression): boolean {
  if (callee.type !== 'Identifier') {
    return false
  }
  const name = String(callee.name)
  // A text in typographic quotes is a name.
  const kinds = nodes.map(({ type }) => (type === 'Identifier' ? 'Literal' : (type as SyntaxNodeKind)))
  return !getExpressionFunction(name) || isValidArgument(name, kinds)
}
