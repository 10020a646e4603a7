import { ColorWhite, colorToHex } from '../../../share/util/colors'
import { useElementValue } from '../../store/hooks'
import styles from './Shape.module.css'

/** A rectangle, also with round corners, or an ellipse, which fills its box. */
export function Shape({ id }: { id: string }) {
  const type = useElementValue(id, element => element.type)
  const { color, stroke, corner } = useElementValue(id, ({ categories }) => ({
    color: categories.color?.properties.color.value,
    stroke: categories.stroke?.properties,
    corner: categories.corner?.properties.radius.value,
  }))
  const paint = {
    fill: colorToHex(color ?? ColorWhite),
    stroke: stroke ? colorToHex(stroke.color.value) : 'transparent',
    strokeWidth: stroke?.thickness.value,
  }
  return (
    <svg className={styles.shape} aria-hidden="true">
      {type === 'drawEllipse' ? (
        <ellipse cx="50%" cy="50%" rx="50%" ry="50%" {...paint} />
      ) : (
        <rect width="100%" height="100%" rx={corner?.x} ry={corner?.y} {...paint} />
      )}
    </svg>
  )
}
