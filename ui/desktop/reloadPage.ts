/** A close from outside becomes a question to the host. A plug-in can neither close the page nor take its place. */
export function objectToClose(): void {
  addEventListener('beforeunload', object)
  navigation.addEventListener('navigate', stay)
  window.close = () => {}
  import.meta.hot?.on('vite:beforeFullReload', letGo)
}

/** Loads the page anew, without the question that a close asks. */
export function reloadPage(): void {
  letGo()
  location.reload()
}

const object = (event: BeforeUnloadEvent) => event.preventDefault()
/** `beforeunload` comes later, and could not tell another page from a close. */
const stay = (event: NavigateEvent) => !event.destination.sameDocument && event.preventDefault()

function letGo(): void {
  removeEventListener('beforeunload', object)
  navigation.removeEventListener('navigate', stay)
}
