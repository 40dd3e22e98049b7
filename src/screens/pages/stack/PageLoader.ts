import type { Page } from '../../../cms/Page';
import type { Unsubscribe } from '../../../core/EventEmitter';
import { EventEmitter } from '../../../core/EventEmitter';
import { MWError } from '../../../core/errors';
import { Log } from '../../../core/log';
import type { PagoraComponentStackData, StackRules } from './stackData';
import { createEmptyPagoraComponentStackData, parsePage, prepareData } from './stackData';

export interface LoadedPage extends PagoraComponentStackData {
  readonly fetching: boolean;
  /** Why the latest fetch failed. The data is then still that of the page before. */
  readonly error?: MWError;
}

export interface PageRules extends StackRules {
  readonly tag: string;
}

/** Holds a page ready to be shown as a stack of rows. Of fetches that overlap, the newest wins. */
export class PageLoader {
  private page: LoadedPage = { ...createEmptyPagoraComponentStackData(), fetching: true };
  private latestFetch = 0;
  private readonly changes = new EventEmitter<{ change: [] }>();

  constructor(private readonly getRules: () => PageRules) {}

  readonly onChange = (listener: () => void): Unsubscribe => this.changes.on('change', listener);

  readonly getPage = (): LoadedPage => this.page;

  async load(slug: string, fetchPage: () => Promise<Page>): Promise<void> {
    const number = ++this.latestFetch;
    const { tag } = this.getRules();
    if (!this.page.fetching) this.setPage({ ...this.page, fetching: true, error: undefined });
    try {
      const page = await fetchPage();
      if (number !== this.latestFetch) return;
      const rules = this.getRules();
      this.setPage({ ...prepareData(parsePage(tag, page, rules), rules), fetching: false });
    } catch (error) {
      if (number !== this.latestFetch) return;
      Log.error(tag, `Error fetching page "${slug}":`, error);
      this.setPage({ ...this.page, fetching: false, error: MWError.fromUnknown(error) });
    }
  }

  /** The page that is held stays, and one that is on its way is dropped. */
  readonly cancel = (): void => {
    this.latestFetch++;
  };

  clear(): void {
    this.cancel();
    this.setPage({ ...createEmptyPagoraComponentStackData(), fetching: false });
  }

  applyRules(): void {
    this.setPage({ ...this.page, ...prepareData(this.page, this.getRules()) });
  }

  private setPage(page: LoadedPage): void {
    this.page = page;
    this.changes.notify('change');
  }
}
