/** Ids and codes compare by value: 7 and "7" are the same. */
export const same = (a: unknown, b: unknown) => a != null && b != null && String(a) === String(b)

/** Codes come as numbers and as texts. */
export const mixed = (code: number) => code % 2 ? code : String(code)

let last = 9000
export const newId = () => ++last
