import { useEffect } from 'react'
import { useAppDispatch, useAppSelector } from '../store/hooks'
import { toggleRunViewVisibility } from '../store/persistence'
import { startTestRun } from '../store/projects'
import { getRunViewVisibility } from '../store/select/panels'

/** Works through a set of projects, in the place of the dialogs, which nobody could answer. */
export function TestModeModule() {
  const dispatch = useAppDispatch()
  const isRunViewOpen = useAppSelector(getRunViewVisibility)
  useEffect(() => {
    if (isRunViewOpen) {
      dispatch(toggleRunViewVisibility())
    }
  }, [isRunViewOpen, dispatch])
  useEffect(() => void dispatch(startTestRun()), [dispatch])
  return null
}
