/** For her to read; what exactly went wrong is the cause. */
export const unreachable = (cause: unknown) =>
  new Error('The server could not be reached. Please check your connection.', { cause })
