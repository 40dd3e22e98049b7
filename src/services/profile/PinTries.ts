import { isErrorOfType } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { fieldsOf, numberOf } from '../../core/lenient';
import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import { serverNowMs } from '../../core/serverClock';
import { MINUTE_MS, SECOND_MS } from '../../core/time';
import { PinProtectionLevel } from '../../model/account/profile';
import { PurchaseAuthorizationMethod } from '../../model/commerce/orderTypes';
import { asyncStorage } from '../../platform/asyncStorage';
import { AsyncStorageKey } from '../../platform/storageKeys';

const REFUSALS_BEFORE_PAUSE = 3;
/** The last one comes again and again. */
const PAUSES_MS = [30 * SECOND_MS, MINUTE_MS, 5 * MINUTE_MS, 15 * MINUTE_MS];

const KEY = AsyncStorageKey.PinRefusals;

interface Refusals {
  readonly count: number;
  readonly lastMs: number;
}

export interface Standing {
  /** Since the PIN was last right, or replaced. */
  readonly refusals: number;
  /** For so long nobody may try it. */
  readonly pauseS: number;
}

/**
 * Makes guessing a PIN take its time. The device remembers the refusals for all tabs, over a restart and a sign-out.
 * Where it can't, nobody has to wait.
 */
export class PinTries {
  constructor(private readonly id: string) {}

  static ofProfile({ id }: { readonly id: string }): PinTries {
    const isAccountPin = mw.configuration.pinProtectionLevel === PinProtectionLevel.Account;
    return new PinTries((isAccountPin && mw.customer.mainProfile?.id) || id);
  }

  /** The main profile's, unless the operator has one for purchases alone. */
  static ofPurchases(): PinTries {
    const id = mw.customer.mainProfile?.id ?? '';
    const isOwnPin = mw.configuration.purchaseAuthorizationMethod === PurchaseAuthorizationMethod.PurchasePin;
    return new PinTries(isOwnPin ? `${id}-purchases` : id);
  }

  async readStanding(): Promise<Standing> {
    const { count, lastMs } = await this.read();
    const lengthMs = findPauseLength(count);
    const nowMs = serverNowMs();
    // The device has got another time since, by which the pause might never end.
    if (lengthMs > 0 && nowMs < lastMs) await this.write({ count, lastMs: nowMs });
    const leftMs = Math.min(lastMs, nowMs) + lengthMs - nowMs;
    return { refusals: count, pauseS: Math.max(0, Math.ceil(leftMs / SECOND_MS)) };
  }

  /** Ends as the check does. A refusal counts also if nobody waits for it any more. */
  async judge(check: Promise<unknown>): Promise<void> {
    try {
      await check;
    } catch (error) {
      if (isErrorOfType(error, MWErrorType.IncorrectPin)) {
        await this.write({ count: (await this.read()).count + 1, lastMs: serverNowMs() });
      }
      throw error;
    }
    await this.forget();
  }

  /** There is a new PIN. */
  async forget(): Promise<void> {
    if ((await this.read()).count > 0) await this.write(undefined);
  }

  private async read(): Promise<Refusals> {
    const { count, lastMs } = fieldsOf((await readAll())[this.id]);
    return { count: numberOf(count), lastMs: numberOf(lastMs) };
  }

  private async write(refusals: Refusals | undefined): Promise<void> {
    const all = { ...(await readAll()), [this.id]: refusals };
    await asyncStorage
      .setPersistentItem(KEY, JSON.stringify(all))
      .catch((error: unknown) => Log.error('PinTries', 'The refusals of a PIN are not kept', error));
  }
}

async function readAll(): Promise<Readonly<Record<string, unknown>>> {
  try {
    return fieldsOf(JSON.parse((await asyncStorage.getNewestItem(KEY)) ?? '{}'));
  } catch (error) {
    Log.error('PinTries', 'The refusals of a PIN are unreadable', error);
    return {};
  }
}

function findPauseLength(refusals: number): number {
  if (refusals % REFUSALS_BEFORE_PAUSE !== 0) return 0;
  return PAUSES_MS[Math.min(refusals / REFUSALS_BEFORE_PAUSE, PAUSES_MS.length) - 1] ?? 0;
}
