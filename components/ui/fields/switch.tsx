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

/** In a browser, the thumb of a switch that is on gets its colour from a prop of its own. */
const thumb = (on: boolean) => ({
  thumbColor: on ? Colors.primary : '#f4f3f4',
  activeThumbColor: Colors.primary,
})
