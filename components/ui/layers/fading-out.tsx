import { createContext, Fragment, type PropsWithChildren, useEffect, useState } from 'react'

export const fadeMs = 150

/** Whether the dialog around it is on its way out. */
export const LeavingContext = createContext(false)

/** Keeps a `Dialog` until it has faded out, after its owner has taken it away. */
export function FadingOut({ children }: PropsWithChildren) {
  const isOpen = Boolean(children)
  const [shown, setShown] = useState({ dialog: children, isOpen, openings: 0 })
  const hasChanged = isOpen !== shown.isOpen || (isOpen && children !== shown.dialog)
  if (hasChanged) {
    setShown({
      dialog: children || shown.dialog,
      isOpen,
      // One that opens again meanwhile begins afresh.
      openings: shown.openings + (isOpen && !shown.isOpen ? 1 : 0),
    })
  }
  useEffect(() => {
    if (isOpen) return
    const timer = setTimeout(() => setShown(now => ({ ...now, dialog: undefined })), fadeMs)
    return () => clearTimeout(timer)
  }, [isOpen])
  return (
    <LeavingContext value={!isOpen}>
      <Fragment key={shown.openings}>{shown.dialog}</Fragment>
    </LeavingContext>
  )
}
