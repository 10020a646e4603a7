import type { LayoutPicture as Picture } from '../../model/complications/layoutPictures'
import styles from './complications.module.css'

/** The lines have the colour of the text around them. */
export const LayoutPicture = ({ picture: { width, height, strokes } }: { picture: Picture }) => (
  <svg className={styles.picture} viewBox={`0 0 ${width} ${height}`} aria-hidden="true">
    {strokes.map(({ kind, path }) => (
      <path key={path} className={styles[kind]} d={path} />
    ))}
  </svg>
)
