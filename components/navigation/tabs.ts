/** The app's tabs from left to right. Each is named after its folder in `routes/main/(tabs)`. */
export const tabs = [
  { name: 'dashboard', title: 'Dashboard', icon: 'home' },
  { name: 'to-do', title: 'To-Do', icon: 'calendar' },
  { name: 'payments', title: 'Payments', icon: 'wallet' },
  { name: 'profile', title: 'Profile', icon: 'person' },
] as const

export const iconOf = (name: string) => tabs.find(tab => tab.name === name)?.icon ?? 'ellipse'
