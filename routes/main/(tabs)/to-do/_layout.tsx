export { ToDoStack as default } from '@/components/navigation/to-do-stack'

// A sheet that is opened by its address has the schedule beneath it.
export const unstable_settings = { initialRouteName: 'index' }
