import { capability } from './device'

export interface Network {
  /** False when the phone is known to be offline. */
  connected(): boolean
}

export const network = capability<Network>('network', { connected: () => navigator.onLine !== false })
