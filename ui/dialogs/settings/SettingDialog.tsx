import { useState } from 'react'
import { DialogTabs } from '../../controls/dialog/DialogTabs'
import { Popup } from '../../controls/dialog/Popup'
import type { DialogProps } from '../../store/dialogs'
import { useAppSelector } from '../../store/hooks'
import { getProfileType } from '../../store/select/settings'
import { DataSetting } from './DataSetting'
import { GeneralSetting } from './GeneralSetting'
import { HealthDataSetting } from './HealthDataSetting'

const PAGES = { GENERAL: GeneralSetting, HEALTH: HealthDataSetting, DATA: DataSetting }
type PageName = keyof typeof PAGES

/** The settings of the open project alone. Each change counts at once. */
export function SettingDialog({ options, onClose }: DialogProps<'SettingDialog'>) {
  const [name, setName] = useState<PageName>(options?.tabType ?? 'GENERAL')
  const isForPhones = useAppSelector(getProfileType) === 'mobile'
  const names = (Object.keys(PAGES) as PageName[]).filter(page => page !== 'HEALTH' || !isForPhones)
  const Page = PAGES[name]
  const content = (
    <>
      <DialogTabs names={names} selected={name} onSelect={setName} />
      <Page />
    </>
  )
  return <Popup title="Settings" size="medium" focusesFrame content={content} onClose={onClose} />
}
