import { copyFile, rm, writeFile } from 'node:fs/promises'
import path from 'node:path'
import * as channel from '../../share/constant/ipcMessages'
import type { TestOutput } from '../../share/types/requests/testMode'
import { getErrorMessage } from '../../share/util/errors'
import { ProjectData } from '../data/projectData'
import { getTestRun, type TestProject, type TestRun } from '../data/testRun'
import { answerRequests } from '../desktop/listenerUtil'
import type { MainWindow } from '../desktop/mainWindow'
import type { AppServer } from '../desktop/server'
import { replaceFile } from '../utils/replaceFile'
import { logTest } from './logTest'
import { createTestBuilder } from './testBuild'

/** Hands the projects of a run without a designer to the page, one after another, and keeps what comes of them. */
export function startTestMode(server: AppServer, window: MainWindow): void {
  const run = getTestRun()
  answerRequests<'testMode'>(server, {
    sync: { [channel.IPC_MESSAGE_TEST_MODE_GET_TEST_MODE]: () => run !== undefined },
  })
  if (run) {
    answerDriver(run, server, window)
  }
}

function answerDriver(run: TestRun, server: AppServer, window: MainWindow): void {
  const waiting = [...run.projects]
  let current: TestProject | undefined
  let hasFailed = false
  // Whatever ends the run before its last project is a failure.
  process.exitCode = 1

  const fail = (reason: string) => {
    hasFailed = true
    logTest(`${current?.file ?? 'no project'}: ${reason}`)
  }
  const end = () => {
    logTest('terminate Test Mode')
    process.exitCode = hasFailed ? 1 : 0
    window.emit('close-request')
  }
  const openNext = () => {
    current = waiting.shift()
    if (!current) {
      return end()
    }
    logTest('Load', current.file)
    ProjectData.setDirectOpenProjectPath(current.file)
    server.push(channel.IPC_MESSAGE_TEST_MODE_OPEN_PROJECT, current.file)
  }
  window.reloadsAlways = true
  window.on('crashed', () => {
    const isHopeless = current === undefined // the page has ended before it was given anything to do
    fail('the page has crashed')
    current = undefined
    if (isHopeless) {
      end()
    }
  })
  const build = createTestBuilder(run, fail)

  answerRequests<'testRun'>(server, {
    sync: {
      [channel.IPC_MESSAGE_TEST_MODE_READY]: () => {
        if (current) {
          fail('the page has loaded anew')
        }
        openNext()
        return true
      },
    },
    waits: {
      [channel.IPC_MESSAGE_TEST_MODE_SAVE_OUTPUT]: async (output): Promise<true> => {
        if (current) {
          const failures = await saveOutput(path.join(run.outputFolder, current.outputName), output)
          failures.forEach(fail)
          openNext()
        }
        return true
      },
    },
    async: {
      [channel.IPC_MESSAGE_TEST_MODE_START_BUILD]: async request => {
        if (!run.withBuild) {
          logTest('skip build')
        }
        const succeeded = run.withBuild ? await build(request) : true
        if (succeeded === undefined) {
          return false
        }
        server.push(channel.IPC_MESSAGE_TEST_MODE_END_BUILD, succeeded)
        return true
      },
    },
  })
}

/** Replaces the files of an earlier run. Gives what went wrong. */
async function saveOutput(target: string, { captureImages, xml, failures = [] }: TestOutput): Promise<string[]> {
  const all = [...failures]
  const attempt = (work: Promise<void>) => work.catch(error => void all.push(getErrorMessage(error)))
  for (const [kind, image] of Object.entries(captureImages)) {
    await attempt(moveFile(image, `${target}.${kind}.png`))
  }
  if (xml) {
    await attempt(replaceFile(`${target}.xml`, part => writeFile(part, xml)))
  } else {
    all.push('there is no document')
  }
  return all
}

/** Moves a file, also to another disk. */
async function moveFile(source: string, target: string): Promise<void> {
  await replaceFile(target, part => copyFile(source, part))
  await rm(source)
  logTest(`${source} ==> ${target}`)
}
