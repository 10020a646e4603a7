/*
 * Keeps a flag in the store in step with the kind of colour being edited, and clears it when the
 * component using the hook goes.
 */
import { useEffect } from 'react'
import type { ColorType } from '../../../share/types/color'
import { setGradientColorController } from '../../store/editor/editor'
import { useAppDispatch, useAppSelector } from '../../store/hooks'
import { isShowGradientColorController } from '../../store/select/editor'

/** While a gradient is edited, the canvas shows its handles. */
export function useGradientColorController(kind: ColorType): void {
  const dispatch = useAppDispatch()
  const isShown = useAppSelector(isShowGradientColorController)
  useEffect(() => {
    if (isShown !== (kind !== 'solid')) {
      dispatch(setGradientColorController(!isShown))
    }
  }, [dispatch, isShown, kind])
  // Kept apart from the effect above, so that a change of kind does not run this cleanup.
  useEffect(() => () => void dispatch(setGradientColorController(false)), [dispatch])
}
