/** A project file, and what the names of its results begin with. */
export type TestProject = { file: string; outputName: string }
/** What a run without a designer works through. */
export type TestRun = { projects: TestProject[]; outputFolder: string; withBuild: boolean }

let testRun: TestRun | undefined

export const getTestRun = () => testRun
export function setTestRun(run: TestRun | undefined): void {
  testRun = run
}

/** Whether this process works through a set of projects without a designer. */
export const isTestModeProcess = () => testRun !== undefined
