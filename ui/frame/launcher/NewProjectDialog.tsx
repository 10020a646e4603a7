import { useEffect, useState } from 'react'
import { IPC_MESSAGE_CHECK_PROJECT_EXISTENCE } from '../../../share/constant/ipcMessages'
import type { ProjectSettings } from '../../../share/types/projectDocument'
import {
  invalidCharacterErrMsg,
  isProjectNameValid,
  longNameErrMsg,
  MaxProjectNameLength,
  NoPassword,
  saveProjectSameProjectExistedErrMsg,
} from '../../../share/util/projectNames'
import { ContentsWithDirectInputField } from '../../controls/dialog/Contents'
import { Popup } from '../../controls/dialog/Popup'
import { SelectList } from '../../controls/list/SelectList'
import { ipcSendSync } from '../../desktop/hostMessages'
import { useAppDispatch, useAppSelector } from '../../store/hooks'
import { loadProject, newProject, setNewProjectDialogInfo } from '../../store/projects'
import { getCustomProjectSettingBuckets, getPluginTypes, getPluginVersionTextGetter } from '../../store/select/plugins'
import { getWorkspacePath } from '../../store/select/preferences'
import { getNewProjectDialogInfo } from '../../store/select/projects'
import styles from './Launcher.module.css'
import { Warning } from './Warnings'

const WATCH_FACE = 'WatchFace'
const NEW_NAME = 'Untitled'
const LIST = { width: 'var(--wide-new-list)' }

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
  const [chosenKinds, setChosenKinds] = useState<Partial<Record<typeof info.mode, string>>>({})
  const [chosenSize, setSize] = useState(0)
  const [question, setQuestion] = useState<'refused' | 'exists'>()
  const { open, mode, sourcePath } = info
  const isCopy = mode === 'Create Project From'
  const plugInKinds = useAppSelector(getPluginTypes)
  const kinds = isCopy ? plugInKinds : [WATCH_FACE, ...plugInKinds]
  const kind = kinds.find(one => one === chosenKinds[mode]) ?? kinds[0] ?? WATCH_FACE
  const features = useFeatures(kind)
  // It may have been chosen for a kind that had more of them.
  const size = chosenSize < features.length ? chosenSize : 0
  const feature = features[size]

  useEffect(() => {
    if (open) {
      setName(NEW_NAME)
    }
  }, [open])

  const show = (isOpen: boolean) => dispatch(setNewProjectDialogInfo({ ...info, open: isOpen }))
  const create = () => {
    if (!feature) {
      return
    }
    const { profile: profileType, shape, width, height } = feature
    const projectName = name.trim()
    dispatch(newProject({ projectName, workspacePath: folder, isCopy, profileType, shape, width, height }))
    if (isCopy && sourcePath) {
      const { dirPath: originDirPath, projectName: originProjectName } = sourcePath
      dispatch(loadProject({ password: NoPassword, dirPath: folder, projectName, originDirPath, originProjectName }))
    }
    show(false)
  }
  const submit = () => {
    if (name.trim() === '' || !feature) {
      return
    }
    if (!isProjectNameValid(name)) {
      setQuestion('refused')
      show(false)
    } else if (ipcSendSync(IPC_MESSAGE_CHECK_PROJECT_EXISTENCE, folder, name.trim(), false)) {
      setQuestion('exists')
      show(false)
    } else {
      create()
    }
  }
  const cancel = () => {
    setChosenKinds({})
    setSize(0)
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
    return <Warning content={isLong ? longNameErrMsg : invalidCharacterErrMsg} onClose={() => answer(false)} />
  }
  if (question === 'exists') {
    return <Warning cancelable content={saveProjectSameProjectExistedErrMsg} onClose={answer} />
  }
  return (
    open && (
      <Popup
        title={mode}
        cancelable
        okDisabled={name.trim() === '' || !feature}
        content={
          <div className={styles.newProject}>
            {isCopy && <p>Create a new project using '{shorten(sourcePath?.projectName ?? '')}' project.</p>}
            <ContentsWithDirectInputField
              description="Project Name"
              defaultValue={name}
              clearButton
              onChange={setName}
              onSubmit={submit}
              onCancel={cancel}
            />
            <KindList
              kinds={kinds}
              kind={kind}
              onChange={next => {
                setChosenKinds({ ...chosenKinds, [mode]: next })
                setSize(0)
              }}
            />
            <SelectList
              title="Size"
              style={LIST}
              options={features.map((one, at) => ({ label: describeSize(one), value: at }))}
              values={[size]}
              onChange={setSize}
            />
          </div>
        }
        onClose={isConfirmed => (isConfirmed ? submit() : cancel())}
      />
    )
  )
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

/** A watch face has its own size first, then whatever plug-ins have for watches. */
function useFeatures(kind: string): readonly ProjectFeature[] {
  const buckets = useAppSelector(getCustomProjectSettingBuckets)
  return kind === WATCH_FACE
    ? [DEFAULT_FEATURE, ...buckets.filter(({ profile }) => profile === 'watch')]
    : buckets.filter(({ hints }) => hints?.TYPE === kind)
}

const describeSize = ({ name, width, height }: ProjectFeature): string =>
  `${width} x ${height} pixels ${name === 'default' ? '' : `(${name})`}`

const shorten = (name: string): string => (name.length > 16 ? `${name.slice(0, 13)}...` : name)
