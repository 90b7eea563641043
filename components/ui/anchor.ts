import { useRef, useState } from 'react'
import type { View } from 'react-native'
import type { Frame } from '@/utils/placement'

/** For what opens beside a control: `ref` goes to the control, `frame` says where it stood when it was pressed. */
export function useAnchor() {
  const ref = useRef<View>(null)
  const [frame, setFrame] = useState<Frame>({ x: 0, y: 0, width: 0, height: 0 })
  const [isOpen, setOpen] = useState(false)

  const open = () =>
    ref.current?.measureInWindow((x, y, width, height) => {
      setFrame({ x, y, width, height })
      setOpen(true)
    })

  return { ref, frame, isOpen, open, close: () => setOpen(false) }
}
