import type { Fields } from '../../../core/lenient';
import { fieldsOf, idOf } from '../../../core/lenient';
import { MINUTE_MS } from '../../../core/time';
import { CachedValue } from '../account/CachedValue';
import { command } from '../protocol/commands';
import { askForAll } from '../transport/askForAll';
import type { CommandRequester } from '../transport/CommandRequester';

/** What the account has bought and can still watch. Without the id of its purchase no title plays. */
export class PurchasedTitles {
  private readonly titles = new CachedValue(
    () => askForAll(this.commands, (page) => command('vod_purchased_media', { ...page, sort: 'DESC' })),
    5 * MINUTE_MS,
  );

  constructor(private readonly commands: Pick<CommandRequester, 'ask'>) {}

  /** As sent, the latest first. */
  getTitles(): Promise<readonly Fields[]> {
    return this.titles.get();
  }

  async findPurchaseId(titleId: string): Promise<string | undefined> {
    const titles = await this.titles.get();
    return idOf(fieldsOf(titles.find(({ id }) => idOf(id) === titleId)?.purchased).purchaseID) || undefined;
  }

  async refresh(): Promise<void> {
    await this.titles.refresh();
  }
}
