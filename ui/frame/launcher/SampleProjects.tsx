import { Collapsible } from '@base-ui/react/collapsible'
import { ChevronDown, ChevronRight } from 'lucide-react'
import { useEffect, useMemo } from 'react'
import { useRoute } from 'wouter'
import { IconButton } from '../../controls/Button'
import { useAppDispatch, useAppSelector } from '../../store/hooks'
import { loadSampleProjectList, setSampleProjectVisibility } from '../../store/projects'
import { getActivatePluginNames } from '../../store/select/plugins'
import {
  getFilteredProjectList,
  getOriginProjectList,
  getProjectPluginOption,
  getSampleProjectVisibility,
} from '../../store/select/projects'
import { GridView, ListView } from './Entries'
import styles from './Launcher.module.css'

export function SampleProjects() {
  const dispatch = useAppDispatch()
  const isOpen = useAppSelector(getSampleProjectVisibility)
  return (
    <Collapsible.Root open={isOpen} render={<section />}>
      <h2 className={styles.samples}>
        Sample Projects
        <IconButton
          label={isOpen ? 'Hide samples' : 'Show samples'}
          aria-expanded={isOpen}
          onClick={() => dispatch(setSampleProjectVisibility(!isOpen))}
        >
          {isOpen ? <ChevronDown className="icon s14" /> : <ChevronRight className="icon s14" />}
        </IconButton>
      </h2>
      <Collapsible.Panel className={styles.unfolding}>
        <SampleProject />
      </Collapsible.Panel>
    </Collapsible.Root>
  )
}

function SampleProject() {
  usePluginSampleLoader()
  const projectList = useSampleList()
  const isLoaded = useAppSelector(state => getOriginProjectList('sample', state).length > 0)
  const [isList] = useRoute('/dashboard/recent/list')
  const View = isList ? ListView : GridView
  // Nothing is missing until the samples come.
  return isLoaded && <View projectList={projectList} disableTimeOption />
}

/** Plug-ins bring samples of their own. */
function usePluginSampleLoader(): void {
  const dispatch = useAppDispatch()
  const plugins = useAppSelector(getActivatePluginNames)
  // biome-ignore lint/correctness/useExhaustiveDependencies: the list is another one with other plug-ins
  useEffect(() => void dispatch(loadSampleProjectList()), [dispatch, plugins])
}

function useSampleList() {
  const samples = useAppSelector(state => getFilteredProjectList(state, 'sample'))
  const kind = useAppSelector(state => getProjectPluginOption('recent', state))
  return useMemo(
    () => samples.filter(({ hintType = 'WatchFace' }) => kind === 'all' || hintType === kind),
    [samples, kind],
  )
}
