// What the areas' routes.ts files are written with.
import type { Component } from 'vue'
import type { RouteMeta, RouteRecordRaw } from 'vue-router'
import FeatureRoot from './FeatureRoot.vue'
import { MAIN } from './navigation'

type Load = () => Promise<Component>
interface PageOptions<Name> extends Pick<RouteMeta, 'auth' | 'handed' | 'title'> {
  /** Where it differs from the last segment that is no parameter; null for a page opened by its address only. */
  name?: Name
}

/** An entry of the route table; its type knows the names of its screens. */
type Entry<Name = string | null> = RouteRecordRaw & { named?: Name }
type OwnName<Path> = Path extends `${infer Before}/:${string}` ? OwnName<Before> : Path extends `${string}/${infer After}` ? OwnName<After> : Path
const ownName = (path: string) => path.split('/').filter(part => part && !part.startsWith(':')).at(-1)!

export function page<Path extends string, const Name extends string | null = OwnName<Path>>(path: Path, component: Load, { name, ...meta }: PageOptions<Name> = {}): Entry<Name> {
  return { path, component, name: name === null ? undefined : name ?? ownName(path), meta }
}

/** The pages of an area, whose screens arrive together. A screen is a file of the area, named like its address. */
export function screens(load: () => Promise<{ default: Record<string, Component> }>) {
  return <Path extends string, const Name extends string | null = OwnName<Path>>(path: Path, { screen = ownName(path), ...options }: PageOptions<Name> & { screen?: string } = {}) =>
    page(path, () => load().then(all => all.default[`./${screen}.vue`]!), options)
}

/** An area: its pages stand in one root, which keeps them alive. Its bare address leads to a tab's first page, else to the first that needs nothing more. */
export function area<Name>(path: string, pages: Entry<Name>[]): Entry<Name> {
  const first = pages.find(page => !page.path.includes(':'))?.path
  const redirect = MAIN.find(main => main.startsWith(`${path}/`)) ?? (first?.startsWith('/') ? first : first && `${path}/${first}`)
  return { path, component: FeatureRoot, children: pages, meta: { auth: true }, ...redirect && { redirect } }
}
