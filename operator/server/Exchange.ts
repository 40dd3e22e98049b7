import type { ServerResponse } from 'node:http';
import { setTimeout as delay } from 'node:timers/promises';
import type { Reply } from '../reply';

/** The answering end of one request: the ways in which an answer can leave, or fail to. */
export class Exchange {
  private readonly ended = new AbortController();

  constructor(
    private readonly response: ServerResponse,
    private readonly commonHeaders: Readonly<Record<string, string>>,
  ) {
    response.once('close', () => this.ended.abort());
  }

  /** Rejects when the connection ends first, so that no timer outlives the operator. */
  async wait(delayMs: number): Promise<void> {
    if (delayMs > 0) await delay(delayMs, undefined, { signal: this.ended.signal });
  }

  send(reply: Reply): void {
    this.response.end(this.writeHead(reply));
  }

  /** Announces the whole body, sends half of it and hangs up. */
  sendHalf(reply: Reply): void {
    const body = this.writeHead(reply);
    if (body.length === 0) this.hangUp();
    else this.response.write(body.subarray(0, body.length >> 1), () => this.response.socket?.end());
  }

  hangUp(): void {
    this.response.destroy();
  }

  private writeHead({ status, headers, body = '' }: Reply): Uint8Array {
    const bytes = typeof body === 'string' ? Buffer.from(body) : body;
    const length = bytes.length > 0 ? { 'Content-Length': bytes.length } : {};
    this.response.writeHead(status, { ...headers, ...this.commonHeaders, ...length });
    return bytes;
  }
}
