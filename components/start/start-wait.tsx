import { useEffect, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { EmptyState } from '../ui/states/empty-state'
import { LoadFailed } from '../ui/states/load-failed'
import { Loading } from '../ui/states/loading'

/**
 * Requests during the start give up after five seconds, and there may be two in a row. Only on a new phone her row may
 * take longer.
 */
const patienceMs = 11_000

type Props = {
  failed?: boolean
  /** The settings that the build lacks. */
  missing?: string[]
  onRetry(): unknown
}

/** Shown until the first screen is ready. The app keeps trying by itself, but she can also tell it to try again. */
export function StartWait({ failed = false, missing, onRetry }: Props) {
  const [isLong, setIsLong] = useState(false)
  useEffect(() => {
    const timer = setTimeout(setIsLong, patienceMs, true)
    return () => clearTimeout(timer)
  }, [])
  return (
    <View style={styles.screen}>
      {missing ? (
        <EmptyState
          icon="settings"
          title="Settings are missing"
          text={`${missing.join('\n')}\n\nAdd them to the file .env, and build the app again.`}
          action={{ label: 'Try again', onPress: onRetry }}
        />
      ) : failed || isLong ? (
        <LoadFailed title="No connection" onRetry={onRetry} />
      ) : (
        <Loading />
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  screen: { flex: 1, justifyContent: 'center', backgroundColor: Colors.background },
})
