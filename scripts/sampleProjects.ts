import { readFile } from 'node:fs/promises'
import path from 'node:path'
import { connectPage, writeProjectFiles } from '../host/project/projectFixture'
import { startTestApp, type TestApp } from '../ui/flow/testApp'
import { newProject, saveProject } from '../ui/store/projects'
import { providePageImages } from './pageImages'
import { SAMPLE_FACES } from './sampleFaces/faces'

// The sample faces on the command line. Whoever calls this has made folders for the application's data before.

const PREVIEWS = path.resolve('art/previews')

/** The editor's state and flows, with a host that can import the samples. */
export function startSampleApp(): TestApp {
  providePageImages()
  return startTestApp(connectPage().answers)
}

/** Opens a new project with one of the faces. `makeProjectData` gives its document. */
export async function openSample({ store, until }: TestApp, projectName: string, workspacePath: string): Promise<void> {
  store.dispatch(newProject({ projectName, workspacePath }))
  await until(({ projects }) => projects.projectName === projectName && projects.presentState !== 0)
  await SAMPLE_FACES[projectName]?.(store)
}

/** Saves all of them as projects in the folder, as a designer would. */
export async function saveSamples(folder: string): Promise<void> {
  const app = startSampleApp()
  for (const name of Object.keys(SAMPLE_FACES)) {
    await openSample(app, name, path.resolve(folder))
    // No view draws the face here, so its picture is there before the save asks for one.
    await writeProjectFiles({ 'latest_preview.png': await readFile(path.join(PREVIEWS, `${name}.png`)) })
    app.store.dispatch(saveProject())
    await app.until(({ projects }) => !projects.isSaving)
    if (app.store.getState().projects.hasSaveFailed) {
      throw new Error(`"${name}" could not be saved`)
    }
  }
  app.stop()
}
