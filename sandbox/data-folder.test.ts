/*
 * Starts six processes that claim one new folder at the same moment, and expects a single winner.
 */
import { spawn } from 'node:child_process'
import { once } from 'node:events'
import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { expect, test } from 'vitest'

const claim = `
  import { claimFolder } from './sandbox/data-folder.ts'
  console.log('ready')
  process.stdin.once('data', folder => {
    try {
      claimFolder(String(folder))
      console.log('has it')
    } catch (error) {
      console.log(error.message)
    }
  })`

test('of several that start at the same moment, one has the folder', async () => {
  const folder = mkdtempSync(join(tmpdir(), 'claim-'))
  const starts = Array.from({ length: 6 }, () =>
    spawn(process.execPath, ['--import', 'tsx', '--input-type', 'module', '--eval', claim]),
  )
  const hear = () => Promise.all(starts.map(({ stdout }) => once(stdout, 'data').then(String)))
  // Waits until all have printed "ready", as slow starts would otherwise spread the claims out.
  await hear()
  // Listens before the folder is sent, so that no quick reply is missed.
  const said = hear()
  for (const { stdin } of starts) stdin.write(folder)
  // Any other error stays in the list and fails the test.
  const owners = (await said).filter(text => !text.includes('in use by process'))
  for (const start of starts) start.kill()
  rmSync(folder, { recursive: true })
  expect(owners).toEqual(['has it\n'])
}, 30_000)
