/** Lets the rows of a list rise into place one after the other, by some points and after so many milliseconds each. */
export const entrance = (place: number, rise = 20, stepMs = 100) =>
  ({
    animationName: {
      from: { opacity: 0, transform: [{ translateY: rise }] },
      to: { opacity: 1, transform: [{ translateY: 0 }] },
    },
    animationDuration: 300,
    animationDelay: place * stepMs,
    animationFillMode: 'backwards',
    animationTimingFunction: 'ease-out',
  }) as const
