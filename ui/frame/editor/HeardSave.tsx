import { useState } from 'react'
import { Heard } from '../../controls/Heard'
import { useAppSelector } from '../../store/hooks'
import { getHasSaveFailed, getProjectFile, getSaving } from '../../store/select/projects'

/** A save that ends well shows nothing. Who can't see that no message has come is told. */
export function HeardSave() {
  const isSaving = useAppSelector(getSaving)
  const [hasBegun, setHasBegun] = useState(isSaving)
  if (isSaving && !hasBegun) {
    setHasBegun(true)
  }
  const hasFailed = useAppSelector(getHasSaveFailed)
  // The save of a project that is read only counts as done, though nothing is written.
  const isWritten = useAppSelector(getProjectFile) !== 'readOnly' && !hasFailed
  return <Heard>{hasBegun && !isSaving && isWritten && 'Saved'}</Heard>
}
