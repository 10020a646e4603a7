import type { Page } from 'playwright-core'
import type { AppStore } from '../ui/store/rootReducer'

/** The built application keeps its store to itself, but its views have it. Puts it where the story pages have theirs. */
export async function provideStore(page: Page): Promise<void> {
  await page.evaluate(() => {
    type Fiber = { child: Fiber; memoizedProps?: { store?: AppStore } }
    const root = document.getElementById('root') as unknown as Record<string, Fiber>
    let fiber = root[Object.keys(root).find(key => key.startsWith('__reactContainer')) ?? '']
    while (fiber && !fiber.memoizedProps?.store) {
      fiber = fiber.child
    }
    Object.assign(window, { store: fiber?.memoizedProps?.store })
  })
}
