import { useEffect, useEffectEvent, useRef } from 'react'
import { askInPopUp } from '../pop-up'
import type { StripePagesApi } from './types'

export const EmbeddedPage: StripePagesApi['EmbeddedPage'] = ({ address, onLoad, onReturn }) => {
  const frame = useRef<HTMLIFrameElement>(null)
  const hear = useEffectEvent(({ source, origin, data }: MessageEvent) => {
    const isPage = source === frame.current?.contentWindow && origin === new URL(address).origin
    if (isPage && data?.type === 'sandbox:return') onReturn()
  })
  useEffect(() => {
    const listener = (event: MessageEvent) => hear(event)
    window.addEventListener('message', listener)
    return () => window.removeEventListener('message', listener)
  }, [])
  return <iframe ref={frame} title="Stripe" src={address} onLoad={onLoad} style={{ flex: 1, border: 0 }} />
}

export const openPage: StripePagesApi['openPage'] = async findAddress =>
  (await askInPopUp('sandbox:return', findAddress)) ? 'returned' : 'cancelled'
