import { CircleAlert, CircleCheck, TriangleAlert } from 'lucide-react'
import { classes } from '../classes'
import styles from './Message.module.css'

const ICONS = { warning: TriangleAlert, error: CircleAlert, done: CircleCheck }

/** What a dialog says, beside the sign of what kind of news it is. */
export function Message({ kind, text }: { kind: keyof typeof ICONS; text: string }) {
  const Icon = ICONS[kind]
  return (
    <div className={styles.message}>
      <Icon className={classes('icon s20', styles.icon, styles[kind])} />
      <p>{text}</p>
    </div>
  )
}
