import { supabase } from './supabase'

let watchers = 0

/**
 * Calls back after every change of her rows in a table, on this phone or another, until the result is called. What
 * changed while the connection was gone isn't told: it calls back once when the connection stands again.
 */
export function watchRows(
  table: 'appointments' | 'vacation_hours',
  userId: string,
  onChange: () => void,
): () => void {
  let hasJoined = false
  // Every watcher has its own name: a channel stays silent while another of its name is open or just closing.
  const channel = supabase
    .channel(`${table}_${userId}_${watchers++}`)
    .on(
      'postgres_changes',
      { event: '*', schema: 'api', table, filter: `user_id=eq.${userId}` },
      // The row itself may be somebody else's when it was deleted.
      () => onChange(),
    )
    .subscribe(status => {
      if (status !== 'SUBSCRIBED') return
      if (hasJoined) onChange()
      hasJoined = true
    })
  return () => void supabase.removeChannel(channel)
}
