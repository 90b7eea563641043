import { useEffect, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { LoadFailed } from '../ui/states/load-failed'
import { Loading } from '../ui/states/loading'

/** Each request during the start gives up after five seconds, and there may be two in a row. */
const patienceMs = 11_000

/** Shown until the first screen is ready. The app keeps trying by itself, but she can also tell it to try again. */
export function StartWait({ failed = false, onRetry }: { failed?: boolean; onRetry(): unknown }) {
  const [isLong, setIsLong] = useState(false)
  useEffect(() => {
    const timer = setTimeout(setIsLong, patienceMs, true)
    return () => clearTimeout(timer)
  }, [])
  return (
    <View style={styles.screen}>
      {failed || isLong ? <LoadFailed title="No connection" onRetry={onRetry} /> : <Loading />}
    </View>
  )
}

const styles = StyleSheet.create({
  screen: { flex: 1, justifyContent: 'center', backgroundColor: Colors.background },
})
