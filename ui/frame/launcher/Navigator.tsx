import { Folder, FolderOpen, History, type LucideIcon, Plus, Star } from 'lucide-react'
import { useLocation } from 'wouter'
import { WebAddresses } from '../../../share/constant/webAddresses'
import { PlainButton } from '../../controls/Button'
import { classes } from '../../controls/classes'
import { openWebPage } from '../../desktop/webPages'
import { replaceRoute } from '../../flow/route'
import { featureFlags } from '../../model/featureFlags'
import { useAppDispatch, useAppSelector } from '../../store/hooks'
import { openProject, setCurrentPage, setNewProjectDialogInfo } from '../../store/projects'
import type { DashboardPage } from '../../store/projectsState'
import { getProjectOnLaunch } from '../../store/select/preferences'
import styles from './Navigator.module.css'
import { NewProjectDialog } from './NewProjectDialog'

const PAGES: [page: DashboardPage, name: string, icon: LucideIcon][] = [
  ['workspace', 'Workspace', Folder],
  ['recent', 'Recent Projects', History],
  ['starred', 'Starred Projects', Star],
]
const HELP = [
  ['Tutorials', WebAddresses.guide],
  ['FAQ', WebAddresses.faq],
  ['Community', WebAddresses.community],
] as const

/** The pages of the launcher, and the ways to another project. */
export function Navigator() {
  const dispatch = useAppDispatch()
  const [location] = useLocation()
  const preferred = useAppSelector(getProjectOnLaunch)
  const shown = (/^\/dashboard\/(\w+)\/\w+$/.exec(location)?.[1] ?? preferred).toLowerCase()
  const show = (page: DashboardPage) => {
    dispatch(setCurrentPage(page))
    replaceRoute(`/dashboard/${page}`)
  }
  return (
    <nav className={styles.navigator}>
      {PAGES.map(([page, name, Icon]) => (
        <button
          key={page}
          type="button"
          className={classes(styles.entry, page === shown && styles.shown)}
          aria-current={page === shown && 'page'}
          onClick={() => show(page)}
        >
          <Icon className="icon" />
          {name}
        </button>
      ))}
      <hr />
      <PlainButton
        className={classes(styles.entry, styles.add)}
        onClick={() => dispatch(setNewProjectDialogInfo({ open: true, mode: 'New Project' }))}
      >
        <Plus className="icon" />
        New Project
      </PlainButton>
      <PlainButton className={styles.entry} onClick={() => dispatch(openProject())}>
        <FolderOpen className="icon" />
        Open Project
      </PlainButton>
      {featureFlags.LINK_TUTORIAL && <hr />}
      {featureFlags.LINK_TUTORIAL &&
        HELP.filter(([, address]) => address).map(([name, address]) => (
          <button key={name} type="button" className={styles.entry} onClick={() => openWebPage(address)}>
            {name}
          </button>
        ))}
      <NewProjectDialog />
    </nav>
  )
}
