import { capability } from './device'

export interface Network {
  /** False when the phone is known to be offline. */
  connected(): boolean
}

const phone: Network = { connected: () => navigator.onLine !== false }
// A computer without any network still reaches a platform on itself.
const alone = !phone.connected() && ['localhost', '127.0.0.1'].includes(location.hostname)

export const network = capability<Network>('network', { connected: () => alone || phone.connected() }, phone)
