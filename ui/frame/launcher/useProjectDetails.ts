import { useEffect, useState } from 'react'
import type { ProjectDetails, ProjectInfo, ProjectListItem, ProjectSortKey } from '../../../share/types/project'
import { ipcInvoke } from '../../desktop/hostMessages'

/** The identity of an entry in its list. */
export const getEntryId = ({ projectDir, projectName }: Omit<ProjectInfo, 'isEncrypted'>): string =>
  `${projectDir}_${projectName}`

type Details = Readonly<Record<string, ProjectDetails>>
const NONE: Details = {}

/**
 * The details of all entries, in one request that nobody waits for: the list stands first, and its lines fill in
 * afterwards.
 */
export function useProjectDetails(list: readonly ProjectListItem[], key: ProjectSortKey): Details {
  const [details, setDetails] = useState(NONE)
  useEffect(() => {
    let isWanted = true
    const projects = list.map(({ projectInfo }) => projectInfo)
    if (projects.length > 0) {
      ipcInvoke('project:details', projects, key)
        .then(answer => {
          if (isWanted && answer) {
            const told = Object.fromEntries(projects.map((project, at) => [getEntryId(project), answer[at]])) as Details
            // Entries that a search has left out are still known when they come back.
            setDetails(before => ({ ...before, ...told }))
          }
        })
        .catch(error => console.error('failed to read the details of projects:', error))
    }
    return () => {
      isWanted = false
    }
  }, [list, key])
  return details
}
