import { useRef, useState } from 'react'
import { Platform, type View } from 'react-native'
import type { Frame } from '@/utils/placement'

/**
 * Measures where a view is in the window, so that a `Layer` can draw something beside it. A browser's `measure` ignores
 * transforms, and Android's `measureInWindow` may count from below the status bar, behind which a layer begins.
 */
export function measureFrame(view: View, onMeasured: (frame: Frame) => void): void {
  if (Platform.OS === 'web') {
    view.measureInWindow((x, y, width, height) => onMeasured({ x, y, width, height }))
  } else {
    view.measure((_x, _y, width, height, x, y) => onMeasured({ x, y, width, height }))
  }
}

/**
 * For something that opens beside a control: `ref` belongs on the control, and `frame` is where it was when she pressed
 * it.
 */
export function useAnchor() {
  const ref = useRef<View>(null)
  const [frame, setFrame] = useState<Frame>({ x: 0, y: 0, width: 0, height: 0 })
  const [isOpen, setOpen] = useState(false)

  const open = () => {
    if (!ref.current) return
    measureFrame(ref.current, frame => {
      setFrame(frame)
      setOpen(true)
    })
  }

  return { ref, frame, isOpen, open, close: () => setOpen(false) }
}
