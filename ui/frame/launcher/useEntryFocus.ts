import { type FocusEvent, type RefObject, useEffect, useRef, useState } from 'react'
import { useAppSelector } from '../../store/hooks'
import { getRenameInfo } from '../../store/select/projects'
import { getEntryId } from './useProjectDetails'

/** The launcher's questions and warnings about an entry. */
const QUESTIONS = ['warningMsgDialogVisibility', 'duplicateMsgDialogVisibility', 'deleteMsgDialogVisibility'] as const

/**
 * The entry to which Tab leads: the one that had the focus last. When that gets another name, or goes, the focus follows
 * to the entry in its place.
 */
export function useEntryFocus(list: RefObject<HTMLElement | null>, ids: readonly string[]) {
  const [reached, setReached] = useState({ id: '', at: 0 })
  /** The value stays when the entry goes, which is no blur. */
  const hasFocus = useRef(false)
  const renamed = useNewId(reached.id)
  const isKnown = ids.includes(reached.id)
  // The workspace's folder tells of the new name later than of the old one's end.
  const isComing = !isKnown && renamed !== undefined && !ids.includes(renamed)
  const follower = renamed && !isComing ? renamed : ids[Math.min(reached.at, ids.length - 1)]
  const current = isKnown ? reached.id : follower
  const isAsking = useAppSelector(({ projects }) => QUESTIONS.some(name => projects[name].open))

  // biome-ignore lint/correctness/useExhaustiveDependencies: the focus is nowhere after an entry or a question has gone
  useEffect(() => {
    if (!isComing && hasFocus.current && document.activeElement === document.body) {
      list.current?.querySelector<HTMLElement>('button[tabindex="0"]')?.focus()
    }
  }, [list, current, isComing, isAsking])

  return {
    current,
    /** Called for the entry itself, so that its open menu counts as well. */
    onFocus(id: string) {
      hasFocus.current = true
      setReached({ id, at: ids.indexOf(id) })
    },
    onBlur({ relatedTarget }: FocusEvent<HTMLElement>) {
      // The focus comes back from a question.
      hasFocus.current = !!relatedTarget?.closest('[role="dialog"]')
    },
  }
}

/** The identity of an entry since it was renamed. */
function useNewId(id: string): string | undefined {
  const { oldName, newName, workspacePath: projectDir } = useAppSelector(getRenameInfo)
  const isIt = id === getEntryId({ projectDir, projectName: oldName })
  return isIt ? getEntryId({ projectDir, projectName: newName }) : undefined
}
