// Browsers have these functions and the phone's JavaScript engine doesn't: a call would end in a broken screen. The
// compiler complains here as soon as it accepts one of them, for example because a package brings newer types along.

// @ts-expect-error
export const { toSorted } = Array.prototype
// @ts-expect-error
export const { groupBy } = Object
// @ts-expect-error
export const { withResolvers } = Promise
