import { deleteJunkFiles } from './requests'

let users = 0

/**
 * Packages that have passed the check lie ready for whoever may still install them. Gives the function to be called when
 * that is over; with the last one they go.
 */
export function keepPackages(): () => Promise<void> {
  users += 1
  return async () => {
    users -= 1
    if (users === 0) {
      await deleteJunkFiles().catch(error => console.error('failed to delete the packages of plug-ins:', error))
    }
  }
}
