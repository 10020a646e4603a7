import { Heard } from '../../controls/Heard'
import { useAppSelector } from '../../store/hooks'
import { getIsWritten, getSaving } from '../../store/select/projects'

/** A save that ends well shows nothing. Who can't see that no message has come is told. */
export function HeardSave() {
  const isSaving = useAppSelector(getSaving)
  const isWritten = useAppSelector(getIsWritten)
  return <Heard>{isWritten && !isSaving && 'Saved'}</Heard>
}
