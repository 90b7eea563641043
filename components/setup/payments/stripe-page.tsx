/*
 * Embeds a page of Stripe's and covers it with a loading sign until it has loaded. The sign lets
 * touches through to the page below.
 */
import { useRef, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { EmbeddedPage } from '@/platform/stripe-pages'
import { Loading } from '../../ui/states/loading'

/** Shows Stripe's page for her account until it leads back to the app. */
export function StripePage({ address, onReturn }: { address: string; onReturn(): void }) {
  const [isLoaded, setLoaded] = useState(false)
  const hasReturned = useRef(false)
  const leave = () => {
    // A ref changes at once, unlike state, so a second report right after the first is already
    // ignored and the parent hears of the return once.
    if (hasReturned.current) return
    hasReturned.current = true
    onReturn()
  }
  return (
    <View style={styles.page}>
      <EmbeddedPage address={address} onLoad={() => setLoaded(true)} onReturn={leave} />
      {!isLoaded && (
        <View style={styles.wait}>
          <Loading />
        </View>
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  wait: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
})
