import { createHash, createHmac, timingSafeEqual } from 'node:crypto';
import type { ContentKey } from './encryption';

export interface Ticket {
  readonly assetId: string;
  readonly streamId: string;
  readonly expiresMs: number;
}

const KEY_SIZE = 16;

/** Public: the manifest names it. */
export function keyIdOf(assetId: string): Buffer {
  return createHash('sha256').update(assetId).digest().subarray(0, KEY_SIZE);
}

/** What the back office, the streams and the licence service share: keys and tickets follow from one secret. */
export class Keyring {
  constructor(private readonly secret: string) {}

  getKey(assetId: string): ContentKey {
    return { id: keyIdOf(assetId), value: this.sign(`key ${assetId}`) };
  }

  issueTicket(ticket: Ticket): string {
    const claims = Buffer.from(JSON.stringify(ticket)).toString('base64url');
    return `${claims}.${this.sign(`ticket ${claims}`).toString('base64url')}`;
  }

  /** Nothing for a text that was not issued here. */
  readTicket(text: string): Ticket | undefined {
    const [claims = '', signature = ''] = text.split('.');
    const shown = Buffer.from(signature, 'base64url');
    if (shown.length !== KEY_SIZE || !timingSafeEqual(shown, this.sign(`ticket ${claims}`))) return undefined;
    return JSON.parse(Buffer.from(claims, 'base64url').toString());
  }

  private sign(text: string): Buffer {
    return createHmac('sha256', this.secret).update(text).digest().subarray(0, KEY_SIZE);
  }
}
