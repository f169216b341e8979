// A call is a plain value: an area's api.ts describes it, a page sends it, the demo platform answers it.

export type Id = string | number
export type Headers = Record<string, string>

export interface Options {
  /** Instead of the stored ones; an empty record sends none of the application's. */
  headers?: Headers
  timeout?: number
  responseType?: 'blob'
}
interface Read { path: string }
/**
 * A write says which reads answer otherwise after it. Whoever shows one of them loads it once more. What a page changes by
 * itself as soon as it is `done` is only loaded where a good answer is missing.
 */
interface Changing { changes: (done: boolean) => readonly Read[] }
/** Said by a write that leaves nothing old on any page, and by a post that only reads. */
export const changesNothing: Changing = { changes: () => [] }

export interface Request<Data> extends Options, Partial<Changing> {
  path: string
  method: 'get' | 'post'
  /** Query parameters; those without a value are left out. */
  pa?: object
  body?: object | FormData
  /** Only carries the type of the reply's data. */
  _data?: Data
}

export interface Endpoint<Input, Data> {
  (...input: Record<string, never> extends Input ? [input?: Input, options?: Options] : [input: Input, options?: Options]): Request<Data>
  path: string
  method: 'get' | 'post'
  _input?: Input
  _data?: Data
}

export interface Success<Data> {
  ok: true
  code: Id
  msg: string
  data?: Data | null
  /** Of paged lists: the page returned, the number of pages, the number of rows. */
  nopage?: Id
  pagetotal?: Id
  total?: Id
  /** Some lists tell their end by this alone. */
  hasNextPage?: boolean
  /** Some lists take it back with the next page: what came in since then would move the pages. */
  statrtime?: Id
}

export interface Failure {
  ok: false
  code: Id
  /** The words for the user; empty when the user has been told already. */
  msg: string
  data?: unknown
}

export type Reply<Data> = Success<Data> | Failure

/** The code of a request that never left the phone. */
export const UNSENT = -1
/** The answer got lost: nobody knows whether the platform did what it was asked. */
export const isLost = (reply: Reply<unknown>) => !reply.ok && Number(reply.code) === 0
/** The platform has answered, and doesn't do what it was asked. */
export const isRefused = (reply: Reply<unknown>) => !reply.ok && !isLost(reply) && reply.code !== UNSENT

/** The rows of a reply: what is no list has none, whatever the platform sent in its place. */
export const listOf = <Row>(list?: Row[] | '' | null): Row[] => Array.isArray(list) ? list : []

function endpoint<Input, Data>(method: 'get' | 'post', path: string, preset?: Options): Endpoint<Input, Data> {
  const make = (input?: object, options?: Options): Request<Data> =>
    ({ path, method, [method === 'get' ? 'pa' : 'body']: input, ...preset, ...options })
  return Object.assign(make, { path, method }) as Endpoint<Input, Data>
}

/** `get<Query, Data>('/platform/…')` is a call whose input is the query. It only reads. */
export function get<Input extends object, Data = unknown>(path: string, preset?: Options) {
  return endpoint<Input, Data>('get', path, preset)
}

/** A write whose input is the query all the same. */
export function writeByGet<Input extends object, Data = unknown>(path: string, preset: Options & Changing) {
  return endpoint<Input, Data>('get', path, preset)
}

/** `post<Body, Data>('/platform/…', …)` is a call whose input is the body. */
export function post<Input extends object, Data = unknown>(path: string, preset: Options & Changing) {
  return endpoint<Input, Data>('post', path, preset)
}
