import type { ProjectDocument } from '../share/types/projectDocument'
import { getProjectJSONHash, writeDocument } from '../ui/flow/project/projectDocument'
import { measure } from './measure'

const ROUNDS = 40

/** Runs in the browser, whose texts are built in another way than Node's. */
export function measureDocument(document: ProjectDocument) {
  return {
    write: measure(ROUNDS, () => writeDocument(document, 'file:///project/')),
    compare: measure(ROUNDS, () => getProjectJSONHash(document)),
  }
}
