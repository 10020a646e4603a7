import { isRight } from '../../../share/util/either'
import { getTermsOfService } from './requests'

/** The terms at all addresses as one text. Unreadable ones are left out. */
export async function readTerms(addresses: readonly string[]): Promise<string> {
  const answers = await Promise.all(addresses.filter(Boolean).map(address => getTermsOfService(address)))
  return answers.flatMap(answer => (answer && isRight(answer) ? answer.right : [])).join('\n\n\n')
}
