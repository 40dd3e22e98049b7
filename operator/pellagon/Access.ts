import { randomBytes, randomUUID } from 'node:crypto';
import type { QdxAuthServiceName } from '../../src/backoffice/pellagon/protocol/vocabulary';
import type { AccountRecord } from '../AccountDirectory';
import { MINUTE_MS } from '../catalogue/time';

export const TIME_TO_IDLE_S = 30 * 60;
const TOKEN_LIFETIME_MS = 10 * MINUTE_MS;

export interface Session {
  readonly account: AccountRecord;
  /** By which the portal knows it. */
  readonly deviceId: string;
  idleAtMs: number;
}

interface ServiceToken {
  readonly account: AccountRecord;
  readonly service: QdxAuthServiceName;
  readonly expiresMs: number;
}

/** Who may ask the command service, the recording portal and the licence service. */
export class Access {
  private readonly passwords = new Map<AccountRecord, string>();
  private readonly sessions = new Map<string, Session>();
  private readonly tokens = new Map<string, ServiceToken>();

  /** With which an account's devices sign in to the command service. Hexadecimal, as boxes make a hash with it. */
  getPassword(account: AccountRecord): string {
    const password = this.passwords.get(account) ?? randomBytes(16).toString('hex');
    this.passwords.set(account, password);
    return password;
  }

  openSession(account: AccountRecord, deviceId: string, nowMs: number): string {
    const id = randomUUID();
    this.sessions.set(id, { account, deviceId, idleAtMs: nowMs + TIME_TO_IDLE_S * 1000 });
    return id;
  }

  /** Using one keeps it alive. */
  resumeSession(id: string, nowMs: number): Session | undefined {
    const session = this.sessions.get(id);
    if (!session || nowMs >= session.idleAtMs) return undefined;
    session.idleAtMs = nowMs + TIME_TO_IDLE_S * 1000;
    return session;
  }

  endSession(id: string): void {
    this.sessions.delete(id);
  }

  issueToken(account: AccountRecord, service: QdxAuthServiceName, nowMs: number): { token: string; expiry: number } {
    const token = randomUUID();
    const expiresMs = nowMs + TOKEN_LIFETIME_MS;
    this.tokens.set(token, { account, service, expiresMs });
    return { token, expiry: expiresMs };
  }

  findTokenOwner(token: string | undefined, service: QdxAuthServiceName, nowMs: number): AccountRecord | undefined {
    const known = this.tokens.get(token ?? '');
    return known?.service === service && nowMs < known.expiresMs ? known.account : undefined;
  }

  expire(): void {
    this.sessions.clear();
    this.tokens.clear();
  }

  /** Everybody needs the password again. */
  forgetPasswords(): void {
    this.passwords.clear();
  }
}
