import { expect, test, vi } from 'vitest'
import { isProjectNameValid } from './projectNames'
import { getProjectFileVersion, getRedefinedAppVersionCode, isCompatibleVersion } from './versions'

test.each<[string, boolean, boolean]>([
  ['x'.repeat(120), false, true],
  [` ${'x'.repeat(120)} `, false, true],
  ['x'.repeat(121), false, false],
  [`${'x'.repeat(120)}_Locked`, true, true],
  ['_Locked', true, false],
  ['   ', false, false],
  ['시계 얼굴_1', false, true],
])('"%s" names a project, encrypted %s: %s', (name, isEncrypted, isValid) => {
  expect(isProjectNameValid(name, isEncrypted)).toBe(isValid)
})

test('a project name holds no character that some system or tool refuses', () => {
  const characters = [...'\\*"<>!@?#$%^{|}[/],.~+-()\'=&`:;']
  expect(characters.filter(character => isProjectNameValid(`a${character}b`))).toEqual([])
})

test.each([
  ['1.8.7-beta.2', '1.120807'],
  ['1.10.2', '1.121002'],
  ['1.100.2', '1.1210002'],
  ['2.0.3', '2.0003'],
  ['3.15.0+5', '3.1500'],
])('version %s writes project files of version %s', (application, file) => {
  expect(getProjectFileVersion(application)).toBe(file)
})

test.each([
  ['1.8.0', true],
  ['1.8.99', true],
  ['1.7.3', true],
  ['0.9.1', true],
  ['1.9.0', false],
  ['2.0.0', false],
])('1.8.10 opens projects of %s: %s', (project, opens) => {
  expect(isCompatibleVersion(getProjectFileVersion('1.8.10'), getProjectFileVersion(project))).toBe(opens)
})

test('version codes tell watch and phone apart, up to the limit', () => {
  const complain = vi.spyOn(console, 'error').mockImplementation(() => {})
  expect(getRedefinedAppVersionCode(5, 'watch')).toBe(10000005)
  expect(getRedefinedAppVersionCode(999999, 'mobile')).toBe(20999999)
  expect(complain).not.toHaveBeenCalled()
  expect(getRedefinedAppVersionCode(1000000, 'watch')).toBe(1000000)
  expect(complain).toHaveBeenCalledOnce()
})
