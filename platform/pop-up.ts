import { isRecord, type UnknownRecord } from '@/utils/records'

let leaveLast = () => {}

/**
 * Shows a page of the sandbox in a window of its own and waits for that page's message; null if she closes the
 * window. The browser only allows a window that opens right when she presses, so it opens empty, gets its address
 * later, and closes again if there is none. Only for the browser's side of `platform/`.
 */
export async function askInPopUp(
  type: string,
  findAddress: () => Promise<string | null>,
): Promise<UnknownRecord | null> {
  leaveLast()
  const page = window.open('', '_blank', 'popup,width=420,height=640')
  if (!page) throw new Error('Your browser blocked the page. Allow pop-ups here and try again.')
  let address: string | null = null
  try {
    address = await findAddress()
  } finally {
    if (!address) page.close()
  }
  if (!address) return null
  const { origin: expected } = new URL(address)
  page.location.href = address
  return new Promise(resolve => {
    const end = (answer: UnknownRecord | null) => {
      clearInterval(watch)
      window.removeEventListener('message', hear)
      page.close()
      resolve(answer)
    }
    const hear = ({ source, origin, data }: MessageEvent) => {
      if (source === page && origin === expected && isRecord(data) && data.type === type) end(data)
    }
    // When the window turns out to be closed, its last message may still be on the way.
    const watch = setInterval(() => page.closed && setTimeout(end, 300, null), 300)
    window.addEventListener('message', hear)
    leaveLast = () => end(null)
  })
}
