import { createContext, type PropsWithChildren, use, useEffect } from 'react'
import { lightTheme } from '@/constants/colors'
import { writeText } from '@/services/backend/device-store'

/** The app only has a light theme. It stores that anyway, because other versions of the app read this entry. */
const setTheme = () => writeText('theme', 'light')

const light = { theme: 'light', currentTheme: 'light', isDark: false, setTheme, colors: lightTheme } as const

const ThemeContext = createContext<typeof light | null>(null)

export function ThemeProvider({ children }: PropsWithChildren) {
  useEffect(() => void setTheme(), [])
  return <ThemeContext value={light}>{children}</ThemeContext>
}

export function useTheme() {
  const theme = use(ThemeContext)
  if (!theme) throw new Error('useTheme must be used within a ThemeProvider')
  return theme
}
