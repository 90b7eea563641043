// eslint-disable-next-line no-restricted-imports -- All other files use the stack below.
import { Stack as ExpoStack, type NativeStackNavigationOptions } from 'expo-router'
import type { ComponentProps, PropsWithChildren } from 'react'
import { Colors } from '@/constants/colors'
import { sheetLayout } from '../sheets/sheet-route'
import { ScreenBoundary } from './screen-boundary'

type Layout = NonNullable<ComponentProps<typeof ExpoStack>['screenLayout']>

const screenLayout: Layout = screen => sheetLayout({ ...screen, children: <ScreenBoundary {...screen} /> })

type Props = PropsWithChildren<{ screenOptions?: NativeStackNavigationOptions }>

/** The stack for every layout. If one of its screens breaks, the others keep working. Any screen can be a `sheet()`. */
export const Stack = Object.assign(
  ({ screenOptions, children }: Props) => (
    <ExpoStack
      screenLayout={screenLayout}
      screenOptions={{
        headerShown: false,
        contentStyle: { backgroundColor: Colors.background },
        ...screenOptions,
      }}
    >
      {children}
    </ExpoStack>
  ),
  { Screen: ExpoStack.Screen },
)
