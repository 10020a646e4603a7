import { useEffect, useState } from 'react'
import { IPC_MESSAGE_CHECK_PROJECT_EXISTENCE } from '../../../share/constant/ipcMessages'
import type { ProjectSettings } from '../../../share/types/projectDocument'
import {
  askToOverwrite,
  invalidCharacterErrMsg,
  isProjectNameValid,
  longNameErrMsg,
  MaxProjectNameLength,
  NEW_NAME,
  NoPassword,
} from '../../../share/util/projectNames'
import { ContentsWithDirectInputField } from '../../controls/dialog/Contents'
import { Popup } from '../../controls/dialog/Popup'
import { Warning } from '../../controls/dialog/Warning'
import { SelectList } from '../../controls/list/SelectList'
import { ipcSendSync } from '../../desktop/hostMessages'
import { useAppDispatch, useAppSelector } from '../../store/hooks'
import { loadProject, newProject, setNewProjectDialogInfo } from '../../store/projects'
import type { NewProjectDialogInfo } from '../../store/projectsState'
import type { AppStore } from '../../store/rootReducer'
import { getCustomProjectSettingBuckets, getPluginTypes, getPluginVersionTextGetter } from '../../store/select/plugins'
import { getWorkspacePath } from '../../store/select/preferences'
import { getNewProjectDialogInfo } from '../../store/select/projects'
import styles from './Launcher.module.css'

const WATCH_FACE = 'WatchFace'
const COPY = 'Create Project From'
const LIST = { width: 'var(--wide-new-list)' }

type Mode = NewProjectDialogInfo['mode']

/** A size that a project of a kind can have. */
type ProjectFeature = { name: string; profile?: ProjectSettings['profileType'] } & Pick<
  ProjectSettings,
  'shape' | 'width' | 'height'
>
const DEFAULT_FEATURE: ProjectFeature = { name: 'default', profile: 'watch', shape: 'circle', width: 450, height: 450 }

/** Begins a project in the workspace: an empty one, or one with the content of another. */
export function NewProjectDialog() {
  const dispatch = useAppDispatch()
  const info = useAppSelector(getNewProjectDialogInfo)
  const folder = useAppSelector(getWorkspacePath)
  const [name, setName] = useState(NEW_NAME)
  const [question, setQuestion] = useState<'refused' | 'exists'>()
  const choice = useChoice(info.mode)
  const { open } = info

  useEffect(() => {
    if (open) {
      setName(NEW_NAME)
    }
  }, [open])

  const show = (isOpen: boolean) => dispatch(setNewProjectDialogInfo({ ...info, open: isOpen }))
  const ask = (about: typeof question) => {
    setQuestion(about)
    show(false)
  }
  const create = () => {
    if (choice.feature) {
      begin(dispatch, info, folder, name.trim(), choice.feature)
      show(false)
    }
  }
  const submit = () => {
    if (!isProjectNameValid(name)) {
      ask('refused')
    } else if (ipcSendSync(IPC_MESSAGE_CHECK_PROJECT_EXISTENCE, folder, name.trim(), false) !== false) {
      ask('exists')
    } else {
      create()
    }
  }
  const cancel = () => {
    choice.reset()
    show(false)
  }
  const answer = (goesOn: boolean) => {
    setQuestion(undefined)
    if (goesOn) {
      create()
    } else {
      show(true)
    }
  }

  if (question === 'refused') {
    const isLong = name.trim().length > MaxProjectNameLength
    const message = isLong ? longNameErrMsg : invalidCharacterErrMsg
    return <Warning size="medium" message={message} onClose={() => answer(false)} />
  }
  if (question === 'exists') {
    return <Warning size="medium" cancelable message={askToOverwrite(name.trim())} onClose={answer} />
  }
  return open && <NewProjectForm name={name} choice={choice} onName={setName} onSubmit={submit} onCancel={cancel} />
}

type NewProjectFormProps = {
  name: string
  choice: Choice
  onName: (name: string) => void
  onSubmit: () => void
  onCancel: () => void
}

function NewProjectForm({ name, choice, onName, onSubmit, onCancel }: NewProjectFormProps) {
  const { mode, sourcePath } = useAppSelector(getNewProjectDialogInfo)
  const isComplete = name.trim() !== '' && choice.feature !== undefined
  const submit = () => isComplete && onSubmit()
  return (
    <Popup
      title={mode}
      cancelable
      okDisabled={!isComplete}
      content={
        <div className={styles.newProject}>
          {mode === COPY && <p>Create a new project using '{shorten(sourcePath?.projectName ?? '')}' project.</p>}
          <ContentsWithDirectInputField
            description="Project Name"
            defaultValue={name}
            clearButton
            onChange={onName}
            onSubmit={submit}
            onCancel={onCancel}
          />
          <KindList kinds={choice.kinds} kind={choice.kind} onChange={choice.setKind} />
          <SelectList
            title="Size"
            style={LIST}
            options={choice.features.map((one, at) => ({ label: describeSize(one), value: at }))}
            values={[choice.size]}
            onChange={choice.setSize}
          />
        </div>
      }
      onClose={isConfirmed => (isConfirmed ? submit() : onCancel())}
    />
  )
}

/** The editor opens at once for an empty project, and for a copy when its content is there. */
function begin(
  dispatch: AppStore['dispatch'],
  { mode, sourcePath }: NewProjectDialogInfo,
  folder: string,
  projectName: string,
  { profile: profileType, shape, width, height }: ProjectFeature,
): void {
  const isCopy = mode === COPY
  dispatch(newProject({ projectName, workspacePath: folder, isCopy, profileType, shape, width, height }))
  if (isCopy && sourcePath) {
    const { dirPath: originDirPath, projectName: originProjectName } = sourcePath
    dispatch(loadProject({ password: NoPassword, dirPath: folder, projectName, originDirPath, originProjectName }))
  }
}

type Choice = ReturnType<typeof useChoice>

/** The kind of the project, which each way to begin one remembers for itself, and one of its sizes. */
function useChoice(mode: Mode) {
  const [chosenKinds, setChosenKinds] = useState<Partial<Record<Mode, string>>>({})
  const [chosenSize, setSize] = useState(0)
  const plugInKinds = useAppSelector(getPluginTypes)
  const kinds = mode === COPY ? plugInKinds : [WATCH_FACE, ...plugInKinds]
  const kind = kinds.find(one => one === chosenKinds[mode]) ?? kinds[0] ?? WATCH_FACE
  const features = useFeatures(kind)
  // The size may have been chosen for a kind that had more of them.
  const size = chosenSize < features.length ? chosenSize : 0
  const choose = (next: typeof chosenKinds) => {
    setChosenKinds(next)
    setSize(0)
  }
  return {
    kinds,
    kind,
    features,
    size,
    feature: features[size],
    setSize,
    setKind: (next: string) => choose({ ...chosenKinds, [mode]: next }),
    reset: () => choose({}),
  }
}

type KindListProps = { kinds: readonly string[]; kind: string; onChange: (kind: string) => void }

function KindList({ kinds, kind, onChange }: KindListProps) {
  const getVersionText = useAppSelector(getPluginVersionTextGetter)
  const hasPlugins = useAppSelector(getPluginTypes).length > 0
  const options = kinds.map(value => ({
    label: value === WATCH_FACE ? value : `${value} ${getVersionText(value)}`,
    value,
  }))
  return hasPlugins && <SelectList title="Type" style={LIST} options={options} values={[kind]} onChange={onChange} />
}

/** A watch face has its own size first, then those that plug-ins have for watches. */
function useFeatures(kind: string): readonly ProjectFeature[] {
  const buckets = useAppSelector(getCustomProjectSettingBuckets)
  return kind === WATCH_FACE
    ? [DEFAULT_FEATURE, ...buckets.filter(({ profile }) => profile === 'watch')]
    : buckets.filter(({ hints }) => hints?.TYPE === kind)
}

const describeSize = ({ name, width, height }: ProjectFeature): string =>
  `${width} x ${height} pixels ${name === 'default' ? '' : `(${name})`}`

const shorten = (name: string): string => (name.length > 16 ? `${name.slice(0, 13)}...` : name)
