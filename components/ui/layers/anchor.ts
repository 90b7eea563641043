import { useRef, useState } from 'react'
import { Platform, type View } from 'react-native'
import type { Frame } from '@/utils/placement'

/**
 * Where a view stands in the window, for a `Layer` to draw something beside it. Android's `measureInWindow` counts from
 * below the status bar, but a layer begins behind it. A browser's `measure` misses what has moved a view.
 */
export function measureFrame(view: View, onMeasured: (frame: Frame) => void): void {
  if (Platform.OS === 'web') {
    view.measureInWindow((x, y, width, height) => onMeasured({ x, y, width, height }))
  } else {
    view.measure((_x, _y, width, height, x, y) => onMeasured({ x, y, width, height }))
  }
}

/** For what opens beside a control: `ref` goes to the control, `frame` says where it stood when it was pressed. */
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
