import { loadAsync } from 'expo-font'
import type { RegisterFont } from './types'

export const registerFont: RegisterFont = loadAsync
