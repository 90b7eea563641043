/** The tabs of the app, from the left. Each stands for the folder of its name in `routes/main/(tabs)`. */
export const tabs = [
  { name: 'dashboard', title: 'Dashboard', icon: 'home' },
  { name: 'to-do', title: 'To-Do', icon: 'calendar' },
  { name: 'payments', title: 'Payments', icon: 'wallet' },
] as const

export const iconOf = (name: string) => tabs.find(tab => tab.name === name)?.icon ?? 'ellipse'
