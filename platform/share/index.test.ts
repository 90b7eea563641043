/*
 * Follows a picture through Android's folder picker, with the picker and the share sheet mocked: a
 * write ends in "saved", a cancelled picker in "dismissed", and another error reaches the caller.
 */
import { Directory } from 'expo-file-system'
import { Platform } from 'react-native'
import { expect, test, vi } from 'vitest'
import type { Share } from './types'

vi.mock('expo-file-system', () => ({ Directory: { pickDirectoryAsync: vi.fn() } }))
vi.mock('react-native-share', () => ({ default: {} }))

test('Android saves a picture in the folder that she picks, and only then says so', async () => {
  // Set on the shared object, because `share` reads the platform at each call.
  Platform.OS = 'android'
  const phone = './index.ts'
  const { share } = (await import(phone)) as Share
  const save = () => share({ title: 'My card', picture: 'data:image/png;base64,AAEC', isToSave: true })

  const write = vi.fn()
  const createFile = vi.fn(() => ({ write }))
  const pick = vi.mocked(Directory.pickDirectoryAsync)
  pick.mockResolvedValueOnce({ createFile } as unknown as Directory)
  expect(await save()).toBe('saved')
  expect(createFile).toHaveBeenCalledWith('My card', 'image/png')
  // The data URL loses everything up to its comma, so `AAEC` is all that gets written.
  expect(write).toHaveBeenCalledWith('AAEC', { encoding: 'base64' })

  pick.mockRejectedValueOnce(Object.assign(new Error('Cancelled'), { code: 'ERR_PICKER_CANCELLED' }))
  expect(await save()).toBe('dismissed')
  pick.mockRejectedValueOnce(new Error('The folder is gone'))
  await expect(save()).rejects.toThrow('The folder is gone')
})
