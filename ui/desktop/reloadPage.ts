/** A close from outside becomes a question to the host. */
export function objectToClose(): void {
  addEventListener('beforeunload', object)
  import.meta.hot?.on('vite:beforeFullReload', letGo)
}

/** Loads the page anew, without the question that a close asks. */
export function reloadPage(): void {
  letGo()
  location.reload()
}

const object = (event: BeforeUnloadEvent) => event.preventDefault()
const letGo = () => removeEventListener('beforeunload', object)
