/** A project file, and the beginning of the names of its results. */
export type TestProject = { file: string; outputName: string }
/** The work of a run without a designer. */
export type TestRun = { projects: TestProject[]; outputFolder: string; withBuild: boolean }

let testRun: TestRun | undefined

export const getTestRun = () => testRun
export function setTestRun(run: TestRun | undefined): void {
  testRun = run
}

/** Whether this process works through a set of projects without a designer. */
export const isTestModeProcess = () => testRun !== undefined
