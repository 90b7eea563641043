import { useWindowDimensions } from 'react-native'
import { Stack } from '../../ui/screens/stack'
import { sheet } from '../../ui/sheets/sheet-route'

/** The editor of her page, with the sheet that opens over it. */
export function ProfileLayout() {
  const { height } = useWindowDimensions()
  return (
    <Stack>
      <Stack.Screen name="edit-mode" />
      {/* In a low window, four tenths would cut its content off. */}
      <Stack.Screen name="coming-soon" options={sheet([Math.max(0.4, 340 / height)], { cornerRadius: 40 })} />
    </Stack>
  )
}
