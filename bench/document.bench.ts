import { getProjectJSONHash, makeProjectData, writeDocument } from '../ui/flow/project/projectDocument'
import { openTestFace } from '../ui/store/testStore'
import { measure, type Report } from './measure'
import { makeElement } from './wff.bench'

const ELEMENTS = 300
const ROUNDS = 40

/** So long does the page stand still for its own work on the stored document. */
export default function benchDocument(report: Report): void {
  const store = openTestFace(Array.from({ length: ELEMENTS }, (_, index) => makeElement(index)))
  const write = () => writeDocument(makeProjectData(store.getState()), 'file:///project/')
  const compare = () => getProjectJSONHash(makeProjectData(store.getState()))
  report(`an autosave of ${ELEMENTS} elements`, measure(ROUNDS, write), 15)
  report('the check before closing them', measure(ROUNDS, compare), 15)
}
