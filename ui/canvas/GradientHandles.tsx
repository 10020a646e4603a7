import { colorToHex } from '../../share/util/colors'
import { isGradientDataType } from '../model/colors/gradients'
import { getComposedMatrix } from '../model/geometry/elementMatrices'
import { useAppSelector } from '../store/hooks'
import { getColorOrGradient } from '../store/select/colorValues'
import { getSelectedElements } from '../store/select/selection'
import styles from './GradientHandles.module.css'
import { getGradientTrack } from './geometry/gradientTrack'
import { placeAt, toAttribute } from './geometry/handles'

/** The line of the first selected element's gradient, with its ends and a pin for each colour. */
export function GradientHandles() {
  const [element] = useAppSelector(getSelectedElements)
  const gradient = element && getColorOrGradient(element)
  if (!element || !isGradientDataType(gradient)) {
    return null
  }
  const track = getGradientTrack(element, gradient)
  return track ? (
    <svg className={styles.gradient} aria-hidden="true" data-keeps-dialog>
      <g transform={toAttribute(getComposedMatrix(element))}>
        <path className={'startAngle' in track.ends ? styles.arc : styles.line} d={track.path} />
        {Object.entries(track.ends).map(([end, { x, y }]) => (
          <circle key={end} data-handle={end} className={styles.end} r="5" style={placeAt(x, y)} />
        ))}
        {gradient.colors.map((color, index) => {
          const { x, y, angle } = track.getPlace((gradient.weights[index] ?? 0) / 100)
          return (
            // biome-ignore lint/suspicious/noArrayIndexKey: stops have nothing else to tell them apart
            <g key={index} data-handle={index} className={styles.pin} style={placeAt(x, y, angle)}>
              <path d={PIN} />
              <circle cy={-PIN_DISTANCE} r="4.9" />
              <circle cy={-PIN_DISTANCE} r="4.9" style={{ fill: colorToHex(color) }} />
            </g>
          )
        })}
      </g>
    </svg>
  ) : null
}

/** Pixels of the screen, from the line to the middle of the pin. */
const PIN_DISTANCE = 12
/** Round, with a point towards the line. */
const PIN = 'M0,-2.1L-4.95,-7.05A7,7 0 1 1 4.95,-7.05Z'
