/** A phone has the icons built in. */
export {}
