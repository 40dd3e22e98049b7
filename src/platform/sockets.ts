/** As a browser has it. It opens by itself, and a failure is followed by `onclose`. */
export type Socket = Pick<WebSocket, 'send' | 'close' | 'onopen' | 'onmessage' | 'onerror' | 'onclose'>;

/** Throws for an address that is none. */
export type OpenSocket = (url: string) => Socket;
