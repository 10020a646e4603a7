import { useEffect, useEffectEvent, useState } from 'react'
import { BottomSaveProject } from '../../controls/dialog/BottomButton'
import { Contents } from '../../controls/dialog/Contents'
import { Popup } from '../../controls/dialog/Popup'
import { SAVE_PATIENCE } from '../../flow/project/waitForSave'
import type { DialogProps } from '../../store/dialogs'
import { useAppDispatch, useAppSelector } from '../../store/hooks'
import { checkSaveDialogOpen, doCallerActionAfterSaved, initSaveDialogState, saveProject } from '../../store/projects'
import {
  getHasSaveFailed,
  getIsChoosingPlace,
  getSaveProjectDialogCallerName,
  getSaving,
  isImportAtWork,
} from '../../store/select/projects'

/** The question before everything that leaves a project with unsaved work, and waits until that is safe or given up. */
export function SaveProjectDialog({ onClose }: DialogProps<'SaveProjectDialog'>) {
  const dispatch = useAppDispatch()
  const name = useAppSelector(getSaveProjectDialogCallerName)
  const isSaving = useAppSelector(getSaving)
  const isChoosingPlace = useAppSelector(getIsChoosingPlace)
  const hasFailed = useAppSelector(getHasSaveFailed)
  const isImporting = useAppSelector(isImportAtWork)
  const [step, setStep] = useState<'question' | 'imports' | 'save'>('question')
  const hasBegun = step === 'save'

  const finish = (goesOn: boolean) => {
    onClose()
    dispatch(initSaveDialogState())
    if (goesOn && name) {
      dispatch(doCallerActionAfterSaved({ name, isSaved: hasBegun }))
    }
  }
  const save = () => setStep(hasBegun ? step : 'imports')
  const askToLeave = useEffectEvent(() => {
    finish(false)
    if (name) {
      dispatch(checkSaveDialogOpen({ name, hasWaited: true }))
    }
  })
  const beginSave = useEffectEvent(() => {
    setStep('save')
    dispatch(saveProject())
  })
  useEffect(() => {
    // The pictures that the designer has just added are to be saved as well, unless their disk keeps silent.
    const timer = step === 'imports' ? setTimeout(beginSave, isImporting ? SAVE_PATIENCE : 0) : undefined
    return () => clearTimeout(timer)
  }, [step, isImporting])
  const isWaiting = hasBegun && !isChoosingPlace
  useEffect(() => {
    const timer = isWaiting ? setTimeout(askToLeave, SAVE_PATIENCE) : undefined
    return () => clearTimeout(timer)
  }, [isWaiting])
  useEffect(() => {
    if (hasBegun && !isSaving) {
      finish(!hasFailed)
    }
  })

  return (
    <Popup
      title="Save"
      content={<Contents message="Save Project?" />}
      bottom={
        <BottomSaveProject
          isSaving={step !== 'question'}
          onClick={answer => (answer === 'ok' ? save() : finish(answer === 'no'))}
        />
      }
      onClose={isConfirmed => (isConfirmed ? save() : finish(false))}
    />
  )
}
