/*
 * Holds one working copy of the preferences and shows one tab of it at a time. The pages patch
 * that copy through `onChange`, so edits outlast a change of tab. Confirming hands it to
 * `applyPreferences`, cancelling just drops it.
 */
import { useEffect, useState } from 'react'
import { DialogTabs } from '../../controls/dialog/DialogTabs'
import { Popup } from '../../controls/dialog/Popup'
import { useDraft } from '../../controls/dialog/useDraft'
import { keepPackages } from '../../flow/plugins/keptPackages'
import type { DialogProps } from '../../store/dialogs'
import { useAppStore } from '../../store/hooks'
import { GeneralPage } from './GeneralPage'
import { PluginsPage } from './PluginsPage'
import { applyPreferences, openPreferences } from './preferenceDraft'
import { ViewPage } from './ViewPage'

const PAGES = { GENERAL: GeneralPage, VIEW: ViewPage, PLUGINS: PluginsPage }
type PageName = keyof typeof PAGES
const PAGE_NAMES = Object.keys(PAGES) as PageName[]

export function PreferencesDialog({ onClose }: DialogProps<'PreferencesDialog'>) {
  const store = useAppStore()
  const preferences = useDraft(() => openPreferences(store.getState()))
  const [name, setName] = useState<PageName>('GENERAL')
  const Page = PAGES[name]
  useEffect(() => {
    const forgetPackages = keepPackages()
    return () => void forgetPackages()
  }, [])
  const close = (isConfirmed: boolean) => {
    if (isConfirmed) {
      // Has to start before `onClose`: it runs as far as its own `keepPackages` without waiting,
      // so that hold exists before unmounting releases the one of this dialog. Otherwise chosen
      // packages could be deleted before they are installed.
      void applyPreferences(store, preferences.read())
    }
    onClose()
  }
  const content = (
    <>
      <DialogTabs names={PAGE_NAMES} selected={name} onSelect={setName} />
      <Page draft={preferences.draft} onChange={preferences.change} readDraft={preferences.read} />
    </>
  )
  return <Popup title="Preferences" size="medium" cancelable focusesFrame content={content} onClose={close} />
}
