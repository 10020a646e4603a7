import { LoaderCircle } from 'lucide-react'
import { type ReactNode, useEffect, useEffectEvent, useRef, useState } from 'react'
import { IPC_MESSAGE_OPEN_SAVE_DIALOG } from '../../../share/constant/ipcMessages'
import type { KeyStoreAccess } from '../../../share/types/build'
import { ButtonMediumPrimary, ButtonMediumSecondary, ButtonTextSmall } from '../../controls/Button'
import { ButtonBar } from '../../controls/dialog/BottomButton'
import { ContentsWithWarningIcon } from '../../controls/dialog/Contents'
import { Form, FormGap, FormText } from '../../controls/dialog/Form'
import { Popup } from '../../controls/dialog/Popup'
import { useDraft } from '../../controls/dialog/useDraft'
import { ipcSendSync } from '../../desktop/hostMessages'
import { createNewKeyStore, initNewKeyStoreResult } from '../../store/build'
import { finishEditing } from '../../store/finishEditing'
import { useAppDispatch, useAppSelector, useAppStore } from '../../store/hooks'
import { getCreateNewKeyStoreResult } from '../../store/select/build'
import { findKeyStoreFault, type KeyStoreForm, openKeyStoreForm, readValidity } from './keyStoreForm'

type CreateNewKeyDialogProps = { onClose: () => void; onSetNewData: (keyStore: KeyStoreAccess) => void }

/** Makes the key that packages are signed with. */
export function CreateNewKeyDialog({ onClose, onSetNewData }: CreateNewKeyDialogProps) {
  const { dispatch, getState } = useAppStore()
  const form = useDraft(() => openKeyStoreForm(getState()))
  const [wrongField, setWrongField] = useState<string>()
  const [isBusy, setIsBusy] = useState(false)
  const [warning, setWarning] = useState<string>()
  const content = useRef<HTMLDivElement>(null)

  useKeyStoreResult(failure => {
    setIsBusy(false)
    if (failure !== undefined) {
      setWarning(failure)
      return
    }
    const { buildKeyStorePath, buildKeyStorePassword, buildKeyAlias, buildKeyPassword } = form.read()
    onSetNewData({ buildKeyStorePath, buildKeyStorePassword, buildKeyAlias, buildKeyPassword })
    onClose()
  })
  const submit = () => {
    const fault = findKeyStoreFault(form.read())
    setWrongField(fault?.field)
    if (fault) {
      // The warning gives the focus back to where it was.
      content.current?.querySelector<HTMLElement>(`[name="${fault.field}"]`)?.focus()
      setWarning(fault.message)
    } else {
      setIsBusy(true)
    }
  }
  // The request stops the page, so the button has to be drawn as busy before.
  const create = useEffectEvent(() => {
    const { storePasswordConfirm: _storeConfirm, keyPasswordConfirm: _keyConfirm, ...request } = form.read()
    dispatch(createNewKeyStore(request))
  })
  useEffect(() => {
    if (isBusy) {
      const frame = requestAnimationFrame(() => setTimeout(() => create()))
      return () => cancelAnimationFrame(frame)
    }
  }, [isBusy])

  const close = (isConfirmed: boolean) => {
    if (!isBusy) {
      finishEditing()
      isConfirmed ? submit() : onClose()
    }
  }
  const browse = () => {
    const path = ipcSendSync(IPC_MESSAGE_OPEN_SAVE_DIALOG)
    if (path) {
      form.change({ buildKeyStorePath: path })
      setWrongField(undefined)
    }
  }
  const text = (name: keyof KeyStoreForm, label: string, longLabel = label, beside?: ReactNode) => (
    <FormText
      label={label}
      longLabel={longLabel}
      name={name}
      type={/password/i.test(name) ? 'password' : 'text'}
      text={form.draft[name]}
      isWrong={wrongField === name}
      onChange={typed => {
        const taken = name === 'validity' && typed !== '' ? readValidity(typed) : typed
        if (taken !== undefined) {
          form.change({ [name]: taken })
        }
      }}
      onEdit={() => setWrongField(current => (current === name ? undefined : current))}
    >
      {beside}
    </FormText>
  )
  return (
    <>
      <Popup
        title="New Keystore"
        size="medium"
        content={
          <div ref={content}>
            <Form>
              {text(
                'buildKeyStorePath',
                'Keystore Path',
                undefined,
                <ButtonTextSmall onClick={browse}>Browse</ButtonTextSmall>,
              )}
              {text('buildKeyStorePassword', 'Password', 'Keystore password')}
              {text('storePasswordConfirm', 'Confirm', 'Confirm keystore password')}
              <FormGap />
              {text('buildKeyAlias', 'Key alias')}
              {text('buildKeyPassword', 'Password', 'Key password')}
              {text('keyPasswordConfirm', 'Confirm', 'Confirm key password')}
              {text('validity', 'Validity (years)')}
              <FormGap />
              {text('firstLastName', 'First and Last Name')}
              {text('organizationUnit', 'Organizational Unit')}
              {text('organization', 'Organization')}
              {text('cityLocality', 'City or Locality')}
              {text('stateProvince', 'State or Province')}
              {text('countryCode', 'Country Code (XX)')}
            </Form>
          </div>
        }
        bottom={
          <ButtonBar>
            <ButtonMediumSecondary onClick={() => close(false)}>Cancel</ButtonMediumSecondary>
            <ButtonMediumPrimary aria-label="ok" aria-busy={isBusy} onClick={() => close(true)}>
              {isBusy ? <LoaderCircle className="icon s14 busy" /> : 'OK'}
            </ButtonMediumPrimary>
          </ButtonBar>
        }
        onClose={close}
      />
      {warning !== undefined && (
        <Popup
          title="Warning"
          size="max"
          content={<ContentsWithWarningIcon message={warning} />}
          onClose={() => setWarning(undefined)}
        />
      )}
    </>
  )
}

/** Gets the reason of a failure, and nothing for a key that has been made. */
function useKeyStoreResult(onResult: (failure: string | undefined) => void): void {
  const dispatch = useAppDispatch()
  const { result, message } = useAppSelector(getCreateNewKeyStoreResult)
  const report = useEffectEvent(onResult)
  useEffect(() => {
    if (result) {
      dispatch(initNewKeyStoreResult())
      report(result === 'success' ? undefined : message)
    }
  }, [result, message, dispatch])
}
