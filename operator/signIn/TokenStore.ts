import type { Adapter, AdapterPayload } from 'oidc-provider';

/** So that a device which polls late is told that its code has expired, not that it is unknown. */
const KEPT_AFTER_EXPIRY_S = 3600;

/** The provider's records of one kind. The provider itself checks their expiry when it reads them. */
export class TokenStore implements Adapter {
  private readonly records = new Map<string, AdapterPayload>();

  async upsert(id: string, payload: AdapterPayload): Promise<void> {
    this.forgetExpired();
    this.records.set(id, payload);
  }

  async find(id: string): Promise<AdapterPayload | undefined> {
    return this.records.get(id);
  }

  async findByUserCode(userCode: string): Promise<AdapterPayload | undefined> {
    return [...this.records.values()].find((record) => record.userCode === userCode);
  }

  async findByUid(uid: string): Promise<AdapterPayload | undefined> {
    return [...this.records.values()].find((record) => record.uid === uid);
  }

  async consume(id: string): Promise<void> {
    const record = this.records.get(id);
    if (record) record.consumed = Math.floor(Date.now() / 1000);
  }

  async destroy(id: string): Promise<void> {
    this.records.delete(id);
  }

  async revokeByGrantId(grantId: string): Promise<void> {
    for (const [id, record] of this.records) if (record.grantId === grantId) this.records.delete(id);
  }

  /** Unlike after `clear`, the provider still knows them, and tells that they have expired. */
  expireAll(): void {
    for (const record of this.records.values()) record.exp = Math.floor(Date.now() / 1000) - 1;
  }

  clear(): void {
    this.records.clear();
  }

  private forgetExpired(): void {
    const limitS = Date.now() / 1000 - KEPT_AFTER_EXPIRY_S;
    for (const [id, { exp }] of this.records) if (exp !== undefined && exp < limitS) this.records.delete(id);
  }
}
