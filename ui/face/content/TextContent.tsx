/*
 * Chooses how a text element is drawn: in a field while it is being typed into, as pictures for a
 * bitmap font, and otherwise in letters along a curve or a straight line.
 */
import { isCurvedText } from '../../model/geometry/rings'
import { useElementValue } from '../../store/hooks'
import { useSurface } from '../surface'
import { BitmapText } from './BitmapText'
import { CurvedText } from './CurvedText'
import type { ContentProps } from './contentProps'
import { PlainText } from './PlainText'
import { TextEditor, useTextEditor } from './TextEditor'
import { useFont, useFontHeight } from './useFont'

/** A text, a date, a colon or the digits of a clock: one line in letters or in pictures. */
export function TextContent({ id, around }: ContentProps) {
  const { isAlone } = useSurface()
  const font = useFont(id)
  const isCurved = useElementValue(id, isCurvedText)
  const { isEditing, focusProps, stop } = useTextEditor(id, around)
  useFontHeight(id)
  // This return must stay below the hooks, which React needs in the same order on each render.
  if (!font) {
    return null
  }
  if (isEditing) {
    return <TextEditor id={id} around={around} font={font} onEnd={stop} />
  }
  const props = { id, around, font, focusProps }
  if (font.type === 'bitmap') {
    return <BitmapText {...props} />
  }
  // On a surface that shows the element alone, a curved text is drawn straight.
  return isCurved && !isAlone ? <CurvedText {...props} /> : <PlainText {...props} />
}
