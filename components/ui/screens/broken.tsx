import { type ErrorBoundaryProps, usePathname } from 'expo-router'
import { type PropsWithChildren, useEffect } from 'react'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { readAllAnew } from '@/hooks/data/query-client'
import { logAppError } from '@/services/backend/log'
import { LoadFailed } from '../states/load-failed'

type Props = PropsWithChildren<ErrorBoundaryProps & { isSheet?: boolean }>

/** Shown in place of a screen, or of the whole app, that failed to render. `children` go above the message. */
export function Broken({ error, retry, isSheet = false, children }: Props) {
  const path = usePathname()
  useEffect(() => void logAppError(error, 'draw', path), [error, path])
  const tryAgain = async () => {
    await readAllAnew()
    await retry()
  }
  return (
    <View style={styles.place}>
      {children}
      <View style={!isSheet && styles.centred}>
        <LoadFailed title="This could not be shown" error={error} onRetry={tryAgain} />
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  place: { flex: 1, backgroundColor: Colors.background },
  // Not in a sheet, because its lower part may be out of sight.
  centred: { flex: 1, justifyContent: 'center' },
})
