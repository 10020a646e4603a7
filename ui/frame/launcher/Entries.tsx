import { type KeyboardEvent, useEffect, useRef, useState } from 'react'
import { flushSync } from 'react-dom'
import type { ProjectInfo, ProjectListItem } from '../../../share/types/project'
import { useAppDispatch, useAppSelector } from '../../store/hooks'
import { setDashboardViewType } from '../../store/projects'
import type { ViewType } from '../../store/projectsState'
import {
  getCurrentPage,
  getIsLoading,
  getIsProjectListLoading,
  getProjectSortOption,
} from '../../store/select/projects'
import styles from './Entries.module.css'
import { Entry } from './Entry'
import { useEntryFocus } from './useEntryFocus'
import { useInSight } from './useInSight'
import { getEntryId, useProjectDetails } from './useProjectDetails'

/** The entries that a large window shows, so that they need not wait until their places have been looked at. */
const FIRST_DRAWN = 24

export type EntriesProps = {
  projectList: readonly ProjectListItem[]
  /** Only tiles have a star. */
  onStarClicked?: (project: ProjectInfo) => void
  enableMoreOption?: boolean
  /** Samples do not tell their age. */
  disableTimeOption?: boolean
  /** The names of the columns stand above the lines. */
  visibleTitle?: boolean
}

export const GridView = (props: EntriesProps) => <Entries {...props} view="grid" />
export const ListView = (props: EntriesProps) => <Entries {...props} view="list" />

/**
 * The projects of a page. Tab enters them once, the arrow keys lead from one to the next, Enter opens. There can be
 * hundreds, so only those near the view are drawn, and the one with the focus.
 */
function Entries({
  projectList,
  view,
  visibleTitle,
  disableTimeOption,
  ...options
}: EntriesProps & { view: ViewType }) {
  const dispatch = useAppDispatch()
  const page = useAppSelector(getCurrentPage)
  const isLoading = useAppSelector(getIsProjectListLoading(page))
  const isAsking = useAppSelector(getIsLoading)
  const sort = useAppSelector(state => getProjectSortOption(page, state))
  const details = useProjectDetails(projectList, sort)
  const [renamed, setRenamed] = useState('')
  const list = useRef<HTMLUListElement>(null)
  const inSight = useInSight(list, projectList)
  useEffect(() => {
    dispatch(setDashboardViewType({ view, page }))
  }, [dispatch, view, page])

  const ids = projectList.map(({ projectInfo }) => getEntryId(projectInfo))
  const { current, onFocus, onBlur } = useEntryFocus(list, ids)
  const names = projectList.map(({ projectInfo }) => projectInfo.projectName)
  const isEmpty = projectList.length === 0
  if (isLoading) {
    return <p className={styles.note}>Loading...</p>
  }
  return (
    <>
      {visibleTitle && view === 'list' && (
        <header className={styles.titles}>
          <span>Name</span>
          <span>{getTitleBySort(sort)}</span>
        </header>
      )}
      {/* A project that has just been saved may be on its way. */}
      {isEmpty && <output className={styles.note}>{!isAsking && 'No projects found'}</output>}
      <ul
        ref={list}
        className={styles[view]}
        onKeyDown={event => (renamed ? leaveName(event, () => setRenamed('')) : focusNeighbour(event))}
        onBlur={onBlur}
      >
        {projectList.map((item, at) => {
          const id = ids[at] ?? ''
          const isDrawn = at < FIRST_DRAWN || inSight.has(id) || id === current || id === renamed
          return (
            <li key={id} className={styles.entry} data-id={id} onFocus={() => onFocus(id)}>
              {isDrawn && (
                <Entry
                  {...options}
                  item={item}
                  view={view}
                  details={details[id]}
                  hasData={!disableTimeOption}
                  hasNamesake={names.indexOf(names[at] ?? '') !== names.lastIndexOf(names[at] ?? '')}
                  isReached={id === current}
                  isRenaming={id === renamed}
                  onRenaming={setRenamed}
                />
              )}
            </li>
          )
        })}
      </ul>
    </>
  )
}

function getTitleBySort(sort: string): string {
  const titles: Record<string, string> = {
    size: 'File Size',
    'date created': 'Created Time',
    'date modified': 'Modified Time',
  }
  return titles[sort] ?? 'Last Viewed'
}

/** Enter and Escape give the focus back to the entry. */
function leaveName(event: KeyboardEvent<HTMLElement>, end: () => void): void {
  const entry = (event.target as HTMLElement).closest('li')
  if (event.target instanceof HTMLInputElement && event.defaultPrevented) {
    flushSync(end)
    entry?.querySelector('button')?.focus()
  }
}

/** Up and down lead to the entry that is seen there. */
function focusNeighbour(event: KeyboardEvent<HTMLElement>): void {
  const directions = { ArrowLeft: [-1, 0], ArrowRight: [1, 0], ArrowUp: [0, -1], ArrowDown: [0, 1] } as const
  const direction = directions[event.key as keyof typeof directions]
  const from = (event.target as HTMLElement).closest('li')
  if (!direction || !from) {
    return
  }
  const [right, down] = direction
  const place = from.getBoundingClientRect()
  const entries = [...event.currentTarget.querySelectorAll('li')]
  const next = right
    ? entries[entries.indexOf(from) + right]
    : entries
        .filter(entry => (entry.getBoundingClientRect().top - place.top) * down > 1)
        .toSorted((one, other) => getDistance(one, place) - getDistance(other, place))[0]
  next?.querySelector('button')?.focus()
  event.preventDefault()
}

function getDistance(entry: Element, from: DOMRect): number {
  const { left, top } = entry.getBoundingClientRect()
  // A nearer row counts before a nearer column.
  return Math.abs(top - from.top) * 1000 + Math.abs(left - from.left)
}
