// Builds the signed packages of a watch face without the editor.
import { existsSync, mkdtempSync, readFileSync, rmSync } from 'node:fs'
import os from 'node:os'
import path from 'node:path'
import { parseArgs } from 'node:util'
import { openFaceFolder } from '../host/build/faceFolder'
import { getBuildResult, publishBuild } from '../host/build/publishBuild'
import { getTempProjectPath } from '../host/project/projectPaths'
import type { BuildRequest } from '../share/types/build'

const usage = `usage: build-package REQUEST.json
       build-package --folder FOLDER [--name PACKAGE] [--out FOLDER] [--type AAB|APK|AABAPK]
                     [--keystore FILE --alias ALIAS]

The folder holds watchface.xml, its resources in res/ and, where write-face made it, a request.json. REQUEST.json holds
the fields of a build request that differ from the defaults, and "folder" where it isn't the file's own. The passwords
of a keystore come from the environment: STORE_PASSWORD and KEY_PASSWORD. Without a keystore the debug key signs.`

const { values, positionals } = parseArgs({
  allowPositionals: true,
  options: {
    folder: { type: 'string' },
    name: { type: 'string' },
    out: { type: 'string' },
    type: { type: 'string' },
    keystore: { type: 'string' },
    alias: { type: 'string' },
    verbose: { type: 'boolean' },
  },
})

const { folder, ...changes } = positionals[0] ? readRequest(positionals[0]) : readOptions()
if (!folder) {
  console.error(usage)
  process.exit(2)
}
if (!values.verbose) {
  console.log = console.debug = console.info = console.error = () => {}
}

const workspacePath = mkdtempSync(path.join(os.tmpdir(), 'package-'))
try {
  const request = { ...(await openFaceFolder(folder, workspacePath)), locationPath: path.resolve('.'), ...changes }
  await publishBuild(request, percent => process.stdout.write(`${percent} % `))
  const result = getBuildResult()
  process.stdout.write(`\n${result.result === 'success' ? result.apkPath : `failed: ${result.message}`}\n`)
  process.exitCode = result.result === 'success' ? 0 : 1
} finally {
  rmSync(getTempProjectPath(), { recursive: true, force: true })
  rmSync(workspacePath, { recursive: true, force: true })
}

type Changes = Partial<BuildRequest> & { folder?: string }

function readRequest(file: string): Changes {
  const request: Changes = JSON.parse(readFileSync(file, 'utf8'))
  return { ...request, folder: path.resolve(path.dirname(file), request.folder ?? '.') }
}

function readOptions(): Changes {
  const { folder, name, out, type, keystore, alias } = values
  const request = path.join(folder ?? '', 'request.json')
  return {
    ...(folder && existsSync(request) && readRequest(request)),
    folder,
    ...(name && { packageName: name }),
    ...(out && { locationPath: path.resolve(out) }),
    ...(type && { buildType: type as BuildRequest['buildType'] }),
    ...(keystore && {
      buildKeyStorePath: path.resolve(keystore),
      buildKeyStorePassword: process.env.STORE_PASSWORD ?? '',
      buildKeyAlias: alias ?? 'key0',
      buildKeyPassword: process.env.KEY_PASSWORD ?? process.env.STORE_PASSWORD ?? '',
    }),
  }
}
