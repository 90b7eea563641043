import { Stack } from '../ui/screens/stack'

/** Sign-in and onboarding, without a header or tabs. */
export function AuthLayout() {
  return <Stack />
}
