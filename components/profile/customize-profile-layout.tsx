/*
 * Sets up the stack of settings screens by pairing each route name with header options. The
 * options come from one shared helper, which gets a title and, for some screens, a switch for the
 * header's transparency. Nothing here holds state or loads data, and no screen content is passed
 * in, so a name only has an effect if a route with that name exists.
 */
import { buildStackHeaderOptions } from '../ui/headers/stack-header'
import { Stack } from '../ui/screens/stack'

/** The hub of her settings and everything it opens. Folders with a stack of their own draw their own headers. */
export function CustomizeProfileLayout() {
  // The name links an entry to its route, and the title is only what she reads. So "memberships"
  // and "membership-subscribers" can share one title and still be separate screens. Entries with
  // `headerTransparent: false` ask for a solid header, and the others leave that choice to the
  // helper's default.
  return (
    <Stack>
      <Stack.Screen name="index" options={buildStackHeaderOptions({ title: 'Customize Profile' })} />
      <Stack.Screen name="address" options={buildStackHeaderOptions({ title: 'Business Address' })} />
      <Stack.Screen
        name="communication-status"
        options={buildStackHeaderOptions({ title: 'Email & SMS Status', headerTransparent: false })}
      />
      <Stack.Screen
        name="communication-status-detail"
        options={buildStackHeaderOptions({ title: 'Delivery Details', headerTransparent: false })}
      />
      <Stack.Screen name="hours" options={buildStackHeaderOptions({ title: 'Business Hours' })} />
      <Stack.Screen
        name="memberships"
        options={buildStackHeaderOptions({ title: 'Membership Subscribers', headerTransparent: false })}
      />
      <Stack.Screen
        name="membership-subscribers"
        options={buildStackHeaderOptions({ title: 'Membership Subscribers', headerTransparent: false })}
      />
      <Stack.Screen
        name="membership-subscriber-detail"
        options={buildStackHeaderOptions({ title: 'Subscriber Details', headerTransparent: false })}
      />
      <Stack.Screen name="profile" options={buildStackHeaderOptions({ title: 'Basic Info' })} />
      <Stack.Screen name="policies" options={buildStackHeaderOptions({ title: 'Business Policies' })} />
      <Stack.Screen name="text-settings" options={buildStackHeaderOptions({ title: 'Text Settings' })} />
      <Stack.Screen name="tips-settings" options={buildStackHeaderOptions({ title: 'Tipping Settings' })} />
      <Stack.Screen name="transaction-fees" options={buildStackHeaderOptions({ title: 'Payment Fees' })} />
      <Stack.Screen name="username" options={buildStackHeaderOptions({ title: 'Username' })} />
    </Stack>
  )
}
