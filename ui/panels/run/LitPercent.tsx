import { MAX_OPR_LIMIT } from '../../../share/constant/limits'
import { classes } from '../../controls/classes'
import { useAppSelector } from '../../store/hooks'
import { getRunPreviewOPRValue } from '../../store/select/editor'
import styles from './RunPanel.module.css'

export const CurrentOPRValue = () => (
  <p>
    Current On Pixel Ratio : <LitPercent value={useAppSelector(getRunPreviewOPRValue)} />
  </p>
)

/** The share of the always-on face that is lit; red where it is too much. */
export const LitPercent = ({ value }: { value: number }) => (
  <b className={classes('numbers', styles.light, value > MAX_OPR_LIMIT && 'warn')}>{value} %</b>
)
