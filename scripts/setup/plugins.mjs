// Makes the plug-in that comes with the application, signed with the key of this checkout.
import { execFileSync } from 'node:child_process'
import { readdirSync, statSync } from 'node:fs'
import path from 'node:path'

export const name = 'our own plug-in'

const root = path.resolve(import.meta.dirname, '..', '..')
const source = path.join(root, 'plugins', 'clockface')
const target = path.join(root, 'resources', 'plugins', 'clockface.olzplugin')
const publicKey = path.join(root, 'tools', 'common', 'key', 'public_key.pem')

export function isStale() {
  const sources = [source, ...readdirSync(source, { recursive: true }).map(file => path.join(source, file)), publicKey]
  const made = getTime(target)
  return !made || sources.some(file => !(getTime(file) <= made))
}

export function run() {
  const words = ['scripts/run.mjs', 'scripts/make-plugin.ts', source, target]
  execFileSync(process.execPath, words, { cwd: root, stdio: ['ignore', 'ignore', 'inherit'] })
}

const getTime = file => statSync(file, { throwIfNoEntry: false })?.mtimeMs
