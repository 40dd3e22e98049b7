import { HttpStatus } from '../../src/backoffice/core/http/httpVocabulary';
import { QdxError } from '../../src/backoffice/pellagon/protocol/vocabulary';
import { MINUTE_MS } from '../catalogue/time';
import type { Household } from '../household/Household';
import { Refusal } from '../server/jsonReply';
import type { JsonRecord } from '../server/request';
import type { Call } from './call';

const LIFETIME_MS = 5 * MINUTE_MS;

interface Lease {
  readonly household: Household;
  readonly deviceId: string;
  /** Whose stream plays. */
  readonly streamOf: string;
  endsMs: number;
}

/** What the control address tells of a lease. */
export interface OpenLease {
  readonly username: string;
  readonly streamOf: string;
}

type Asking = Pick<Call, 'household' | 'deviceId' | 'nowMs'>;

/** Each counts as a stream of its household, whichever protocol the other streams came by. */
export class Leases {
  private readonly byId = new Map<string, Lease>();

  open({ household, deviceId, nowMs }: Asking, streamOf: string): JsonRecord {
    this.dropEnded(nowMs);
    const id = household.issueStreamId(streamOf);
    if (!household.countStream(id, nowMs)) {
      throw new Refusal(HttpStatus.Ok, 'Too many streams', `${QdxError.CPLLimitReached}`);
    }
    const endsMs = nowMs + LIFETIME_MS;
    this.byId.set(id, { household, deviceId, streamOf, endsMs });
    return leaseJson(id, endsMs);
  }

  renew({ household, nowMs }: Asking, id: string): JsonRecord {
    this.dropEnded(nowMs);
    const lease = this.byId.get(id);
    if (lease?.household !== household) throw new Refusal(HttpStatus.Ok, 'It has ended', `${QdxError.CPLExpired}`);
    household.countStream(id, nowMs);
    lease.endsMs = nowMs + LIFETIME_MS;
    return leaseJson(id, lease.endsMs);
  }

  /** One that has ended by itself needs no more. */
  cancel({ household }: Asking, id: string): void {
    if (this.byId.get(id)?.household === household) this.drop(id);
  }

  cancelAllOf({ household, deviceId }: Asking): void {
    for (const [id, lease] of this.byId) {
      if (lease.household === household && lease.deviceId === deviceId) this.drop(id);
    }
  }

  endAll(): void {
    for (const id of this.byId.keys()) this.drop(id);
  }

  list(nowMs: number): OpenLease[] {
    this.dropEnded(nowMs);
    return Array.from(this.byId.values(), ({ household, streamOf }) => ({
      username: household.account.username,
      streamOf,
    }));
  }

  private dropEnded(nowMs: number): void {
    for (const [id, { endsMs }] of this.byId) if (nowMs >= endsMs) this.drop(id);
  }

  private drop(id: string): void {
    this.byId.get(id)?.household.endStream(id);
    this.byId.delete(id);
  }
}

function leaseJson(id: string, expiry: number): JsonRecord {
  return { mediaPlayLease: { id, expiry } };
}
