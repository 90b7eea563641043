import type { ErrorBoundaryProps } from 'expo-router'
import { Component, type ReactElement } from 'react'
import { BackHeader } from '../headers/back-header'
import { Broken } from './broken'

type State = { type: string; routes: { key: string }[] }

type Screen = {
  children: ReactElement
  route: { key: string }
  options: { headerShown?: boolean; presentation?: string }
  navigation: { getState(): State; getParent(): { getState(): State } | undefined }
}

/** If a screen fails to render, its header, the tab bar and all other screens keep working. */
export class ScreenBoundary extends Component<Screen, { error?: Error }> {
  state: { error?: Error } = {}
  static getDerivedStateFromError = (error: Error) => ({ error })
  retry = async () => this.setState({ error: undefined })

  render() {
    const { error } = this.state
    return error ? <BrokenScreen {...this.props} error={error} retry={this.retry} /> : this.props.children
  }
}

/** Brings its own Back button if the screen's header was part of the screen and broke with it. */
function BrokenScreen({ error, retry, ...screen }: Screen & ErrorBoundaryProps) {
  const { headerShown, presentation } = screen.options
  const isSheet = presentation !== undefined
  return (
    <Broken error={error} retry={retry} isSheet={isSheet}>
      {!headerShown && !isSheet && !isTab(screen) && <BackHeader backFallbackPath="/main/dashboard" />}
    </Broken>
  )
}

/** Whether this is what a tab shows first, with the tab bar below it. */
function isTab({ route, navigation }: Screen) {
  const { type, routes } = navigation.getState()
  return type === 'tab' || (routes[0]?.key === route.key && navigation.getParent()?.getState().type === 'tab')
}
