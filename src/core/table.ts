// What the areas' routes.ts files are written with.
import type { Component } from 'vue'
import type { RouteMeta, RouteRecordRaw } from 'vue-router'
import FeatureRoot from './FeatureRoot.vue'

type Load = () => Promise<Component>
interface PageOptions extends Pick<RouteMeta, 'auth' | 'title'> {
  /** Where it differs from the last segment that is no parameter; null for a page opened by its address only. */
  name?: string | null
}

/** A load unit: one file that exports its screens. `fire('fireinfo')` is one of them. */
export function unit<Screens extends Record<string, Component>>(load: () => Promise<Screens>) {
  return (screen: keyof Screens & string): Load => () => load().then(screens => screens[screen]!)
}

export function page(path: string, component: Load, { name, ...meta }: PageOptions = {}): RouteRecordRaw {
  const own = path.split('/').filter(part => part && !part.startsWith(':')).at(-1)!
  return { path, component, name: name === null ? undefined : name ?? own, meta }
}

/** A screen that isn't built yet: a plain page with its title and a way back. */
export function unbuilt(path: string, title: string, options?: PageOptions): RouteRecordRaw {
  // oxlint-disable-next-line no-restricted-imports -- until the last area is built
  return page(path, () => import('../shell/Unbuilt.vue').then(screen => screen.default), { ...options, title })
}

/** An area: its pages stand in one root, which keeps them alive. */
export function area(path: string, pages: RouteRecordRaw[]): RouteRecordRaw {
  return { path, component: FeatureRoot, children: pages, meta: { auth: true } }
}
