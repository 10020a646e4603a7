import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { IPC_MESSAGE_INSTALL_PLUGIN_DIALOG_RESPONSE } from '../../../share/constant/ipcMessages'
import { BottomPluginEURADialog } from '../../controls/dialog/BottomButton'
import { Popup } from '../../controls/dialog/Popup'
import { ipcInvoke } from '../../desktop/hostMessages'
import { readTerms } from '../../flow/plugins/readTerms'
import type { DialogProps, PluginTermsOptions } from '../../store/dialogs'
import styles from './Plugins.module.css'

/** The terms of plug-ins, to read or to accept. A question can take the place of what is being read. */
export function PluginEULADialog({ options, onClose }: DialogProps<'PluginEULADialog'>) {
  const { pluginUrl = [], bottomOption } = options
  return bottomOption === 'OK' ? (
    <Terms pluginUrl={pluginUrl} bottomOption={bottomOption} onAnswer={onClose} />
  ) : (
    <Question pluginUrl={pluginUrl} onClose={onClose} />
  )
}

type QuestionProps = { pluginUrl: PluginUrl; onClose: () => void }
type PluginUrl = NonNullable<PluginTermsOptions['pluginUrl']>

/** The host waits for exactly one answer. A dialog that disappears without one has answered "no". */
function Question({ pluginUrl, onClose }: QuestionProps) {
  const isAnswered = useRef(false)
  const answer = (isAccepted: boolean) => {
    if (!isAnswered.current) {
      isAnswered.current = true
      ipcInvoke(IPC_MESSAGE_INSTALL_PLUGIN_DIALOG_RESPONSE, isAccepted).catch(console.error)
    }
  }
  const refuse = useEffectEvent(() => answer(false))
  useEffect(() => () => refuse(), [])
  return (
    <Terms
      pluginUrl={pluginUrl}
      bottomOption="AgreeAndCancel"
      onAnswer={isAccepted => {
        answer(isAccepted)
        onClose()
      }}
    />
  )
}

type TermsProps = {
  pluginUrl: PluginUrl
  bottomOption: 'AgreeAndCancel' | 'OK'
  onAnswer: (isAccepted: boolean) => void
}

/** Neither Enter nor Escape answers the terms. */
function Terms({ pluginUrl, bottomOption, onAnswer }: TermsProps) {
  const [text, setText] = useState<string>()
  const isLoading = text === undefined
  useEffect(() => {
    let isCurrent = true
    readTerms([pluginUrl].flat()).then(terms => isCurrent && setText(terms))
    return () => {
      isCurrent = false
    }
  }, [pluginUrl])
  return (
    <Popup
      label="Terms of the plug-in"
      size="large"
      content={isLoading ? <p className={styles.loading}>Loading...</p> : <LoadedTerms text={text} />}
      bottom={<BottomPluginEURADialog bottomType={bottomOption} disabled={isLoading} onClick={onAnswer} />}
    />
  )
}

/** The keys scroll the terms as soon as they are there. */
const LoadedTerms = ({ text }: { text: string }) => (
  // biome-ignore lint/a11y/noNoninteractiveTabindex: it scrolls
  <p ref={takeFocus} tabIndex={0} className={styles.terms}>
    {text}
  </p>
)
const takeFocus = (element: HTMLElement | null) => element?.focus()
