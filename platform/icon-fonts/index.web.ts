import Feather from '@expo/vector-icons/Feather'
import FontAwesome6 from '@expo/vector-icons/FontAwesome6'
import Ionicons from '@expo/vector-icons/Ionicons'
import MaterialIcons from '@expo/vector-icons/MaterialIcons'
import { loadAsync } from 'expo-font'

// For each font that an icon asks for, expo-font puts its one style element into the page anew. Firefox then drops the
// fonts that are still on their way, and their icons stay empty. So it gets all of them at once, before any is drawn.
// `index.ts` therefore imports this file first. Other browsers only fetch what they draw.
if (navigator.userAgent.includes('Firefox/')) {
  const fonts = { ...Feather.font, ...FontAwesome6.font, ...Ionicons.font, ...MaterialIcons.font }
  // Icons wait for their font themselves.
  loadAsync(fonts).catch(() => {})
}
