import { useEffect } from 'react'
import { Route, Switch } from 'wouter'
import { COPYRIGHT } from '../../../share/constant/copyright'
import { launcherMenu } from '../../command/menus'
import { Wordmark } from '../../controls/Wordmark'
import { useAppStore } from '../../store/hooks'
import { setProjectName } from '../../store/projects'
import { getDirectOpenState, getIsOpening } from '../../store/select/projects'
import { MainMenu } from '../MainMenu'
import styles from './Launcher.module.css'
import { Navigator } from './Navigator'
import { MyWorkspace, Recent, StarredProject } from './pages'
import { SearchBox } from './SearchBox'
import { Warnings } from './Warnings'

export function Dashboard() {
  useClosedProject()
  return (
    <div className={styles.launcher}>
      <div className={styles.appBar}>
        <MainMenu menuInfos={launcherMenu} />
        <Wordmark width={80} />
      </div>
      <SearchBox />
      <Navigator />
      <main className={styles.projects}>
        <div className={styles.page}>
          <Switch>
            <Route path="/dashboard/workspace/*?" component={MyWorkspace} />
            <Route path="/dashboard/recent/*?" component={Recent} />
            <Route path="/dashboard/starred/*?" component={StarredProject} />
          </Switch>
          <p className={styles.copyright}>{COPYRIGHT}</p>
        </div>
      </main>
      <Warnings />
    </div>
  )
}

/** The host begins a fresh working copy, unless a project is on its way from outside. */
function useClosedProject(): void {
  const store = useAppStore()
  useEffect(() => {
    const state = store.getState()
    if (!getDirectOpenState(state) && !getIsOpening(state)) {
      store.dispatch(setProjectName({ projectName: '', isSaveAs: false }))
    }
  }, [store])
}
