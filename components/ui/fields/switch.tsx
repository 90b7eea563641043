import { Switch as NativeSwitch } from 'react-native'
import { Colors } from '@/constants/colors'
import { playSelection } from '../motion/haptics'

type Props = {
  label: string
  value: boolean
  onChange(value: boolean): void
  disabled?: boolean
  /** A white thumb on a track that is filled with the accent colour while it is on. */
  isSolid?: boolean
  /** In white and black, on glass over her page. */
  isOnGlass?: boolean
}

const looks = {
  pale: {
    track: { false: Colors.borderLight, true: `${Colors.primary}40` },
    thumb: { off: '#f4f3f4', on: Colors.primary },
  },
  solid: {
    track: { false: Colors.backgroundTertiary, true: Colors.buttonAccent },
    thumb: { off: Colors.background, on: Colors.background },
  },
  glass: {
    track: { false: 'rgba(255, 255, 255, 0.2)', true: 'rgba(0, 0, 0, 0.65)' },
    thumb: { off: 'rgba(255, 255, 255, 0.85)', on: '#FFFFFF' },
  },
}

export function Switch({
  label,
  value,
  onChange,
  disabled = false,
  isSolid = false,
  isOnGlass = false,
}: Props) {
  const { track, thumb } = isOnGlass ? looks.glass : isSolid ? looks.solid : looks.pale
  return (
    <NativeSwitch
      // On a phone, a switch ignores `aria-label`.
      accessibilityLabel={label}
      value={value}
      disabled={disabled}
      onValueChange={next => {
        playSelection()
        onChange(next)
      }}
      trackColor={track}
      thumbColor={value ? thumb.on : thumb.off}
      {...inBrowser(thumb.on)}
    />
  )
}

/** In a browser, the thumb of a switch that is on gets its colour from a prop of its own. */
const inBrowser = (color: string) => ({ activeThumbColor: color })
