import { findIdentityId } from '../../backoffice/core/deviceIdentifiers';
import { MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { Log } from '../../core/log';
import { DAY_MS } from '../../core/time';
import { asyncStorage } from '../../platform/asyncStorage';
import { clearHash } from '../../platform/pageAddress';
import { platformServices } from '../../platform/platformServices';
import type { AsyncStorageKey } from '../../platform/storageKeys';

/** Each try counts, also one that never leads to a bank, and must not push out what another tab has left for. */
const MOST = 20;

interface Departure<Details> {
  readonly id: string;
  readonly account?: string;
  readonly leftMs?: number;
  readonly details?: Details;
  readonly isBack?: boolean;
}

/**
 * Notes of what the viewer has left for, in whichever tab, to a page of a bank or payment provider. The sign-in may expire
 * meanwhile, so they outlast a sign-out: each is good for the account that had left, once, and for a day.
 */
export class Departures<Details> {
  constructor(private readonly key: AsyncStorageKey) {}

  /** In place of an earlier one with that id. Where it can't be stored, only who really leaves is stopped. */
  async note(id: string, details?: Details): Promise<void> {
    const departure = { id, account: findIdentityId(), leftMs: Date.now(), details };
    await asyncStorage.takeTurn(async () => {
      const others = (await this.read()).filter((other) => other.id !== id);
      await this.store([...others, departure].slice(-MOST));
    });
  }

  /** Right before the page is left. A browser that is full, or keeps nothing, wouldn't know what the return is about. */
  async requireNoted(id: string): Promise<void> {
    const { storage } = platformServices;
    if (!storage.fetchSharedItem) return;
    const stored = parse(await storage.fetchSharedItem(this.key).catch(() => undefined));
    if (stored.some((departure) => departure.id === id)) return;
    throw new MWError(MWErrorType.PaymentReturnNotStored, 'The browser has not stored what the return needs');
  }

  /** The address that has brought the viewer back is of no use afterwards. */
  take(id: string): Promise<Departure<Details> | undefined> {
    clearHash();
    return this.find(id, false);
  }

  /** Leaves note and address to a reload, until they are taken. `isBack` tells that this is not the first time. */
  async look(id: string): Promise<Departure<Details> | undefined> {
    const found = await this.find(id, true);
    if (!found) clearHash();
    return found;
  }

  /** Answers what was noted until now. */
  private find(id: string, isKept: boolean): Promise<Departure<Details> | undefined> {
    const account = findIdentityId();
    return asyncStorage.takeTurn(async () => {
      const all = await this.read();
      const found = all.find((departure) => departure.id === id && (departure.account ?? account) === account);
      const others = all.filter((departure) => departure !== found);
      if (found) await this.store(isKept ? [...others, { ...found, isBack: true }] : others);
      return found;
    });
  }

  private async read(): Promise<Departure<Details>[]> {
    const nowMs = Date.now();
    const all = parse<Details>(await asyncStorage.getNewestItem(this.key));
    return all.filter(({ leftMs = nowMs }) => nowMs - leftMs < DAY_MS);
  }

  /** An empty list, too: where nothing is stored, another tab goes by what it remembers. */
  private async store(all: readonly Departure<Details>[]): Promise<void> {
    await asyncStorage
      .setPersistentItem(this.key, JSON.stringify(all))
      .catch((error: unknown) => Log.error('Departures', 'Nothing is stored', error));
  }
}

function parse<Details>(text = '[]'): Departure<Details>[] {
  try {
    const stored: unknown = JSON.parse(text);
    if (Array.isArray(stored)) return stored;
  } catch {
    // A single id, as earlier versions have stored it.
  }
  return [{ id: text }];
}
