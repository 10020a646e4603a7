/*
 * Shows a popup with three label and value lines taken from the dialog's options; just the first
 * plug-in supplies the version, and missing values fall back to 'NONE' or to an empty text.
 */
import { Popup } from '../../controls/dialog/Popup'
import type { DialogProps } from '../../store/dialogs'
import styles from './Plugins.module.css'

export function PluginInfoDialog({ options, onClose }: DialogProps<'PluginInfoDialog'>) {
  const { plugins, hints } = options
  const lines = { Type: hints?.TYPE ?? 'NONE', Version: plugins?.[0]?.version ?? '', Size: hints?.MODEL ?? 'NONE' }
  return (
    <Popup
      title="Plugin Information"
      size="medium"
      content={Object.entries(lines).map(([label, value]) => (
        <p key={label} className={styles.line}>
          <span>{label} : </span> {String(value)}
        </p>
      ))}
      onClose={onClose}
    />
  )
}
