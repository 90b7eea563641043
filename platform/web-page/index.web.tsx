/*
 * Shows a web page in a frame and listens for the message by which that page says that it is done.
 */
import { useEffect, useEffectEvent, useRef } from 'react'
import type { WebPageType } from './types'

export const WebPage: WebPageType = ({ address, title, isStill = false, onLoad, onReturn }) => {
  const frame = useRef<HTMLIFrameElement>(null)
  // Sees the latest `address` and `onReturn`, so the listener below can stay in place from mount
  // to unmount.
  const hear = useEffectEvent(({ source, origin, data }: MessageEvent) => {
    // Other windows can post messages here too: only the frame's own window counts, and only with
    // the origin of `address`.
    const isPage = source === frame.current?.contentWindow && origin === new URL(address).origin
    if (isPage && data?.type === 'sandbox:return') onReturn?.()
  })
  useEffect(() => {
    const listener = (event: MessageEvent) => hear(event)
    window.addEventListener('message', listener)
    return () => window.removeEventListener('message', listener)
  }, [])
  // A frame that changes its address would add a step to the browser's history.
  return (
    <iframe
      key={address}
      ref={frame}
      title={title}
      src={address}
      onLoad={onLoad}
      inert={isStill}
      scrolling={isStill ? 'no' : undefined}
      style={{ flex: 1, border: 0 }}
    />
  )
}
