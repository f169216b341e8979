// How the demo platform answers: each area says what its calls do, with the records that the client's api.ts names.
import type { Endpoint, Id } from '../src/core/request.ts'
import { same } from './ids.ts'
import { findTeam, type Person, type Team } from './state.ts'

/** Who asks, and for which team. */
export interface Who {
  person: Person
  /** The team of the `orgCode` header, if the person belongs to it. */
  team?: Team
  token: string
  /** The platform's address, as the asker has it. */
  origin: string
}

/** What a call may answer with, besides its data. */
export class Paged<Data> {
  /** `page` stands beside the data; an area may add fields of its own. */
  constructor(public data: Data, public page: { nopage: number, pagetotal: number, total: number, [field: string]: unknown }) {}
}
export class Refusal extends Error {
  constructor(msg: string, public code: Id = 500, public data?: unknown) {
    super(msg)
  }
}
/** Answers good, but with words of its own. */
export class Said<Data> {
  constructor(public msg: string, public data?: Data) {}
}
/** A file instead of an envelope, such as a picture. */
export class File {
  constructor(public type: string, public bytes: Uint8Array) {}
}

export function refuse(msg: string, code?: Id): never {
  throw new Refusal(msg, code)
}

type Answer<Data> = Data | Paged<Data> | Said<Data> | File | null | void
type Handler = (input: never, who: never) => Answer<unknown> | Promise<Answer<unknown>>

interface Call { method: string, open: boolean, handler: Handler }
export const calls = new Map<string, Call>()

/** Answers a call of a logged-in user. Query values arrive as texts: compare with `same`, calculate with `Number`. */
export function answer<Input, Data>(endpoint: Endpoint<Input, Data>, handler: (input: Input, who: Who) => Answer<Data> | Promise<Answer<Data>>) {
  calls.set(endpoint.path, { method: endpoint.method, open: false, handler: handler as Handler })
}

/** Answers a call that needs no login. */
export function answerAnyone<Input, Data>(endpoint: Endpoint<Input, Data>, handler: (input: Input, who: Partial<Who>) => Answer<Data> | Promise<Answer<Data>>) {
  calls.set(endpoint.path, { method: endpoint.method, open: true, handler: handler as Handler })
}

/** One page of a list, as the client asks for it. */
export function paged<Row>(rows: Row[], { page = 1, limit = 10 }: { page?: Id, limit?: Id }) {
  const size = Number(limit) || 10
  const nopage = Math.max(1, Number(page) || 1)
  return new Paged(rows.slice((nopage - 1) * size, nopage * size), { nopage, pagetotal: Math.ceil(rows.length / size), total: rows.length })
}

/** The team that a call is about; refuses one that the person doesn't belong to. */
export function teamOf({ person, team }: Who, orgCode?: Id | null): Team {
  const found = orgCode == null || orgCode === '' ? team : findTeam(orgCode)
  if (!found?.members.some(member => same(member.userid, person.userid))) refuse('您不在该团队中')
  return found
}
