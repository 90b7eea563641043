/*
 * Claims the sandbox's data folder, then deletes it with everything in it.
 */
import { rmSync } from 'node:fs'
import { claimFolder, dataFolder } from '../sandbox/data-folder'

claimFolder(dataFolder)
rmSync(dataFolder, { recursive: true })
console.log('The data of the sandbox are gone; the next start begins with the demonstration business again.')
