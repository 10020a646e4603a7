/** Milliseconds that the page may take to say that it has heard of the close. */
const PATIENCE = 1500
const STEP = 100

type CloseServices = {
  askPage(): void
  /** Closes without another question. */
  closeWindow(): void
  /** The page waits for a synchronous reply and cannot say anything. */
  isPageBlocked(): boolean
}

/**
 * The window closes only when the page agrees, which may ask its user to save first, or when the page is silent. Time
 * in which the page is blocked does not count: a file dialog of its own must not cost the designer's work.
 */
export function createCloseHandshake(services: CloseServices) {
  let isClosing = false
  let isConfirmed = false
  let timer: NodeJS.Timeout | undefined

  const close = () => {
    clearInterval(timer)
    isClosing = true
    services.closeWindow()
  }
  return {
    attempt(): void {
      if (isClosing) {
        return
      }
      services.askPage()
      clearInterval(timer)
      let waited = 0
      timer = setInterval(() => {
        if (!services.isPageBlocked()) {
          waited += STEP
        }
        if (waited < PATIENCE) {
          return
        }
        console.error('[MainWin]', 'ACK_REQUEST_APP_CLOSE is not come from renderer')
        close()
      }, STEP)
    },
    acknowledge: () => clearInterval(timer),
    confirm(): void {
      isConfirmed = true
      close()
    },
    /** False when the window closes without the page's word, so that nobody has been asked to save. */
    isConfirmed: () => isConfirmed,
  }
}
