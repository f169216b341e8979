declare module '@vertx/eventbus-bridge-client.js' {
  export default class EventBus {
    constructor(url: string)
    onopen?: () => void
    onclose?: () => void
    registerHandler(address: string, headers: Record<string, string>, handler: (error: unknown, message?: { body?: object }) => void): void
    close(): void
  }
}
