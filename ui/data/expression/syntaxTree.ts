import jsep from 'jsep'

// Precedences, literals, the conditional operator and the characters of names are the parser's own.
jsep.removeBinaryOp('**')
jsep.removeBinaryOp('??')

export type SyntaxNode = jsep.CoreExpression
export type SyntaxNodeKind = SyntaxNode['type']

// A preview evaluates the same few hundred texts on every tick.
const MAX_TREES = 2000
const trees = new Map<string, SyntaxNode>()

/** Throws on a text that is no expression. */
export function parseSyntaxTree(text: string): SyntaxNode {
  const known = trees.get(text)
  if (known) return known
  const tree = jsep(text) as SyntaxNode
  if (trees.size >= MAX_TREES) trees.clear()
  trees.set(text, tree)
  return tree
}
