/** A close from outside becomes a question to the host. What a plug-in would put in the page's place does not come. */
export function objectToClose(): void {
  addEventListener('beforeunload', object)
  navigation.addEventListener('navigate', stay)
  import.meta.hot?.on('vite:beforeFullReload', letGo)
}

/** Loads the page anew, without the question that a close asks. */
export function reloadPage(): void {
  letGo()
  location.reload()
}

const object = (event: BeforeUnloadEvent) => event.preventDefault()
/** Comes before the event above, which could not tell it from a close. */
const stay = (event: NavigateEvent) => !event.destination.sameDocument && event.preventDefault()

function letGo(): void {
  removeEventListener('beforeunload', object)
  navigation.removeEventListener('navigate', stay)
}
