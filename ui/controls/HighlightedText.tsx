import styles from './HighlightedText.module.css'

/** A name with each place marked that holds the searched text, whatever its case. */
export function HighlightedText({ text, search }: { text: string; search: string }) {
  if (!search) {
    return text
  }
  const literal = search.normalize('NFC').replace(/[$()*+.?[\\\]^{|}]/g, '\\$&')
  // With a bracket around the pattern the found pieces stay, at the odd places.
  return text
    .normalize('NFC')
    .split(new RegExp(`(${literal})`, 'gi'))
    .map((piece, index) => {
      const key = `${index}`
      return index % 2 ? (
        <mark key={key} className={styles.found}>
          {piece}
        </mark>
      ) : (
        <span key={key}>{piece}</span>
      )
    })
}
