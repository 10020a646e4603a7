import { type ComponentType, useEffect, useState } from 'react'

/**
 * A view whose code is loaded when it is first drawn, or earlier by `load`. With Suspense it would show 300 ms later,
 * and what is typed meanwhile would be lost.
 */
export function loadView<Props extends object>(find: () => Promise<ComponentType<Props>>) {
  const code: Code<Props> = {
    async load() {
      code.found ??= await find()
      return code.found
    },
  }
  return Object.assign((props: Props) => <LoadedView code={code} props={props} />, {
    load: code.load,
    isLoaded: () => code.found !== undefined,
  })
}

type Code<Props> = { found?: ComponentType<Props>; load: () => Promise<ComponentType<Props>> }

function LoadedView<Props extends object>({ code, props }: { code: Code<Props>; props: Props }) {
  const [View, setView] = useState(() => code.found)
  useEffect(() => {
    if (!View) {
      // An error thrown while the view is drawn reaches the boundary around it.
      const fail = (error: unknown) => {
        throw error
      }
      code.load().then(
        view => setView(() => view),
        error => setView(() => fail(error)),
      )
    }
  }, [code, View])
  return View && <View {...props} />
}
