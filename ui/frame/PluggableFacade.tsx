import { useEffect } from 'react'
import { publishPluginObjects, updatePluginList } from '../flow/plugins/pluginObjects'
import { useAppStore } from '../store/hooks'

/** The editor's side of its plug-ins. Draws nothing. */
export function PluggableFacade() {
  const store = useAppStore()
  useEffect(() => {
    publishPluginObjects()
    updatePluginList(store).catch(error => console.error('failed to list the plug-ins:', error))
  }, [store])
  return null
}
