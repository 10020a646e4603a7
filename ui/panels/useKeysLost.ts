import { useEffect, useEffectEvent } from 'react'
import { useAppSelector, useAppStore } from '../store/hooks'
import { isRaised } from '../store/shortcuts'

/**
 * For a panel that takes keys for what is picked in it, such as Delete. Once the keys are for something else, it lets
 * go of that, so that the next key takes what looks picked.
 */
export function useKeysLost(name: string, letGo: () => void): void {
  const { getState } = useAppStore()
  const hasKeys = useAppSelector(state => isRaised(state, name))
  const onLost = useEffectEvent(letGo)
  useEffect(() => {
    // A panel that comes back with something picked has just taken the keys.
    if (!hasKeys && !isRaised(getState(), name)) {
      onLost()
    }
  }, [hasKeys, getState, name])
}
