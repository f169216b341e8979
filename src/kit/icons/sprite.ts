import { shallowReactive } from 'vue'
import type { table } from './table'

export type IconId = keyof typeof table

/** The drawings that the loaded parts of the application brought along, by icon id. */
export const symbols = shallowReactive<Record<string, string>>({})

/** The build calls it at the end of each module that names icons. */
export const addIcons = (drawings: Record<string, string>) => void Object.assign(symbols, drawings)
