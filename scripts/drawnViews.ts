import type { Page } from 'playwright-core'

/** Counts how often views are drawn. Has to be called before the page loads. */
export async function watchDrawnViews(page: Page): Promise<void> {
  await page.addInitScript(countDrawnViews)
}

/** How often each view is drawn while something happens, by its name in the code. `watchDrawnViews` comes first. */
export async function getDrawnViews(page: Page, act: () => Promise<unknown>): Promise<Record<string, number>> {
  await page.evaluate(() => Object.assign(window, { drawnViews: {} }))
  await act()
  // What the last event changed has been drawn by the next frame.
  return page.evaluate(
    () => new Promise(resolve => requestAnimationFrame(() => resolve(Reflect.get(window, 'drawnViews')))),
  )
}

/** Gives React a hook that hears of each drawing. It runs in the page, so it can use nothing from outside. */
function countDrawnViews(): void {
  type Fiber = {
    tag: number
    flags: number
    type: { name?: string; displayName?: string; type?: { name?: string } } | null
    child: Fiber | null
    sibling: Fiber | null
    alternate: Fiber | null
  }
  const FUNCTIONS = [0, 11, 14, 15]
  const PERFORMED_WORK = 1
  const visit = (fiber: Fiber) => {
    const before = fiber.alternate
    if (FUNCTIONS.includes(fiber.tag) && fiber.flags & PERFORMED_WORK) {
      const name = fiber.type?.name || fiber.type?.type?.name || fiber.type?.displayName || ''
      const counts = Reflect.get(window, 'drawnViews')
      if (counts && name) {
        counts[name] = (counts[name] ?? 0) + 1
      }
    }
    // What React has passed over keeps its very records.
    if (fiber.child !== before?.child) {
      for (let child = fiber.child; child; child = child.sibling) {
        visit(child)
      }
    }
  }
  Object.assign(window, {
    __REACT_DEVTOOLS_GLOBAL_HOOK__: {
      supportsFiber: true,
      renderers: new Map(),
      inject: () => 1,
      onScheduleFiberRoot() {},
      onCommitFiberUnmount() {},
      onPostCommitFiberRoot() {},
      onCommitFiberRoot: (_id: number, root: { current: Fiber }) => visit(root.current),
    },
  })
}
