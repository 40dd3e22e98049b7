/** What we use of a package that describes itself nowhere. */
declare module 'ws' {
  import type { IncomingMessage } from 'node:http';
  import type { Duplex } from 'node:stream';

  export const WebSocket: typeof globalThis.WebSocket;

  export class WebSocketServer {
    constructor(options: { readonly noServer: true });
    handleUpgrade(request: IncomingMessage, socket: Duplex, head: Buffer, take: (client: WebSocket) => void): void;
  }
}
