import { useWindowDimensions } from 'react-native'
import { useSession } from '@/platform/session'
import { buildStackHeaderOptions } from '../ui/headers/stack-header'
import { Stack } from '../ui/screens/stack'
import { sheet } from '../ui/sheets/sheet-route'
import { Loading } from '../ui/states/loading'

const form = {
  ...buildStackHeaderOptions({ title: '', headerTransparent: false, backFallbackPath: '/(auth)/intro' }),
  headerShadowVisible: false,
}

/** The screens for signing in. Once signed in, she waits here until her first screen is chosen. */
export function SignInLayout() {
  const { userId } = useSession()
  const { height } = useWindowDimensions()
  if (userId) return <Loading />
  return (
    <Stack>
      <Stack.Screen name="index" />
      <Stack.Screen name="sign-in" options={form} />
      <Stack.Screen name="sign-up" options={form} />
      <Stack.Screen name="login" options={sheet([loginShare(height)], { cornerRadius: 24 })} />
    </Stack>
  )
}

/** Half the height, or more on phones so small that a button would be out of sight. */
const loginShare = (height: number) => Math.min(1, Math.max(0.5, 410 / height))
