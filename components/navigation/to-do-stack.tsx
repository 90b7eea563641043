import { visitHeader } from '../appointments/visit-header'
import { Stack } from '../ui/screens/stack'
import { sheet } from '../ui/sheets/sheet-route'

/** The schedule, with the screens and sheets about appointments that open over it. */
export const ToDoStack = () => (
  <Stack>
    {/* Named first, because pressing the tab opens the first screen. */}
    <Stack.Screen name="index" />
    <Stack.Screen
      name="appointment-modals/appointment-action"
      options={sheet([0.55, 0.85], { cornerRadius: 24, opensFullOnPhone: true, hasGrabber: false })}
    />
    <Stack.Screen
      name="appointment-modals/appointment-add"
      options={sheet([0.85, 1], { opensFullOnPhone: true })}
    />
    <Stack.Screen name="appointment-modals/appointment-cancel" options={visitHeader('Cancel Appointment')} />
    <Stack.Screen
      name="appointment-modals/appointment-details"
      options={visitHeader('Appointment Details')}
    />
    <Stack.Screen
      name="appointment-modals/appointment-edit"
      options={sheet([0.85, 1], { opensFullOnPhone: true })}
    />
    <Stack.Screen
      name="appointment-modals/appointment-reschedule"
      options={visitHeader('Reschedule Appointment')}
    />
    <Stack.Screen name="appointment-modals/client-details" options={sheet([0.85, 1])} />
    <Stack.Screen name="appointment-modals/select-time" options={sheet([0.65, 1])} />
    <Stack.Screen name="appointment-modals/transaction-details" options={sheet([0.85, 1])} />
    <Stack.Screen
      name="appointment-modals/vacation-hours"
      options={sheet([0.65, 1], { opensFullOnPhone: true })}
    />
  </Stack>
)
