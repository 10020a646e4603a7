type ExpressionResultFormat = 'boolean' | 'number' | 'string'

/** One run of a text: plain, or an expression with the result that it had when the text was set. */
export type ExpressionSegment =
  | { format: 'string'; value: string }
  | {
      format: 'expression'
      value: string
      result?: number | string
      resultFormat?: ExpressionResultFormat
    }

/** The text of an expression, one such text for each coordinate of a point, or the runs of a text layer. */
export type PropertyExpression = string | Record<string, string | undefined> | ExpressionSegment[]
