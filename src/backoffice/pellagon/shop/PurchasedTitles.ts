import type { Fields } from '../../../core/lenient';
import { fieldsOf, idOf, recordsOf } from '../../../core/lenient';
import { unique } from '../../../core/lists';
import { MINUTE_MS } from '../../../core/time';
import { CachedValue } from '../account/CachedValue';
import type { Command, Paging } from '../protocol/commands';
import { command } from '../protocol/commands';
import { askForAll } from '../transport/askForAll';
import type { CommandRequester } from '../transport/CommandRequester';

const MAX_AGE_MS = 5 * MINUTE_MS;

/** What the account has bought and can still watch. Without the id of its purchase no title plays. */
export class PurchasedTitles {
  private readonly titles = new CachedValue(() => {
    this.latest = this.createLatest();
    return askForAll(this.commands, latestFirst);
  }, MAX_AGE_MS);
  /** Read since then. Free titles are bought as they are opened, so a household's list has many pages. */
  private latest = this.createLatest();

  constructor(private readonly commands: Pick<CommandRequester, 'ask'>) {}

  /** As sent, the latest first. */
  async getTitles(): Promise<readonly Fields[]> {
    const titles = await this.titles.get();
    return putFirst(this.latest.last, titles);
  }

  async findPurchaseId(titleId: string): Promise<string | undefined> {
    const titles = await this.getTitles();
    return idOf(fieldsOf(titles.find(({ id }) => idOf(id) === titleId)?.purchased).purchaseID) || undefined;
  }

  /** Something has just been bought. */
  async refresh(): Promise<void> {
    await (this.titles.last ? this.latest : this.titles).refresh();
  }

  private createLatest(): CachedValue<readonly Fields[]> {
    const latest: CachedValue<readonly Fields[]> = new CachedValue(async () => {
      const { vodMedia } = await this.commands.ask(latestFirst({ size: 20 }));
      return putFirst(recordsOf(vodMedia), latest.last);
    }, MAX_AGE_MS);
    return latest;
  }
}

/** What is bought while the pages are read moves a title on to the next one. */
function putFirst(latest: readonly Fields[] = [], earlier: readonly Fields[] = []): readonly Fields[] {
  return unique([...latest, ...earlier], ({ id }) => idOf(id));
}

function latestFirst(page: Paging): Command {
  return command('vod_purchased_media', { ...page, sort: 'DESC' });
}
