import { Tabs } from 'expo-router'
import { CommonActions } from 'expo-router/react-navigation'
import { ScreenBoundary } from '../ui/screens/screen-boundary'
import { CustomTabBar } from './custom-tab-bar'
import { tabs } from './tabs'

export function TabLayout() {
  return (
    <Tabs
      screenLayout={screen => <ScreenBoundary {...screen} />}
      screenOptions={{ headerShown: false, lazy: true }}
      screenListeners={({ route, navigation }) => ({
        // When a link has led her from one tab to another, the details that she was looking at close. A form stays open,
        // with what she has entered.
        blur() {
          const state = navigation.getState()
          const left = state.routes.find(({ key }) => key === route.key)?.state
          // A screen may also have covered all tabs, and she returns to this one.
          const isStillHere = state.routes[state.index]?.key === route.key
          if (isStillHere || !left?.routes.at(-1)?.name.endsWith('-details')) return
          const first = { ...left, index: 0, routes: left.routes.slice(0, 1) }
          const routes = state.routes.map(tab => (tab.key === route.key ? { ...tab, state: first } : tab))
          navigation.dispatch(CommonActions.reset({ ...state, routes }))
        },
      })}
      tabBar={props => <CustomTabBar {...props} />}
    >
      {tabs.map(({ name, title }) => (
        <Tabs.Screen key={name} name={name} options={{ title }} />
      ))}
    </Tabs>
  )
}
