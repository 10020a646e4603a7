import { deleteJunkFiles } from './requests'

let users = 0

/**
 * Keeps the packages that have passed the check while the caller may still install one. Gives the function that ends
 * this; the last user's call deletes them.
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
