import { expect, test } from 'vitest'
import { chooseBridgePort } from './bridgePort'

const TABLE = `  sl  local_address rem_address   st tx_queue rx_queue tr tm->when retrnsmt   uid  timeout inode
   0: 0100007F:8CA7 00000000:0000 0A 00000000:00000000 00:00000000 00000000  1003        0 14 1 0 100 0 0 10 0
   1: 0100007F:13AD 00000000:0000 0A 00000000:00000000 00:00000000 00000000  1001        0 41 1 0 100 0 0 10 0
   2: 0100007F:13AD 0100007F:8CA8 01 00000000:00000000 00:00000000 00000000  1002        0 41 1 0 100 0 0 10 0
`

test.each([
  ['its own user', 1001, TABLE, 5037],
  ['another user', 1002, TABLE, 16_039],
  ['everybody when it is that of root', 1002, TABLE.replaceAll('1001', '   0'), 5037],
  ['nobody yet', 1002, '', 5037],
])('a bridge that runs already serves %s', (_, user, table, port) => {
  expect(chooseBridgePort(user, file => (file === '/proc/net/tcp' ? table : ''))).toBe(port)
})
