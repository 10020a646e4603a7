import { createContext } from 'react'

export type TabIndex = 'PropertyView' | 'StyleView'

/** Lets a view within the panel turn to the other tab. */
export const TabContext = createContext<{ tabIndex: TabIndex; setTabIndex: (index: TabIndex) => void }>({
  tabIndex: 'PropertyView',
  setTabIndex: () => {},
})
