/*
 * Lists in one warning what a project is about to lose, taken from flags and font names in the
 * store. The flags pick the messages, describe joins them into one text, and the answer goes back
 * to the store together with a reset that hides the warning. Without migration information nothing
 * is drawn.
 */
import { Warning } from '../../controls/dialog/Warning'
import { setMigrationInformation, setPerformMigration } from '../../store/editor/editor'
import { useAppDispatch, useAppSelector } from '../../store/hooks'
import { getMigrationInformation } from '../../store/select/editor'

const MIGRATION_WARNING_MESSAGES = {
  font: 'The following fonts are no longer available. They will be replaced by system font. \n',
  component:
    'The dimension of a progress bar and curved text may vary for a project created by an earlier version. Please make sure all the components are in the intended position.\n',
  lottie: 'The lottie resources are no longer available. They will be removed. \n',
  removeHR:
    '[HR_IS_MEASURING], [HR_MEASURE_RESULT], [HR_LAST_MEASURED_TIME] tags are are no longer available.They will be removed. \n',
  complicationToSlot: 'The complications are no longer available. They will be migrated to complication slot. \n',
}
type MigrationOption = keyof typeof MIGRATION_WARNING_MESSAGES
/**
 * The order of the table is also the order of the messages in the warning, whatever the order of
 * the flags in the store.
 */
const OPTIONS = Object.keys(MIGRATION_WARNING_MESSAGES) as MigrationOption[]
const initialMigrationOptions = Object.fromEntries(OPTIONS.map(name => [name, false])) as Record<MigrationOption, false>

/** A warning of what an old project loses when it is opened, before anything of it is changed. */
export function MigrationWarningDialogWrapper() {
  const dispatch = useAppDispatch()
  const { visibility, options, fonts = [] } = useAppSelector(getMigrationInformation) ?? {}
  const close = (isConfirmed: boolean) => {
    dispatch(setPerformMigration(isConfirmed))
    dispatch(setMigrationInformation({ visibility: false, options: initialMigrationOptions, fonts: [] }))
  }
  const lost = OPTIONS.filter(name => options?.[name])
  return visibility && <Warning size="medium" cancelable message={describe(lost, fonts)} onClose={close} />
}

/**
 * Bullets appear from two messages on. For font and lottie with the one font Abc, the text is the
 * bulleted font message, an empty line, Abc, an empty line and the bulleted lottie message.
 * trimEnd drops the line breaks that the last message leaves.
 */
function describe(names: readonly MigrationOption[], fonts: readonly string[]): string {
  const mark = names.length > 1 ? '• ' : ''
  const list = fonts.map(font => `${font} \n`).join('')
  return names
    .map(name => `${mark}${MIGRATION_WARNING_MESSAGES[name]}${name === 'font' ? `\n${list}` : ''}\n`)
    .join('')
    .trimEnd()
}
