import { Trash2 } from 'lucide-react'
import { useRef, useState } from 'react'
import { DEFAULT_LANGUAGES, LANGUAGE_LOCALES } from '../../../share/constant/locales'
import { IconButton } from '../../controls/Button'
import { DrawnRows } from '../../controls/DrawnRows'
import { TextField } from '../../controls/fields/TextField'
import { SelectList } from '../../controls/list/SelectList'
import type { StringResourceByIdInfo } from '../../data/texts/stringResources'
import styles from './Settings.module.css'

type Translations = StringResourceByIdInfo['localizationArray']
type LocalizationListProps = { texts: Translations; onChange: (update: (texts: Translations) => Translations) => void }

const ROW_HEIGHT = 32
const LANGUAGES = [...new Set([...DEFAULT_LANGUAGES, ...LANGUAGE_LOCALES])].sort()
const toOption = (value: string) => ({ label: value, value })

/** A line for each language, and one more as long as there are others. */
export function LocalizationList({ texts, onChange }: LocalizationListProps) {
  const scrollArea = useRef<HTMLDivElement>(null)
  /** The line that is typed in. */
  const [edited, setEdited] = useState<string>()
  /** A new language, until its text has the focus. */
  const [added, setAdded] = useState<string>()
  const taken = new Set(texts.map(({ langLoc }) => langLoc))
  const free = LANGUAGES.filter(language => !taken.has(language)).map(toOption)

  const change = (language: string, part: Partial<Translations[number]>) =>
    onChange(all => all.map(text => (text.langLoc === language ? { ...text, ...part } : text)))
  const rows = [...texts.map(text => ({ id: text.langLoc, text })), { id: '', text: undefined }]
  return (
    <div ref={scrollArea} className={styles.scrolled}>
      <DrawnRows
        rows={rows}
        rowHeight={ROW_HEIGHT}
        scrollArea={scrollArea}
        kept={edited}
        drawRow={({ id, text }) => (
          <fieldset
            className={styles.translation}
            onFocus={() => {
              setEdited(id)
              setAdded(last => (last === id ? undefined : last))
            }}
          >
            <SelectList
              label="Language"
              // A list of a single option does not open.
              options={text || free.length === 1 ? [toOption(id), ...free] : free}
              values={[id]}
              fieldStyle={text ? undefined : { visibility: 'hidden' }}
              onChange={language => {
                if (text) {
                  change(id, { langLoc: language })
                } else if (language) {
                  onChange(all => [...all, { langLoc: language, value: '' }])
                  setAdded(language)
                }
              }}
            />
            <TextField
              label={text ? `Text in ${id}` : 'Text'}
              clearButton
              autoFocus={id === added}
              disabled={!text}
              values={[text?.value ?? '-']}
              onChange={value => change(id, { value })}
              onClearClicked={() => change(id, { value: '' })}
            />
            <IconButton
              label="Delete"
              disabled={!text}
              onClick={() => onChange(all => all.filter(({ langLoc }) => langLoc !== id))}
            >
              <Trash2 className="icon s14" />
            </IconButton>
          </fieldset>
        )}
      />
    </div>
  )
}
