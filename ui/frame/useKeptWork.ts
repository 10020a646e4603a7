import { useEffect } from 'react'
import { ipcInvoke } from '../desktop/hostMessages'
import { openDialog } from '../store/dialogs'
import { useAppDispatch } from '../store/hooks'

/** After a crash the designer learns where the work lies that nobody could ask about. */
export function useKeptWork(): void {
  const dispatch = useAppDispatch()
  useEffect(() => {
    const tell = async () => {
      const places = await ipcInvoke('desktop:kept-work')
      if (places?.length) {
        const msg = `The application has ended unexpectedly. What was not saved is now in:\n${places.join('\n')}`
        dispatch(openDialog('NoticeDialog', { msg, icon: 'Info', size: 'medium' }))
      }
    }
    tell().catch(error => console.error('failed to ask for unsaved work:', error))
  }, [dispatch])
}
