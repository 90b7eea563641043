/** Lets the rows of a list rise into place one after the other. */
export const entrance = (place: number) =>
  ({
    animationName: {
      from: { opacity: 0, transform: [{ translateY: 20 }] },
      to: { opacity: 1, transform: [{ translateY: 0 }] },
    },
    animationDuration: 300,
    animationDelay: place * 100,
    animationFillMode: 'backwards',
    animationTimingFunction: 'ease-out',
  }) as const
