import type { DeviceIPInfo } from '../../../share/types/device'

const MIN_PORT_NUM = 1
const MAX_PORT_NUM = 65535
const SIX_DIGIT_REGEX = /^\d{6}$/

/** Four numbers up to 255, without leading zeros: with them some systems read another address. */
export const isIPv4Address = (text: string): boolean => {
  const numbers = text.split('.')
  return numbers.length === 4 && numbers.every(number => /^(0|[1-9]\d{0,2})$/.test(number) && Number(number) <= 255)
}

export const isIPPortNumber = (text: string): boolean =>
  /^\d+$/.test(text) && Number(text) >= MIN_PORT_NUM && Number(text) <= MAX_PORT_NUM
export const isSixDigitCode = (text: string): boolean => SIX_DIGIT_REGEX.test(text)

export type AddressForm = {
  ip: string
  connectionPort: string
  pairingCode: string
  pairingPort: string
  /** A port or the code has been accepted once. */
  isPairing: boolean
}

/** The address alone, unless a port or a code for pairing was entered. */
export const toRequest = ({ ip, connectionPort, pairingCode, pairingPort, isPairing }: AddressForm): DeviceIPInfo =>
  isPairing ? { ip, connectionPort: Number(connectionPort), pairingPort: Number(pairingPort), pairingCode } : { ip }
