import { expect, test } from 'vitest'
import type { ConnectedDevice } from '../../../share/types/device'
import { isIPPortNumber, isIPv4Address, isSixDigitCode, toRequest } from './addresses'
import { findObstacle } from './compatibility'

test.each<[string, Partial<ConnectedDevice>, 'watch' | 'mobile', string | undefined]>([
  ['a watch', { type: 'watch', version: '34' }, 'watch', undefined],
  ['one that does not tell its level', { type: 'watch' }, 'watch', 'minSDK: Device incompatible, 34 and 33'],
  ['an old watch', { type: 'watch', version: '30' }, 'watch', 'minSDK: Device incompatible, 34 and 30'],
  ['a phone, for the notice', { type: 'mobile', version: '30' }, 'watch', undefined],
  ['what has not told its kind', { type: '' }, 'watch', 'profile: Device incompatible'],
  ['a watch for a phone face', { type: 'watch', version: '34' }, 'mobile', undefined],
  ['an old phone', { type: 'mobile', version: '33' }, 'mobile', 'minSDK: Device incompatible, 34 and 33'],
  ['an unknown one', { type: 'unauthorized', isFiltered: true }, 'watch', 'unknown: Device unauthorized'],
  ['one that a plug-in rules out', { isFiltered: true, filteredReason: 'Too small' }, 'mobile', 'unknown: Too small'],
  ['the same without a reason', { type: 'mobile', isFiltered: true }, 'watch', 'unknown: unknown state'],
])('%s', (_title, device, profile, expected) => {
  const obstacle = findObstacle({ id: 'a', exposable: true, ...device }, { profile, minSDKVersion: 34 })
  const levels = obstacle?.errorMsg?.match(/\d+/g)?.join(' and ')
  const told = obstacle && `${obstacle.errorType}: ${obstacle.state}${levels ? `, ${levels}` : ''}`
  expect(told).toBe(expected)
})

test('addresses, ports and codes', () => {
  expect(['192.168.0.24', '192.168.24', '192.168.0.256', '192.168.010.1', '1.2.3.4.5'].map(isIPv4Address)).toEqual([
    true,
    ...Array(4).fill(false),
  ])
  expect(['1', '65535', '0', '70000', '', '5e3', '-1'].map(isIPPortNumber)).toEqual([
    true,
    true,
    ...Array(5).fill(false),
  ])
  expect(['012345', '12345', '1234567', '12345a'].map(isSixDigitCode)).toEqual([true, false, false, false])
})

test('once a port was accepted, all that pairing takes is sent', () => {
  const form = { ip: '10.0.0.7', connectionPort: '5555', pairingPort: '', pairingCode: '', isPairing: true }
  expect(toRequest(form)).toEqual({ ip: '10.0.0.7', connectionPort: 5555, pairingPort: 0, pairingCode: '' })
  expect(toRequest({ ...form, connectionPort: '', isPairing: false })).toEqual({ ip: '10.0.0.7' })
})
