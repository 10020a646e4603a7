import { Environment } from '../../../share/constant/environment'

/** Why a project's file can't be written or read. The host names the reason by the code of the failure, or in words. */
export const describeFault = (reason: string): string => REASONS[reason] ?? `The reason: ${reason}`

export const describeUnopened = (reason: string): string => `The project could not be opened. ${describeFault(reason)}`

const UNREACHABLE = 'Its disk or network share can not be reached.'
const FORBIDDEN = Environment.isDarwin
  ? 'Its folder does not allow it. Terminal may need your permission, in System Settings, Privacy & Security, Files & Folders.'
  : 'Its folder does not allow it, or another program holds the file.'
const REASONS: Record<string, string> = {
  NO_ANSWER: UNREACHABLE,
  ENOTCONN: UNREACHABLE,
  EHOSTDOWN: UNREACHABLE,
  ETIMEDOUT: UNREACHABLE,
  ESTALE: UNREACHABLE,
  ENODEV: UNREACHABLE,
  EIO: UNREACHABLE,
  ENOSPC: 'The disk is full.',
  EDQUOT: 'The disk is full.',
  SAVE_FAILED: FORBIDDEN,
  EACCES: FORBIDDEN,
  EPERM: FORBIDDEN,
  EBUSY: 'Another program holds the file.',
  EROFS: 'Its folder can not be written.',
  ENAMETOOLONG: 'Its name is too long for this disk.',
  ENOENT: 'Its folder is gone.',
  // A file stands in the folder's place.
  EEXIST: 'Its folder is gone.',
  ENOTDIR: 'Its folder is gone.',
}
