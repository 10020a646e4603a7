import { Fragment, useState } from 'react'
import { WebAddresses } from '../../../share/constant/webAddresses'
import { LinkButton } from '../../controls/Button'
import { Form, FormGap, FormHint, FormLine, FormText, WideLine } from '../../controls/dialog/Form'
import { Popup } from '../../controls/dialog/Popup'
import { useDraft } from '../../controls/dialog/useDraft'
import { Fault } from '../../controls/fields/Fault'
import { TextField } from '../../controls/fields/TextField'
import { openWebPage } from '../../desktop/webPages'
import { useAppSelector, useAppStore } from '../../store/hooks'
import { setIPAddressInfo } from '../../store/persistence'
import { sendDeviceIP } from '../../store/projects'
import { getSavedIPInfo } from '../../store/select/panels'
import { getProfileType } from '../../store/select/settings'
import { type AddressForm, isIPPortNumber, isIPv4Address, isSixDigitCode, toRequest } from './addresses'
import styles from './Devices.module.css'

const DESCRIPTIONS = {
  watch:
    'For wear device running Android 13 (API level 33) or higher, enter the following value displayed on the device.',
  mobile: 'For phone running Android 11 (API level 30) or higher, enter the following value displayed on the device.',
}
const PORT_PLACE_HOLDER = 'Enter port number(1~65535)'

/** Connects to a device in the network. Whether that answers is told by the list, or by a warning. */
export function AddIPAddressDialog({ onClose }: { onClose: () => void }) {
  const { dispatch, getState } = useAppStore()
  const profile = useAppSelector(getProfileType)
  const form = useDraft<AddressForm>(() => ({
    ip: getSavedIPInfo(getState()),
    connectionPort: '',
    pairingCode: '',
    pairingPort: '',
    isPairing: false,
  }))
  const [isRefused, setIsRefused] = useState(false)

  const submit = () => {
    const isValid = isIPv4Address(form.read().ip)
    setIsRefused(!isValid)
    if (isValid) {
      const request = toRequest(form.read())
      onClose()
      dispatch(sendDeviceIP(request))
      dispatch(setIPAddressInfo(request))
    }
    return isValid
  }
  // A pasted address often brings a blank along.
  const changeAddress = (typed: string) => {
    const ip = typed.trim()
    if (ip !== form.read().ip) {
      form.change({ ip })
      setIsRefused(false)
    }
  }
  const bind = (name: 'connectionPort' | 'pairingCode' | 'pairingPort', isValid: (text: string) => boolean) => ({
    text: form.draft[name],
    onChange: (typed: string) => {
      const text = typed.trim()
      form.change(isValid(text) ? { [name]: text, isPairing: true } : { [name]: '' })
    },
  })
  const fault = isRefused ? 'Please enter valid IP address' : undefined
  const content = (
    <Form isNarrow>
      <WideLine>Input device IP address to connect</WideLine>
      <FormLine label="IP">
        <TextField
          label="IP"
          clearButton
          autoFocus
          fault={fault}
          values={[form.draft.ip]}
          onChangeDynamic={changeAddress}
          onSubmit={submit}
        />
      </FormLine>
      <FormGap />
      <FormHint>{DESCRIPTIONS[profile === 'watch' ? 'watch' : 'mobile']}</FormHint>
      <FormText label="IP port" placeHolder={PORT_PLACE_HOLDER} {...bind('connectionPort', isIPPortNumber)} />
      <FormText label="Pairing code" placeHolder="Enter 6 digit code" {...bind('pairingCode', isSixDigitCode)} />
      <FormText label="Pairing port" placeHolder={PORT_PLACE_HOLDER} {...bind('pairingPort', isIPPortNumber)} />
      <FormHint>
        For more,{' '}
        <LinkButton className={styles.address} onClick={() => openWebPage(WebAddresses.connectByWifi)}>
          {WebAddresses.connectByWifi.split(/(?<=\w\/)/).map(part => (
            <Fragment key={part}>
              {part}
              <wbr />
            </Fragment>
          ))}
        </LinkButton>
      </FormHint>
      {fault && (
        <FormHint>
          <Fault className={styles.failure} text={fault} />
        </FormHint>
      )}
    </Form>
  )
  return (
    <Popup
      title="Add device"
      cancelable
      okDisabled={!isIPv4Address(form.draft.ip)}
      content={content}
      onClose={isConfirmed => void (isConfirmed ? submit() : onClose())}
    />
  )
}
