/** Ids and codes compare by value: 7 and "7" are the same. */
export const same = (a: unknown, b: unknown) => a != null && b != null && String(a) === String(b)

/** Whether a value is the one that a query asks for, if it asks for one. */
export const isAsked = (asked: unknown, value: unknown) => !asked || same(asked, value)

/** Codes come as numbers and as texts. */
export const mixed = (code: number) => code % 2 ? code : String(code)

let last = 9000
export const newId = () => ++last
