import { inspect } from 'node:util'
import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { AbortablePromise } from './abortablePromise'
import { makeLabel, spawnProcess } from './spawnProcess'
import { createOutputDecoder, findEncoding } from './toolOutput'

beforeAll(() => {
  for (const method of ['log', 'debug', 'error'] as const) {
    vi.spyOn(console, method).mockImplementation(() => {})
  }
})
afterAll(() => vi.restoreAllMocks())

const runNode = (code: string, signal?: AbortSignal) => spawnProcess(process.execPath, ['-e', code], {}, { signal })

test('a program completes, fails, or ends with an abort', async () => {
  expect(await runNode('console.log(1); console.error(2)')).toEqual({ stdout: '1\n', stderr: '2\n' })
  await expect(runNode('process.exit(3)')).rejects.toMatch(/^spawnProcess\[.+\] failed with code:3$/)
  await expect(spawnProcess('/missing/tool', [])).rejects.toThrow('ENOENT')
  await expect(runNode('setInterval(() => {}, 1000)', AbortSignal.timeout(200))).rejects.toContain('failed with code')
})

test('a character that is cut in two arrives whole', () => {
  const decode = createOutputDecoder('binary')
  const eucKr = [0xbf, 0xc0, 0xb7, 0xf9]
  expect(decode(Buffer.from(eucKr.slice(0, 3))) + decode(Buffer.from(eucKr.slice(3))) + decode()).toBe('오류')
})

test.each([
  ['ko-KR', {}, 'binary'],
  ['ko-KR', { LANG: 'ko_KR.UTF-8' }, 'utf8'],
  ['en-US', {}, 'utf8'],
])('tools of %s with %o write %s', (locale, environment, encoding) =>
  expect(findEncoding(locale, environment)).toBe(encoding),
)

test('no secret gets into the log', async () => {
  const java = ['-jar', 'a.jar', '--ks', 'store', '--ks-pass', 'pass:SECRET', '--key-pass=pass:SECRET', '--out', 'b']
  expect(makeLabel('java', java)).toBe('spawnProcess[java -jar a.jar --ks store --ks-pass --out b]')
  expect(makeLabel('keytool', ['-storepass', 'SECRET', '-keypass', 'SECRET'])).not.toContain('SECRET')
  expect(makeLabel('adb', ['pair', '10.0.0.1:99', 'SECRET'])).toBe('spawnProcess[adb pair 10.0.0.1:99]')
  expect(makeLabel('bin/jarsigner', ['SECRET'])).toBe('spawnProcess[bin/jarsigner]')
  await expect(spawnProcess('/missing/adb', ['pair', '10.0.0.1:99', 'SECRET'])).rejects.toThrow('ENOENT')
  expect(inspect(vi.mocked(console.error).mock.lastCall)).toMatch(/^(?!.*SECRET).*ENOENT/s)
})

test('an abort reaches only what is pending', async () => {
  const controller = new AbortController()
  const ended: string[] = []
  const start = (name: string, isDone: boolean) =>
    AbortablePromise<string>((complete, fail, _controller, onAbort) => {
      onAbort(reason => {
        ended.push(name)
        fail(reason)
      })
      if (isDone) {
        complete(name)
      }
    }, controller)
  const [done, pending] = [start('done', true), start('pending', false)]
  expect([done.isFulfilled(), pending.isFulfilled()]).toEqual([true, false])
  pending.abort('stop')
  await expect(pending).rejects.toBe('stop')
  expect([await done, ended]).toEqual(['done', ['pending']])
  await expect(start('late', true)).rejects.toThrow('Cannot attach AbortablePromise to an already aborted controller')
})
