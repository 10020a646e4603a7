import { LoaderCircle } from 'lucide-react'
import { useEffect, useEffectEvent, useMemo, useRef, useState } from 'react'
import { IPC_MESSAGE_CHECK_FILE_EXISTENCE, IPC_MESSAGE_OPEN_SAVE_DIALOG } from '../../../share/constant/ipcMessages'
import type { KeyStoreAccess, NewKeyStoreRequest } from '../../../share/types/build'
import { ButtonMediumPrimary, ButtonMediumSecondary, ButtonTextSmall } from '../../controls/Button'
import { ButtonBar } from '../../controls/dialog/BottomButton'
import { Form, FormGap, FormHint, FormText } from '../../controls/dialog/Form'
import { Popup } from '../../controls/dialog/Popup'
import { useDraft } from '../../controls/dialog/useDraft'
import { Warning } from '../../controls/dialog/Warning'
import { ipcSendSync } from '../../desktop/hostMessages'
import { createNewKeyStore, initNewKeyStoreResult } from '../../store/build'
import { finishEditing } from '../../store/finishEditing'
import { useAppDispatch, useAppSelector, useAppStore } from '../../store/hooks'
import { getCreateNewKeyStoreResult } from '../../store/select/build'
import { findKeyStoreFault, type KeyStoreForm, openKeyStoreForm, readValidity } from './keyStoreForm'

type CreateNewKeyDialogProps = { onClose: () => void; onSetNewData: (keyStore: KeyStoreAccess) => void }

/** Makes the key that packages are signed with. */
export function CreateNewKeyDialog({ onClose, onSetNewData }: CreateNewKeyDialogProps) {
  const { getState } = useAppStore()
  const form = useDraft(() => openKeyStoreForm(getState()))
  const [wrongField, setWrongField] = useState<string>()
  const [warning, setWarning] = useState<string>()
  const content = useRef<HTMLDivElement>(null)

  const creation = useKeyCreation((request, failure) => {
    if (failure !== undefined) {
      setWarning(failure)
      return
    }
    const { buildKeyStorePath, buildKeyStorePassword, buildKeyAlias, buildKeyPassword } = request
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
      const { storePasswordConfirm: _storeConfirm, keyPasswordConfirm: _keyConfirm, ...request } = form.read()
      creation.start(request)
    }
  }
  const close = (isConfirmed: boolean) => {
    if (!creation.isBusy) {
      finishEditing()
      isConfirmed ? submit() : onClose()
    }
  }
  return (
    <>
      <Popup
        title="New Keystore"
        size="medium"
        content={
          <div ref={content}>
            <KeyStoreFields
              form={form.draft}
              wrongField={wrongField}
              onChange={form.change}
              onEdit={name => setWrongField(current => (current === name ? undefined : current))}
            />
          </div>
        }
        bottom={
          <ButtonBar>
            <ButtonMediumSecondary onClick={() => close(false)}>Cancel</ButtonMediumSecondary>
            <ButtonMediumPrimary aria-label="ok" aria-busy={creation.isBusy} onClick={() => close(true)}>
              {creation.isBusy ? <LoaderCircle className="icon s14 busy" /> : 'OK'}
            </ButtonMediumPrimary>
          </ButtonBar>
        }
        onClose={close}
      />
      {warning !== undefined && <Warning size="max" message={warning} onClose={() => setWarning(undefined)} />}
    </>
  )
}

type KeyStoreFieldsProps = {
  form: KeyStoreForm
  wrongField: string | undefined
  onChange: (part: Partial<KeyStoreForm>) => void
  /** Called at the first letter that differs. */
  onEdit: (name: keyof KeyStoreForm) => void
}

function KeyStoreFields({ form, wrongField, onChange, onEdit }: KeyStoreFieldsProps) {
  const browse = () => {
    const path = ipcSendSync(IPC_MESSAGE_OPEN_SAVE_DIALOG)
    if (path) {
      onChange({ buildKeyStorePath: path })
      onEdit('buildKeyStorePath')
    }
  }
  const getField = (name: keyof KeyStoreForm) => ({
    name,
    text: form[name],
    isWrong: wrongField === name,
    onChange: (typed: string) => onChange({ [name]: typed }),
    onEdit: () => onEdit(name),
  })
  const getPassword = (name: keyof KeyStoreForm) => ({ ...getField(name), type: 'password' }) as const
  const changeValidity = (typed: string) => {
    const validity = typed && readValidity(typed)
    if (validity !== undefined) {
      onChange({ validity })
    }
  }
  const path = form.buildKeyStorePath
  const exists = useMemo(() => ipcSendSync(IPC_MESSAGE_CHECK_FILE_EXISTENCE, path), [path])
  return (
    <Form>
      <FormText label="Keystore Path" {...getField('buildKeyStorePath')}>
        <ButtonTextSmall onClick={browse}>Browse</ButtonTextSmall>
      </FormText>
      {exists && <FormHint>This file exists. It gets the new key, and needs its own password.</FormHint>}
      <FormText label="Password" longLabel="Keystore password" {...getPassword('buildKeyStorePassword')} />
      <FormText label="Confirm" longLabel="Confirm keystore password" {...getPassword('storePasswordConfirm')} />
      <FormGap />
      <FormText label="Key alias" {...getField('buildKeyAlias')} />
      <FormText label="Password" longLabel="Key password" {...getPassword('buildKeyPassword')} />
      <FormText label="Confirm" longLabel="Confirm key password" {...getPassword('keyPasswordConfirm')} />
      <FormText label="Validity (years)" {...getField('validity')} onChange={changeValidity} />
      <FormGap />
      <FormText label="First and Last Name" {...getField('firstLastName')} />
      <FormText label="Organizational Unit" {...getField('organizationUnit')} />
      <FormText label="Organization" {...getField('organization')} />
      <FormText label="City or Locality" {...getField('cityLocality')} />
      <FormText label="State or Province" {...getField('stateProvince')} />
      <FormText label="Country Code (XX)" {...getField('countryCode')} />
    </Form>
  )
}

/** Reports the request too, as the form can be edited meanwhile, and the reason of a failure. */
function useKeyCreation(onResult: (request: NewKeyStoreRequest, failure?: string) => void) {
  const dispatch = useAppDispatch()
  const { result, message } = useAppSelector(getCreateNewKeyStoreResult)
  const [request, setRequest] = useState<NewKeyStoreRequest>()
  const report = useEffectEvent(() => {
    if (request) {
      dispatch(initNewKeyStoreResult())
      setRequest(undefined)
      onResult(request, result === 'success' ? undefined : message)
    }
  })
  useEffect(() => {
    if (result) {
      report()
    }
  }, [result])
  const start = (next: NewKeyStoreRequest) => {
    setRequest(next)
    dispatch(createNewKeyStore(next))
  }
  return { isBusy: request !== undefined, start }
}
