import { startApplication } from './start'

await startApplication()
