import { Switch as NativeSwitch } from 'react-native'
import { Colors } from '@/constants/colors'
import { playSelection } from '../motion/haptics'

type Props = { label: string; value: boolean; onChange(value: boolean): void; disabled?: boolean }

export function Switch({ label, value, onChange, disabled = false }: Props) {
  return (
    <NativeSwitch
      aria-label={label}
      value={value}
      disabled={disabled}
      onValueChange={next => {
        playSelection()
        onChange(next)
      }}
      trackColor={{ false: Colors.borderLight, true: `${Colors.primary}40` }}
      {...thumb(value)}
    />
  )
}

/** The browser's switch has a name of its own for the colour of a thumb that is on. */
const thumb = (on: boolean) => ({
  thumbColor: on ? Colors.primary : '#f4f3f4',
  activeThumbColor: Colors.primary,
})
