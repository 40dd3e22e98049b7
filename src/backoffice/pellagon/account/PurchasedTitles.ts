import type { Fields } from '../../../core/lenient';
import { fieldsOf, idOf, recordsOf } from '../../../core/lenient';
import { MINUTE_MS } from '../../../core/time';
import { command } from '../protocol/commands';
import type { CommandRequester } from '../transport/CommandRequester';
import { CachedValue } from './CachedValue';

/** What the account has bought and can still watch. Without the id of its purchase no title plays. */
export class PurchasedTitles {
  private readonly titles = new CachedValue(() => this.fetchAll(), 5 * MINUTE_MS);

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

  private async fetchAll(): Promise<readonly Fields[]> {
    const titles: Fields[] = [];
    for (;;) {
      const page = command('vod_purchased_media', { startIndex: titles.length, sort: 'DESC' });
      const { vodMedia, resultsInfo } = await this.commands.ask(page);
      const found = recordsOf(vodMedia);
      titles.push(...found);
      // "More" after nothing would be asked for without end.
      if (!fieldsOf(resultsInfo).hasMore || found.length === 0) return titles;
    }
  }
}
