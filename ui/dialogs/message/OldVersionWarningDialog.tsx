/*
 * Warns that a project needs a later version of the program and, if there is an address for it,
 * offers a link to the download page.
 */
import { WebAddresses } from '../../../share/constant/webAddresses'
import { LinkButton } from '../../controls/Button'
import { Warning } from '../../controls/dialog/Warning'
import { openWebPage } from '../../desktop/webPages'
import type { DialogProps } from '../../store/dialogs'

/** The warning of a project that a later version has made. */
export function OldVersionWarningDialog({ onClose }: DialogProps<'OldVersionWarningDialog'>) {
  // The link closes the dialog as well, with the same onClose that the warning itself uses.
  const download = () => {
    openWebPage(WebAddresses.download)
    onClose()
  }
  const message = (
    <>
      The current version of Olzara can not open a project created in a later version.Please make sure Olzara is updated
      to the latest version{' '}
      {WebAddresses.download && <LinkButton onClick={download}>Download on the website</LinkButton>}
    </>
  )
  return <Warning message={message} onClose={onClose} />
}
