import {
  access,
  appendFile,
  chmod,
  chown,
  type FileHandle,
  open,
  readdir,
  readFile,
  readlink,
  rename,
  rm,
  stat,
  symlink,
  truncate,
  writeFile,
} from 'node:fs/promises'
import path from 'node:path'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { getErrorCode } from '../../share/util/errors'
import { ProjectData } from '../data/projectData'
import { getBackupFolder, restoreArchives } from './archiveBackup'
import { getProjectFileType, isEncrypted, isProjectFile } from './archiveFormat'
import type { Disk } from './archivePlacement'
import {
  checkEncryptedPassword,
  extractPreview,
  getEntriesOfProject,
  getUsedPlugin,
  importProjectFileTo,
} from './archiveReader'
import { exportInTurn, packZip, placeZip } from './archiveWriter'
import { isCompatibleProject } from './openProject'
import { createProjectFolders, writeProjectFiles } from './projectFixture'
import { getKnownFileType } from './projectLookup'
import { getTempProjectPath } from './projectPaths'
import { removeUnfinishedSaves, replaceWithNote } from './unfinishedSaves'

let folders: Awaited<ReturnType<typeof createProjectFolders>>
const getFace = () => ({ dirPath: folders.workspace, projectName: 'Face' })
const getFile = (name = 'Face.olz') => path.join(folders.workspace, name)
const save = (name = 'Face', password = '', steps?: Disk) =>
  exportInTurn(getTempProjectPath(), folders.workspace, name, password, steps)

beforeEach(async () => {
  folders = await createProjectFolders()
  ProjectData.setRandomProjectName('123')
  await writeProjectFiles({ 'tansyrel.json': '{"name":"é"}', 'res/raw/a b.gif': new Uint8Array([1, 2, 3]) })
  await writeProjectFiles({ 'res/raw/.part_1.gif': 'an image that is still on its way' })
})
afterEach(() => folders.remove())

test.each(['', 'moon'])('a project comes back as it was saved with the password "%s"', async password => {
  await save('Face', password)
  const target = path.join(folders.root, 'unpacked')
  await importProjectFileTo(getFace(), target, password)
  expect((await readdir(target, { recursive: true })).sort()).toEqual([
    'res',
    'res/raw',
    'res/raw/a b.gif',
    'tansyrel.json',
  ])
  expect([...(await readFile(path.join(target, 'res/raw/a b.gif')))]).toEqual([1, 2, 3])
  expect(await getEntriesOfProject(getFace(), ['PROJECT_JSON', 'USED_PLUGIN'], { password })).toEqual({
    PROJECT_JSON: '{"name":"é"}',
  })
})

test('a protected project opens with its password only', async () => {
  await save('Face', 'moon')
  expect(await checkEncryptedPassword(getFace(), 'moon')).toBe(true)
  expect(await checkEncryptedPassword(getFace(), 'sun')).toBe(false)
  await writeFile(getFile('Old.olz'), `${'x'.repeat(100)}encrypt_tansyrel`)
  expect(await checkEncryptedPassword({ ...getFace(), projectName: 'Old' }, 'moon')).toBe('unknown')
  for (const password of ['', 'sun']) {
    await expect(importProjectFileTo(getFace(), folders.root, password)).rejects.toThrow(
      'failed to get zip instance of Face. (',
    )
  }
})

test('a disk that refuses to read a protected project has not refused its password', async () => {
  await symlink(getFile(), getFile()) // leads nowhere
  expect(await checkEncryptedPassword(getFace(), 'moon')).toBe(true)
  expect(await isCompatibleProject(getFace(), 'moon')).toBe('ELOOP')
})

test('a protected project with damaged bytes opens with what is left of it, and still with its password only', async () => {
  await save()
  const content = (await readFile(getFile())).indexOf(Buffer.from([1, 2, 3]))
  await save('Face', 'moon')
  const bytes = await readFile(getFile())
  const headerLength = 48
  const target = path.join(folders.root, 'unpacked')
  for (const [place, damaged] of [
    [headerLength - 1, ['Face.olz']],
    [headerLength, ['Face.olz', 'res/raw/a b.gif']],
    [headerLength + content, ['Face.olz', 'res/raw/a b.gif']],
  ] as const) {
    const changed = Buffer.from(bytes)
    changed[place] = 1 ^ (bytes[place] ?? 0)
    await writeFile(getFile(), changed)
    expect(await checkEncryptedPassword(getFace(), 'moon')).toBe(true)
    expect(await checkEncryptedPassword(getFace(), 'sun')).toBe(false)
    const names: string[] = []
    await importProjectFileTo(getFace(), target, 'moon', name => names.push(name))
    expect(names).toEqual(damaged)
  }
})

test.each([
  ['normal_watchface', 'normal', true, false],
  ['normal_tansyrel', 'normal', true, false],
  ['encrypt_watchface', 'encrypt', true, true],
  ['encrypt_tansyrel', 'encrypt', true, true],
  ['other_watchface', 'abnormal', true, false],
  ['watch', 'abnormal', false, false],
])('a file that ends in "%s" is %s', async (trailer, kind, isProject, isProtected) => {
  await writeFile(getFile(), `some twenty characters${trailer}`)
  expect(await getProjectFileType(getFile())).toBe(kind)
  expect([await isProjectFile(getFile()), await isEncrypted(getFile())]).toEqual([isProject, isProtected])
})

test('an archive of an earlier version opens; a missing one and one without content have no kind', async () => {
  await save()
  await writeFile(
    getFile(),
    Buffer.concat([(await readFile(getFile())).subarray(0, -16), Buffer.from('normal_tansyrel')]),
  )
  expect(await getEntriesOfProject(getFace(), ['PROJECT_JSON'])).toHaveProperty('PROJECT_JSON')
  expect(await getProjectFileType(getFile('gone.olz'))).toBe('abnormal')
  await writeFile(getFile('bare.olz'), 'normal_watchface')
  await expect(getProjectFileType(getFile('bare.olz'))).rejects.toThrow('failed to create read stream for ')
})

test.each(['../escape', '..\\escape', '/absolute', 'C:/absolut', 'x/../../up'])(
  'an archive with the entry %s is not unpacked',
  async name => {
    const placeholder = 'p'.repeat(name.length)
    await writeProjectFiles({ [placeholder]: 'outside' })
    await save()
    const bytes = (await readFile(getFile(), 'latin1')).replaceAll(placeholder, name)
    await writeFile(getFile(), bytes, 'latin1')
    const target = path.join(folders.root, 'unpacked')
    await expect(importProjectFileTo(getFace(), target)).rejects.toThrow('failed to get zip instance')
    await expect(access(target)).rejects.toThrow()
  },
)

test('changed and missing bytes are noticed', async () => {
  await save()
  const bytes = await readFile(getFile())
  const content = bytes.indexOf(Buffer.from([1, 2, 3]))
  const end = bytes.lastIndexOf('PK\x05\x06')
  // A file under a wrong name, or one that the list no longer counts, would be gone with the next save.
  const changes = [content, bytes.lastIndexOf('a b.gif'), end + 10].map(place => {
    const changed = Buffer.from(bytes)
    changed[place] = 1 ^ (bytes[place] ?? 0)
    return changed
  })
  for (const damaged of [...changes, bytes.subarray(100), bytes.subarray(0, 100)]) {
    await writeFile(getFile(), damaged)
    await expect(importProjectFileTo(getFace(), path.join(folders.root, 'unpacked'))).rejects.toThrow()
  }
})

test.each([0x7fffffff, 0x30000000])('a file that would grow to %d bytes is not unpacked', async unpackedSize => {
  await save()
  const bytes = await readFile(getFile())
  const sizeInList = bytes.lastIndexOf('tansyrel.json') - 22
  bytes.writeUInt32LE(unpackedSize, sizeInList)
  await writeFile(getFile(), bytes)
  await expect(importProjectFileTo(getFace(), path.join(folders.root, 'unpacked'))).rejects.toThrow('would grow')
})

test('the launcher reads nothing of a project that is larger than it can be', async () => {
  await writeProjectFiles({ 'latest_preview.png': new Uint8Array(33 << 20), '.usedPlugin': ' '.repeat(2 << 20) })
  await save()
  await expect(extractPreview(getFace(), path.join(folders.root, 'preview.png'))).rejects.toThrow('would grow')
  await expect(getUsedPlugin(getFace())).rejects.toThrow('would grow')
})

const fail = (code: string) => async () => {
  throw Object.assign(new Error(`${code}: the disk says no`), { code })
}
/** A file that takes half of what it is given. */
const fillUp = (flags: string) => async (file: string, how: string) => {
  const handle: FileHandle = await open(file, how)
  const write = handle.appendFile.bind(handle)
  let isFull = false
  if (how === flags) {
    handle.appendFile = async data => {
      await write((data as Buffer).subarray(0, data.length / 2))
      if (isFull) {
        return
      }
      isFull = true
      await fail('ENOSPC')()
    }
  }
  return handle
}
const disk: Disk = { access, chown, open, rename }
/** A folder in which no file can be made or replaced, although the archive may be written. */
const closeFolder = (write: Disk['open']) => {
  const opens: Disk['open'][] = [open, write, open] // to try it, to write the archive, to bring the old one back
  return (async (file: string, flags: string) =>
    flags === 'wx' ? fail('EACCES')() : opens.shift()?.(file, flags)) as Disk['open']
}

test.each<[string, Partial<Disk>, string]>([
  ['the file is read only', { access: fail('EACCES') }, 'EACCES'],
  ['no file can be made', { open: fail('EMFILE') }, 'EMFILE'],
  ['the disk is full', { open: fillUp('wx') as Disk['open'] }, 'ENOSPC'],
  ['the new file cannot take its place', { rename: fail('EIO') }, 'EIO'],
  [
    'only the file itself may be written, and the disk is full',
    { open: closeFolder(fillUp('w') as Disk['open']) },
    'ENOSPC',
  ],
  ['nothing may be written after all', { open: fail('EACCES') }, 'SAVE_FAILED'],
])('the last archive is still there when %s', async (_, steps, code) => {
  await save()
  const before = await readFile(getFile())
  await writeProjectFiles({ 'tansyrel.json': '{}', 'res/raw/more.gif': new Uint8Array(5000) })
  const failure = await save('Face', '', { ...disk, ...steps }).catch(error => error)
  expect(getErrorCode(failure)).toBe(code)
  expect(await readFile(getFile())).toEqual(before)
  expect(await readdir(folders.workspace)).toEqual(['Face.olz'])
  expect(await readdir(getBackupFolder()).catch(() => [])).toEqual([])
})

test('a new project in a folder that may not be written says so', async () => {
  await expect(save('Face', '', { ...disk, access: fail('EACCES') })).rejects.toMatchObject({ code: 'EACCES' })
})

test('a project with a file that can not be read is not saved without it', async () => {
  await save()
  const before = await readFile(getFile())
  await writeProjectFiles({ 'res/raw/moon.gif': '' })
  await truncate(path.join(getTempProjectPath(), 'res/raw/moon.gif'), 2 ** 31) // more than can be read at once
  await expect(save()).rejects.toThrow('2 GiB')
  expect(await readFile(getFile())).toEqual(before)
})

test('where the folder lets no file be replaced, the archive is written in place', async () => {
  await writeFile(getFile(), 'x'.repeat(10_000))
  await save('Face', '', { ...disk, open: closeFolder(open) })
  expect(await getEntriesOfProject(getFace(), ['PROJECT_JSON'])).toHaveProperty('PROJECT_JSON')
  expect(await readdir(getBackupFolder())).toEqual([])

  // Nothing is written while the version of another program still has no file of its own.
  const before = await readFile(getFile())
  const zip = await packZip(getTempProjectPath())
  const steps = { ...disk, open: closeFolder(open) }
  await expect(placeZip(zip, folders.workspace, 'Face', 'moon', fail('ENOSPC'), steps)).rejects.toThrow('ENOSPC')
  expect(await readFile(getFile())).toEqual(before)
  expect(await readdir(getBackupFolder())).toEqual([])
})

test.runIf(process.platform !== 'win32')('an archive stays with its group', async () => {
  await save()
  const { uid, gid } = await stat(getFile())
  // Only root may choose any group.
  const group = uid === 0 ? gid + 1 : (process.getgroups?.().find(one => one !== gid) ?? gid)
  await chown(getFile(), uid, group)
  await save()
  expect(await stat(getFile())).toMatchObject({ uid, gid: group })
})

test.runIf(process.getuid?.() === 0)(
  'an archive of a colleague is replaced where their group may write it',
  async () => {
    await save()
    const { uid, gid } = await stat(getFile())
    const refuse = ((file, owner, group) =>
      owner === uid ? chown(file, owner, group) : fail('EPERM')()) as Disk['chown']
    for (const [mode, owner] of [
      [0o664, uid],
      [0o644, uid + 1],
    ] as const) {
      await chown(getFile(), uid + 1, gid + 1)
      await chmod(getFile(), mode)
      await save('Face', '', { ...disk, chown: refuse })
      const { uid: newOwner, gid: group, mode: newMode } = await stat(getFile())
      expect([newOwner, group, newMode & 0o777]).toEqual([owner, gid + 1, mode])
    }
  },
)

test('a link to an archive stays, and the archive behind it gets the new content', async () => {
  const archive = path.join(folders.root, 'shared.olz')
  await writeFile(archive, 'of yesterday')
  await symlink(archive, getFile())
  await save()
  expect(await readlink(getFile())).toBe(archive)
  expect(await getProjectFileType(archive)).toBe('normal')
})

test('the next start brings back an archive that was being written in place, unless it has been saved since', async () => {
  await save()
  const before = await readFile(getFile())
  const stop = (async (file: string, flags: string) => {
    if (flags === 'wx') {
      return fail('EACCES')()
    }
    return flags === 'w' ? fillUp('w')(file, flags) : open(file, flags)
  }) as Disk['open']
  const crash = async () => {
    await expect(save('Face', '', { ...disk, open: stop })).rejects.toThrow('ENOSPC')
    expect(await getKnownFileType(getFile())).toBe('abnormal')
  }
  await crash()
  await restoreArchives()
  expect(await readFile(getFile())).toEqual(before)

  await crash()
  await writeProjectFiles({ 'tansyrel.json': '"later"' })
  await save()
  await restoreArchives()
  expect(await getEntriesOfProject(getFace(), ['PROJECT_JSON'])).toEqual({ PROJECT_JSON: '"later"' })
  expect(await readdir(getBackupFolder())).toEqual([])
})

test("what a crash leaves beside the designer's files is taken away by the next start, and no more", async () => {
  await writeFile(getFile(`.saving_${Date.now() - 60_000}`), 'by another computer')
  const before = await readdir(folders.workspace)
  const rename = vi.fn(() => new Promise<void>(() => {}))
  void save('Face', '', { ...disk, rename })
  const flush = vi.fn(() => new Promise<void>(() => {}))
  void replaceWithNote(getFile('texts.zip'), part => writeFile(part, 'half').then(flush))
  await expect.poll(() => rename.mock.calls.length + flush.mock.calls.length).toBe(2)
  expect(await readdir(folders.workspace)).toHaveLength(3)
  await removeUnfinishedSaves()
  expect(await readdir(folders.workspace)).toEqual(before)
})

test('a save replaces its other spelling, but no other project', async () => {
  await appendFile(getFile('FACE.olz'), 'an earlier spelling')
  await writeFile(getFile('.saving_1'), 'left by a crash')
  // Whenever a crash comes, the earlier project is there under one of the names, and nowhere hidden by the other.
  const look = async () => {
    const [project = '', ...others] = (await readdir(folders.workspace)).filter(name => name.endsWith('.olz'))
    expect([await readFile(getFile(project), 'utf8'), others]).toEqual(['an earlier spelling', []])
  }
  await save('Face', '', {
    ...disk,
    open: (async (...args) => look().then(() => open(...args))) as Disk['open'],
    rename: async (...args) => look().then(() => rename(...args)),
  })
  expect(await readdir(folders.workspace)).toEqual(['Face.olz'])
  await appendFile(getFile('FACE.olz'), 'a project of its own')
  await save()
  expect((await readdir(folders.workspace)).sort()).toEqual(['FACE.olz', 'Face.olz'])
  await rm(getFile())
  await expect(save('Face', '', { ...disk, rename: fail('EIO') })).rejects.toThrow('EIO')
  expect(await readFile(getFile('FACE.olz'), 'utf8')).toBe('a project of its own')
})
