// New web content over the air. Without a service there is none: none is chosen yet, so a phone has none either.
import { capability } from './device'

export type Progress = (received: number, total: number) => void

export interface Updates {
  /** Tells the service that the running content has started well. */
  ready(): void
  /** The update that waits, if there is one. Fails without an answer of the service. */
  check(): Promise<{ description?: string } | undefined>
  /** Fetches the update; it is installed when the service finds it best. */
  download(progress: Progress): Promise<void>
  /** Fetches the update, installs it at once and restarts. */
  install(progress: Progress): Promise<void>
  restart(): void
}

export const updates = capability<Updates | undefined>('updates', undefined)
