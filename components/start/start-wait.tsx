import { useEffect, useState } from 'react'
import { StyleSheet } from 'react-native'
import { LoadFailed } from '../ui/states/load-failed'
import { Loading } from '../ui/states/loading'
import { ThemedView } from '../ui/surfaces/themed-view'

/** Each request of the start gives up after five seconds, and two of them may follow each other. */
const patienceMs = 11_000

/** Shown until the first screen is there. The app keeps trying by itself, and she can ask it to try at once. */
export function StartWait({ failed = false, onRetry }: { failed?: boolean; onRetry(): unknown }) {
  const [isLong, setIsLong] = useState(false)
  useEffect(() => {
    const timer = setTimeout(setIsLong, patienceMs, true)
    return () => clearTimeout(timer)
  }, [])
  return (
    <ThemedView style={styles.screen}>
      {failed || isLong ? <LoadFailed title="No connection" onRetry={onRetry} /> : <Loading />}
    </ThemedView>
  )
}

const styles = StyleSheet.create({ screen: { flex: 1, justifyContent: 'center' } })
