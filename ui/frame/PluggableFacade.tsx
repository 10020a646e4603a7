import { useEffect } from 'react'
import { startPlugins } from '../flow/plugins/startPlugins'
import { useAppStore } from '../store/hooks'

/** The editor's side of its plug-ins, which draws nothing. */
export function PluggableFacade() {
  const store = useAppStore()
  useEffect(() => startPlugins(store), [store])
  return null
}
