import { LayoutGrid, List } from 'lucide-react'
import type { ProjectSortKey, ProjectSortOrder } from '../../../share/types/project'
import { IconButton } from '../../controls/Button'
import { SearchField } from '../../controls/fields/SearchField'
import { SelectList } from '../../controls/list/SelectList'
import { replaceRoute } from '../../flow/route'
import { useAppDispatch, useAppSelector } from '../../store/hooks'
import {
  loadProjectList,
  setProjectPluginType,
  setProjectSortOption,
  setProjectSortOrderType,
  setSearchText,
} from '../../store/projects'
import { getPluginTypes, getPluginVersionTextGetter } from '../../store/select/plugins'
import {
  getCurrentPage,
  getDashboardViewtype,
  getProjectPluginOption,
  getProjectSortOption,
  getProjectSortType,
  getSearchText,
} from '../../store/select/projects'
import styles from './Launcher.module.css'

/** Searches, filters and sorts the projects of the current page. */
export function SearchBox() {
  const dispatch = useAppDispatch()
  const page = useAppSelector(getCurrentPage)
  const view = useAppSelector(state => getDashboardViewtype(page, state))
  return (
    <div className={styles.listBar}>
      <SearchField
        style={{ width: 'var(--wide-search)' }}
        value={useAppSelector(getSearchText)}
        onChange={info => dispatch(setSearchText({ info }))}
      />
      <span className={styles.space} />
      <PluginListWrapper />
      <span className={styles.split} />
      <IconButton label="Grid view" isOn={view === 'grid'} onClick={() => replaceRoute(`/dashboard/${page}/grid`)}>
        <LayoutGrid className="icon" />
      </IconButton>
      <IconButton label="List view" isOn={view === 'list'} onClick={() => replaceRoute(`/dashboard/${page}/list`)}>
        <List className="icon" />
      </IconButton>
      <SortListWrapper />
    </div>
  )
}

/** Offered once a plug-in has brought another kind of project. */
function PluginListWrapper() {
  const dispatch = useAppDispatch()
  const page = useAppSelector(getCurrentPage)
  const value = useAppSelector(state => getProjectPluginOption(page, state))
  const kinds = useAppSelector(getPluginTypes)
  const getVersionText = useAppSelector(getPluginVersionTextGetter)
  const options = [
    { label: 'All', value: 'all' },
    { label: 'WatchFace', value: 'WatchFace' },
    ...kinds.map(kind => ({ label: `${kind} ${getVersionText(kind)}`, value: kind })),
  ]
  return (
    kinds.length > 0 && (
      <SelectList
        label="Kind"
        style={{ width: 'var(--wide-kind)' }}
        options={options}
        values={[value]}
        onChange={pluginType => dispatch(setProjectPluginType({ pluginType, page }))}
      />
    )
  )
}

const CREATED = { label: 'Date created', value: 'date created' }
const NAME = { label: 'Name', value: 'name' }
const KEYS = [{ label: 'Last opened', value: 'last opened' }, CREATED, NAME]
const WORKSPACE_KEYS = [CREATED, { label: 'Date modified', value: 'date modified' }, NAME]
const ORDERS = [
  { label: 'Ascending', value: 'ascending' },
  { label: 'Descending', value: 'descending' },
]

/** The key and the direction are a choice each. The field tells the key. */
function SortListWrapper() {
  const dispatch = useAppDispatch()
  const page = useAppSelector(getCurrentPage)
  const sort = useAppSelector(state => getProjectSortOption(page, state))
  const order = useAppSelector(state => getProjectSortType(page, state))
  const options = [
    { label: 'Sort by', options: page === 'workspace' ? WORKSPACE_KEYS : KEYS },
    { label: 'Order', options: ORDERS },
  ]
  const choose = (value: string, _index: number, group?: number) => {
    dispatch(
      group === 0
        ? setProjectSortOption({ sort: value as ProjectSortKey, page })
        : setProjectSortOrderType({ sortType: value as ProjectSortOrder, page }),
    )
    dispatch(loadProjectList())
  }
  return (
    <>
      <span className={styles.soft}>Sort : </span>
      <SelectList
        label="Sort"
        style={{ width: 'var(--wide-sort)' }}
        options={options}
        values={[sort, order]}
        onChange={choose}
      />
    </>
  )
}
