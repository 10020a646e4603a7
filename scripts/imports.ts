import { existsSync, readdirSync, readFileSync, statSync } from 'node:fs'
import path from 'node:path'

export type Import = {
  from: string
  /** File of the project, or the name of a package. */
  to: string
  isReexport: boolean
}

const STATEMENT = /^(import|export)\s(?:[^'"`;]*?\sfrom\s*)?['"]([^'"\n]+)['"]/gm
const DYNAMIC = /\bimport\(\s*['"]([^'"\n]+)['"]\s*\)/g

/** All source files below these folders, without tests and fixtures: these may reach for whatever they need. */
export function listSources(folders: readonly string[]): string[] {
  return folders
    .flatMap(folder => readdirSync(folder, { recursive: true, encoding: 'utf8' }).map(name => `${folder}/${name}`))
    .map(file => file.replaceAll('\\', '/'))
    .filter(file => /\.tsx?$/.test(file) && !/(\.test|\.d|Fixture)\.tsx?$/.test(file))
}

export function readImports(from: string, text = readFileSync(from, 'utf8')): Import[] {
  const statements = [...text.matchAll(STATEMENT)].map(([, keyword, to = '']) => ({
    from,
    to: resolve(from, to),
    isReexport: keyword === 'export',
  }))
  const calls = [...text.matchAll(DYNAMIC)].map(([, to = '']) => ({ from, to: resolve(from, to), isReexport: false }))
  return [...statements, ...calls]
}

function resolve(from: string, to: string): string {
  if (!to.startsWith('.')) {
    return to
  }
  const file = path.posix.join(path.posix.dirname(from), to)
  return ['', '.ts', '.tsx', '/index.ts'].map(end => file + end).find(isFile) ?? file
}

function isFile(file: string): boolean {
  return existsSync(file) && statSync(file).isFile()
}

/** Groups of files that reach each other in a circle. */
export function findCycles(imports: readonly Import[]): string[][] {
  const targets = new Map<string, string[]>()
  for (const { from, to } of imports) {
    targets.set(from, [...(targets.get(from) ?? []), to])
  }

  // Each file gets the lowest number that it can reach among those that are still open (Tarjan).
  const numbers = new Map<string, number>()
  const open: string[] = []
  const cycles: string[][] = []
  const visit = (file: string): number => {
    const own = numbers.size
    numbers.set(file, own)
    open.push(file)
    let lowest = own
    for (const target of targets.get(file) ?? []) {
      if (!numbers.has(target)) {
        lowest = Math.min(lowest, visit(target))
      } else if (open.includes(target)) {
        lowest = Math.min(lowest, numbers.get(target) ?? own)
      }
    }
    if (lowest === own) {
      const group = open.splice(open.indexOf(file))
      if (group.length > 1) {
        cycles.push(group.sort())
      }
    }
    return lowest
  }
  for (const file of targets.keys()) {
    if (!numbers.has(file)) {
      visit(file)
    }
  }
  return cycles
}
