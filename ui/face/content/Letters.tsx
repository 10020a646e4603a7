import { splitAtColons } from '../../model/texts/textBoxStyle'

/** The characters of a text. Between colons that blink they keep their own opacity. */
export const Letters = ({ text, steadyOpacity }: { text: string; steadyOpacity: number | undefined }) =>
  steadyOpacity === undefined
    ? text
    : splitAtColons(text).map((piece, index) =>
        piece === ':' ? (
          piece
        ) : (
          // biome-ignore lint/suspicious/noArrayIndexKey: a piece is its place
          <tspan key={index} fillOpacity={steadyOpacity}>
            {piece}
          </tspan>
        ),
      )
