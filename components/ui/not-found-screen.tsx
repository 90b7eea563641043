import { StyleSheet, Text, View } from 'react-native'

export function NotFoundScreen() {
  return (
    <View style={styles.screen}>
      <Text style={styles.text}>This screen doesn't exist.</Text>
    </View>
  )
}

const styles = StyleSheet.create({
  screen: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 24, backgroundColor: '#fff' },
  text: { fontSize: 20, fontWeight: '600', textAlign: 'center', color: '#1A1A1A' },
})
