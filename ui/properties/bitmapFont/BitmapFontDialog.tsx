/*
 * Edits a font made of pictures as a draft and hands the result to `onClose`; it stores nothing
 * itself. Rows, the size field and dropped files all alter the draft through `change`, while
 * handlers that run later read it from `latest`. A font without an `id` has to be given a name
 * before it can be confirmed. Errors and questions queue up in `messages`, and only the first of
 * them is on screen.
 */
import { useState } from 'react'
import { ButtonTextSmall } from '../../controls/Button'
import { classes } from '../../controls/classes'
import { FormHint } from '../../controls/dialog/Form'
import { Popup } from '../../controls/dialog/Popup'
import { Warning } from '../../controls/dialog/Warning'
import { NumberFieldWithValue } from '../../controls/fields/NumberField'
import { Shortcut } from '../../controls/Shortcut'
import { Tab, Tabs } from '../../controls/Tabs'
import { useFileDrop } from '../../controls/useDropPlace'
import { useLatestState } from '../../controls/useLatestState'
import { useAppSelector, useAppStore } from '../../store/hooks'
import { getBitmapFontIds, getProjectHeight } from '../../store/select/settings'
import type { NewBitmapFont } from '../../store/setting'
import { EnterKeyShortcut } from '../../store/shortcutRecords'
import styles from './bitmapFont.module.css'
import { addAll, describeInvalid, describeTaken, readDroppedGlyphs, takeDroppedGlyphs } from './dropGlyphs'
import { addGlyph, readDraft } from './fontDraft'
import { type GlyphEditing, GlyphRow } from './GlyphRow'
import { DEFINED_LIST, DIGITS, getCustomList, OTHERS, SYMBOLS } from './glyphSets'
import { InputField } from './InputField'

type BitmapFontDialogProps = {
  /** The font that is edited; none for a new one. */
  id?: string
  /** Only a confirmed font is to be stored. */
  onClose: (isConfirmed: boolean, font: NewBitmapFont) => void
}

/** Messages are shown one after the other. */
type Message = { text: string; onAnswer?: (isConfirmed: boolean) => void }
const IMAGE_ERROR: Message = { text: 'Invalid or unsupported image.' }

/** A font that is made of pictures, one for each text. */
export function BitmapFontDialog({ id = '', onClose }: BitmapFontDialogProps) {
  const { getState } = useAppStore()
  const { value: font, latest, change } = useLatestState(() => readDraft(getState(), id))
  const [messages, setMessages] = useState<readonly Message[]>([])
  const [prompt, setPrompt] = useState<'name' | 'text'>()
  // Appends to the queue as it stands at that moment, so messages asked for in a row do not
  // replace each other.
  const ask = (...more: Message[]) => setMessages(waiting => [...waiting, ...more])

  // Only confirming a new font leads to the prompt for a name. Cancelling, or confirming a font
  // that has an `id`, closes at once.
  const close = (isConfirmed: boolean) =>
    isConfirmed && !id ? setPrompt('name') : onClose(isConfirmed, latest.current)
  /** A designer who takes a name back still has the pictures. */
  const save = (isConfirmed: boolean, name: string) => {
    setPrompt(undefined)
    if (!isConfirmed) {
      return
    }
    const named = { ...latest.current, id: name }
    // A name that is taken is not refused. Agreeing hands over the draft under that name, and
    // declining opens the prompt again.
    if (getBitmapFontIds(getState()).includes(name)) {
      ask({ text: OVERWRITE_MSG, onAnswer: isAgreed => (isAgreed ? onClose(true, named) : setPrompt('name')) })
    } else {
      onClose(true, named)
    }
  }
  const addText = (isConfirmed: boolean, typed: string) => {
    setPrompt(undefined)
    const text = typed.trim()
    if (!isConfirmed) {
      return
    }
    // The prompt for a text lets an empty one through, so "  " ends up here as "". A text may be
    // neither one of the defined ones nor in the draft already. `Object.hasOwn` keeps a text like
    // "constructor" from counting as taken just because every object inherits it.
    if (!text) {
      ask({ text: 'Illegal string.' })
    } else if (DEFINED_LIST.includes(text) || Object.hasOwn(latest.current.glyph, text)) {
      ask({ text: `"${text}" already exists.` })
    } else {
      // The new text has no picture yet; its row offers to choose one.
      change(current => addGlyph(current, text))
    }
  }
  const drop = async (files: readonly File[]) => {
    const result = await readDroppedGlyphs(files)
    // The draft is read only after the files have been, with no wait before it is written back.
    // Read any earlier, it would undo what the designer changed in the meantime.
    const { font: next, taken } = takeDroppedGlyphs(latest.current, result)
    change(() => next)
    // Texts that had a glyph already are replaced only after a yes, and then in the draft as it is
    // at that time.
    const replace = (isAgreed: boolean) => isAgreed && change(current => addAll(current, taken))
    // One drop can bring two messages, first the files that were no use and then the question
    // about taken texts. If there is neither, the queue stays as it is.
    ask(
      ...(result.invalid.length > 0 ? [{ text: describeInvalid(result.invalid) }] : []),
      ...(taken.length > 0 ? [{ text: describeTaken(taken.map(([key]) => key)), onAnswer: replace }] : []),
    )
  }
  const answer = (isConfirmed: boolean) => {
    // The answered message leaves the queue before its callback runs. `messages` still holds the
    // list of this render, so its first entry is the one that was on screen.
    setMessages(([, ...waiting]) => waiting)
    messages[0]?.onAnswer?.(isConfirmed)
  }
  const [message] = messages
  return (
    <>
      <Popup
        title="Bitmap Font Setting"
        cancelable
        focusesFrame
        okDisabled={Object.keys(font.glyph).length === 0}
        content={
          <Glyphs
            font={font}
            change={change}
            onError={() => setMessages([IMAGE_ERROR])}
            onAddText={() => setPrompt('text')}
            onDrop={drop}
          />
        }
        onClose={close}
      />
      {prompt === 'name' && (
        <InputField title="Save" description="Please name your bitmap font" isRequired onClose={save} />
      )}
      {prompt === 'text' && (
        <InputField title="Add custom bitmap character" description="Type object string." onClose={addText} />
      )}
      {message && (
        <Warning key={message.text} cancelable={!!message.onAnswer} message={message.text} onClose={answer} />
      )}
    </>
  )
}

const OVERWRITE_MSG = 'Bitmap font with same name exist already, do you want to overwrite it?'

/**
 * `undefined` marks the tab whose texts come from the font itself. The tabs appear in the order of
 * these keys.
 */
const SETS = { DIGIT: DIGITS, SYMBOL: SYMBOLS, OTHER: OTHERS, CUSTOM: undefined } as const
type PanelType = keyof typeof SETS
const PANELS = Object.keys(SETS) as PanelType[]

type GlyphsProps = GlyphEditing & { onAddText: () => void; onDrop: (files: readonly File[]) => void }

/**
 * The two handlers are for this component alone; the rest is passed on to each row unchanged.
 */
function Glyphs({ onAddText, onDrop, ...editing }: GlyphsProps) {
  const { font, change } = editing
  const [panel, setPanel] = useState<PanelType>('DIGIT')
  const maxSize = useAppSelector(getProjectHeight)
  // Without a fixed set the rows are listed from the draft, can be deleted instead of reset, and
  // are followed by the button that adds a text.
  const keys = SETS[panel]
  return (
    <>
      {/* Enter is for the fields; it does not save the font. */}
      <Shortcut shortcuts={[EnterKeyShortcut]} callback={() => {}} />
      <Tabs style={{ margin: 'calc(-1 * var(--space-8)) 0 calc(-1 * var(--space-4))', padding: 0 }}>
        {PANELS.map(type => (
          <Tab key={type} label={type} isSelected={type === panel} onClick={() => setPanel(type)} />
        ))}
      </Tabs>
      <div className={styles.dropArea} {...useFileDrop(onDrop)}>
        <div className={styles.size}>
          <span>Set default font size</span>
          <NumberFieldWithValue
            label="Default font size"
            symbol="Pixel"
            values={[font.size]}
            min={1}
            max={maxSize}
            decimalPoint={1}
            onChange={size => change(current => ({ ...current, size }))}
          />
        </div>
        <FormHint>Drop all pictures here at once, each named after its character, such as "7.png".</FormHint>
        <div className={styles.set}>
          <ul className={classes(styles.rows, !keys && styles.custom)}>
            {(keys ?? getCustomList(font.glyph)).map(key => (
              <GlyphRow key={key} {...editing} glyphKey={key} isCustom={!keys} />
            ))}
          </ul>
          {!keys && (
            <ButtonTextSmall className={styles.add} onClick={onAddText}>
              Add Text String
            </ButtonTextSmall>
          )}
        </div>
      </div>
    </>
  )
}
