import { useEffect, useEffectEvent } from 'react'
import { useAppSelector, useAppStore } from '../store/hooks'
import { isRaised } from '../store/shortcuts'

/**
 * For a panel that takes keys for what is picked in it, such as Delete. Once they are for something else, it lets that
 * go, so that the next key takes what looks picked.
 */
export function useKeysLost(name: string, letGo: () => void): void {
  const { getState } = useAppStore()
  const hasKeys = useAppSelector(state => isRaised(state, name))
  const onLost = useEffectEvent(letGo)
  useEffect(() => {
    // A panel that comes back with something picked has just taken them.
    if (!hasKeys && !isRaised(getState(), name)) {
      onLost()
    }
  }, [hasKeys, getState, name])
}
