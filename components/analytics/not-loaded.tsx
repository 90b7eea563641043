import { StyleSheet, View } from 'react-native'
import { spacing } from '@/constants/layout'
import { Button } from '../ui/buttons/button'
import { ThemedText } from '../ui/text/themed-text'

type Props = {
  /** For example "Your bookings". */
  what: string
  query: { isFetching: boolean; refetch(): unknown }
}

/** Stands in for figures that could not be loaded, on a screen where others could. */
export const NotLoaded = ({ what, query }: Props) => (
  <View style={styles.note}>
    <ThemedText type="paragraph" style={styles.text}>
      {what} could not be loaded
    </ThemedText>
    <Button kind="secondary" label="Try again" busy={query.isFetching} onPress={query.refetch} />
  </View>
)

const styles = StyleSheet.create({
  note: { alignItems: 'center', justifyContent: 'center', gap: spacing.m, padding: spacing.m },
  text: { textAlign: 'center' },
})
