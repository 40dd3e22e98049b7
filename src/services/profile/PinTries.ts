import { isErrorOfType } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { fieldsOf, numberOf } from '../../core/lenient';
import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import { serverNowMs } from '../../core/serverClock';
import { SECOND_MS } from '../../core/time';
import { PinProtectionLevel } from '../../model/account/profile';
import { PurchaseAuthorizationMethod } from '../../model/commerce/orderTypes';
import { asyncStorage } from '../../platform/asyncStorage';
import { AsyncStorageKey } from '../../platform/storageKeys';

const REFUSALS_BEFORE_PAUSE = 3;
/** No longer, or a child who tries out PINs would shut the parents out. Refusals that lie further apart don't add up. */
const PAUSE_MS = 30 * SECOND_MS;

const KEY = AsyncStorageKey.PinRefusals;

interface Refusals {
  readonly count: number;
  readonly lastMs: number;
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

  /** For so long nobody may try it. */
  async readPauseS(): Promise<number> {
    const { count, lastMs } = await this.read();
    if (count < REFUSALS_BEFORE_PAUSE) return 0;
    const nowMs = serverNowMs();
    // The device has got another time since, by which the pause might never end.
    if (nowMs < lastMs) await this.write({ count, lastMs: nowMs });
    return Math.max(0, Math.ceil((Math.min(lastMs, nowMs) + PAUSE_MS - nowMs) / SECOND_MS));
  }

  /** Ends as the check does. A refusal counts also if nobody waits for it any more. */
  async judge(check: Promise<unknown>): Promise<void> {
    try {
      await check;
    } catch (error) {
      if (isErrorOfType(error, MWErrorType.IncorrectPin)) {
        const { count, lastMs } = await this.read();
        const nowMs = serverNowMs();
        const isCloseToLast = Math.abs(nowMs - lastMs) < PAUSE_MS;
        await this.write({ count: isCloseToLast ? count + 1 : 1, lastMs: nowMs });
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
