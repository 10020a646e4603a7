import { useEffect } from 'react'
import { version } from '../../package.json'
import { WebAddresses } from '../../share/constant/webAddresses'
import { NEWS } from '../data/newFeatures'
import { setShowReleaseNote, setVersionCheckRequired } from '../store/editor/editor'
import { useAppDispatch, useAppSelector } from '../store/hooks'
import { setToolVersion } from '../store/persistence'
import type { RootState } from '../store/rootReducer'
import { getToolVersion } from '../store/select/panels'

/** Whether an earlier version ran last, or none. */
function isFirstLaunchStatus(state: RootState): boolean {
  const last = getToolVersion(state)
  return last !== '' && version.localeCompare(last, 'en', { numeric: true }) > 0
}

/** Shows the release note once for each new version that has something to tell. */
export function useFirstLaunchCheck(): void {
  const dispatch = useAppDispatch()
  const isFirst = useAppSelector(isFirstLaunchStatus)
  useEffect(() => console.log(`Current tool version: ${version}`), [])
  useEffect(() => {
    if (isFirst) {
      console.log('FirstLaunch : ', isFirst)
      dispatch(setVersionCheckRequired(true))
      dispatch(setShowReleaseNote(NEWS.length > 0 || WebAddresses.releaseNotes !== ''))
      dispatch(setToolVersion(version))
    }
  }, [isFirst, dispatch])
}
