import { Lock, Star, Unplug } from 'lucide-react'
import { memo, type ReactNode } from 'react'
import type { ProjectDetails, ProjectInfo, ProjectListItem } from '../../../share/types/project'
import { IconButton } from '../../controls/Button'
import { TextField } from '../../controls/fields/TextField'
import { HighlightedText } from '../../controls/HighlightedText'
import { Tooltip } from '../../controls/Tooltip'
import { loadable } from '../../desktop/files'
import { useAppSelector, useAppStore } from '../../store/hooks'
import type { ViewType } from '../../store/projectsState'
import { getActivatePluginNames } from '../../store/select/plugins'
import { getSearchText } from '../../store/select/projects'
import styles from './Entries.module.css'
import { ProjectMenu } from './ProjectMenu'
import { openEntry, renameEntry } from './projectActions'
import { getEntryId } from './useProjectDetails'
import watchScreen from './watchScreen.svg'

type EntryProps = {
  item: ProjectListItem
  view: ViewType
  details: ProjectDetails | undefined
  hasData: boolean
  /** Another entry in the list has the same name. */
  hasNamesake: boolean
  enableMoreOption?: boolean
  onStarClicked?: (project: ProjectInfo) => void
  /** The Tab key leads to this entry. */
  isReached: boolean
  isRenaming: boolean
  /** Gets the identity of the entry to be named, or an empty text. */
  onRenaming: (id: string) => void
}

/** Memoised, because each letter of a search draws the list anew. */
export const Entry = memo((props: EntryProps) => {
  const { item, view, details, isReached, isRenaming, onRenaming, onStarClicked } = props
  const { projectInfo: project, isStarred } = item
  const store = useAppStore()
  const activePlugins = useAppSelector(getActivatePluginNames)
  const isUsable = details?.usedPlugins?.every(name => activePlugins.includes(name)) ?? true
  const tabIndex = isReached ? 0 : -1
  const content = (
    <>
      <Watch item={item} cover={getCover(view, isUsable, project.isEncrypted && !(isRenaming && view === 'list'))} />
      {isRenaming ? (
        <TextField
          autoFocus
          clearButton
          label="Project Name"
          // The field is as high as the name, whose place it takes, and its text begins where that did.
          style={{
            margin: view === 'grid' ? 'var(--space-6) calc(-1 * var(--space-8)) -2px' : '0 calc(-1 * var(--space-8))',
          }}
          values={[project.projectName]}
          onChange={text => renameEntry(store, project, text)}
          onBlur={() => onRenaming('')}
        />
      ) : (
        <Name name={project.projectName} path={details?.path ?? ''} />
      )}
      {props.hasNamesake && (
        <span className={styles.folder}>
          <bdi>{project.projectDir}</bdi>
        </span>
      )}
      {view === 'list' && !isUsable && <span className={styles.missing}>Plugin not installed</span>}
      {props.hasData && <span className={styles.data}>{details?.data ?? (view === 'grid' ? 'loading' : '')}</span>}
    </>
  )
  return (
    <>
      {isRenaming ? (
        <div className={styles.open}>{content}</div>
      ) : (
        <button
          type="button"
          className={styles.open}
          data-locked={project.isEncrypted || undefined}
          tabIndex={tabIndex}
          onClick={() => isUsable && openEntry(store, project)}
        >
          {content}
        </button>
      )}
      {onStarClicked && view === 'grid' && (
        <IconButton
          label={isStarred === 'yellow' ? 'Remove star' : 'Add star'}
          className={styles.star}
          isOn={isStarred === 'yellow'}
          tabIndex={tabIndex}
          onClick={() => onStarClicked(project)}
        >
          <Star className="icon" />
        </IconButton>
      )}
      {props.enableMoreOption && (
        <ProjectMenu
          project={project}
          hasPlugin={details?.usedPlugins !== undefined}
          className={styles.more}
          tabIndex={tabIndex}
          onRename={() => onRenaming(getEntryId(project))}
        />
      )}
    </>
  )
})

function getCover(view: ViewType, isUsable: boolean, isLocked: boolean): ReactNode {
  if (!isUsable) {
    // The picture of a line is too small for words, which stand beside it.
    return view === 'grid' ? 'Plugin not installed' : <Unplug className="icon s20" />
  }
  return isLocked && <Lock className="icon s20" />
}

function Watch({ item, cover }: { item: ProjectListItem; cover: ReactNode }) {
  const { thumbnail, projectInfo } = item
  const hasPicture = thumbnail !== '' && !projectInfo.isEncrypted
  return (
    <span className={styles.watch}>
      <img
        src={hasPicture ? loadable(`file://${thumbnail}`) : watchScreen}
        alt=""
        // The file is no picture, or has gone.
        onError={({ currentTarget }) => {
          if (!currentTarget.src.endsWith(watchScreen)) {
            currentTarget.src = watchScreen
          }
        }}
      />
      {cover && <span className={styles.cover}>{cover}</span>}
    </span>
  )
}

function Name({ name, path }: { name: string; path: string }) {
  const search = useAppSelector(getSearchText)
  return (
    <Tooltip title={path} align="start">
      <span dir="auto" className={styles.name}>
        <HighlightedText text={name} search={search} />
      </span>
    </Tooltip>
  )
}
