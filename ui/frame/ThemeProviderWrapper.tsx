import { type ReactNode, useEffect, useSyncExternalStore } from 'react'
import type { Theme } from '../../share/types/requests/window'
import { isSystemDark, onSystemTheme } from '../desktop/channel'
import { useAppDispatch, useAppSelector } from '../store/hooks'
import { type GeneralPreference, setDarkMode } from '../store/preferences'
import { getUserThemeMode } from '../store/select/preferences'

/** The designer's choice, or the system's theme where that was chosen, or something unknown. */
const getThemeInForce = (mode: GeneralPreference['userThemeMode'], isDark: boolean): Theme =>
  mode === 'light' || mode === 'dark' ? mode : isDark ? 'dark' : 'light'

/** Keeps the page in the theme in force: one class on its body, under which the style sheet has the colours. */
export function ThemeProviderWrapper({ children }: { children: ReactNode }) {
  const dispatch = useAppDispatch()
  const isDark = useSyncExternalStore(onSystemTheme, isSystemDark)
  const theme = getThemeInForce(useAppSelector(getUserThemeMode), isDark)
  useEffect(() => {
    const other = theme === 'dark' ? 'light' : 'dark'
    document.body.classList.remove(other)
    document.body.classList.add(theme)
    dispatch(setDarkMode(theme === 'dark'))
  }, [theme, dispatch])
  return children
}
