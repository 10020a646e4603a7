// Type-checks, lints and runs all tests. Arguments go to the test runner.
import { spawn } from 'node:child_process'
import { mkdtempSync, readFileSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import path from 'node:path'

const CHECKS = [
  ...['share', 'host', 'ui', '.'].map(project => ['node_modules/typescript/bin/tsc', '--project', project]),
  ['node_modules/@biomejs/biome/bin/biome', 'check', '--diagnostic-level=error'],
]

/** Whether only some tests are to run. All others are skipped then. */
const hasTestNames = process.argv.some(word => /^(-t|--testNamePattern)/.test(word))

const results = await Promise.all(CHECKS.map(words => run(words, 'pipe')))
const broken = results.filter(({ code }) => code !== 0)
for (const { output } of broken) {
  console.log(output)
}

const folder = mkdtempSync(path.join(tmpdir(), 'test-'))
const summary = path.join(folder, 'summary.json')
const reports = ['--reporter=default', '--reporter=json', `--outputFile=${summary}`]
const tests = await run(['node_modules/vitest/vitest.mjs', 'run', ...reports, ...process.argv.slice(2)], 'inherit')
const { passed, failed } = countTests()
rmSync(folder, { recursive: true })

// Checks count as well: whoever reads this line alone has to see that something is wrong.
const failures = failed + broken.length
console.log(`${passed + results.length - broken.length} passed, ${failures} failed`)
process.exit(failures > 0 || tests.code !== 0 ? 1 : 0)

function countTests() {
  try {
    const { numPassedTests, numFailedTests, testResults } = JSON.parse(readFileSync(summary, 'utf8'))
    const spoilt = testResults.filter(isSpoilt)
    for (const { name } of spoilt) {
      console.log(`${path.relative('', name)} failed outside its tests, or was skipped as a whole`)
    }
    return { passed: numPassedTests, failed: numFailedTests + spoilt.length }
  } catch {
    return { passed: 0, failed: 1 }
  }
}

/** Nobody would miss the tests of a file that does not load, fails before them, or lacks a program and skips them. */
function isSpoilt({ status, assertionResults }) {
  const has = wanted => assertionResults.some(one => one.status === wanted)
  const isSkipped = !hasTestNames && !has('passed') && !has('failed')
  return isSkipped || (status === 'failed' && !has('failed'))
}

function run([script, ...words], output) {
  const call = spawn(process.execPath, [script, ...words], { stdio: ['ignore', output, output] })
  const parts = []
  call.stdout?.on('data', part => parts.push(part))
  call.stderr?.on('data', part => parts.push(part))
  return new Promise(resolve => call.on('close', code => resolve({ code, output: Buffer.concat(parts).toString() })))
}
