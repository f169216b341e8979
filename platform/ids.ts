/** Ids and codes compare by value: 7 and "7" are the same. */
export const same = (a: unknown, b: unknown) => a != null && b != null && String(a) === String(b)

let last = 9000
export const newId = () => ++last
