import type { FilterComponent, Page } from '../../cms/Page';
import type { Unsubscribe } from '../../core/EventEmitter';
import { EventEmitter } from '../../core/EventEmitter';
import { MWError } from '../../core/errors';
import { Log } from '../../core/log';
import { startTimer } from '../../core/timers';
import { AutoRetry } from '../../platform/AutoRetry';
import { DataFetcherState } from '../browse/data/DataFetcherState';
import type { Swimlane } from '../browse/data/Swimlane';
import { SwimlaneLoader } from '../browse/data/SwimlaneLoader';
import { createDataSource, describeSwimlane, isSwimlaneComponent } from './componentRows';
import { findListChange, followList } from './profileRows';

const TAG = 'PagoraComponentStack';

/** How long the first row has the network to itself. */
const HEAD_START_MS = 400;

export type PageStatus =
  | { readonly kind: 'fetching' }
  | { readonly kind: 'rows'; readonly swimlanes: readonly Swimlane[] }
  | { readonly kind: 'empty' }
  | { readonly kind: 'failed'; readonly error: MWError };

/** A page of the content service as the rows that have, or may yet have, something to show. */
export class PageStack {
  private status: PageStatus = { kind: 'fetching' };
  private loaders: readonly SwimlaneLoader[] = [];
  /** What was asked of the other rows during the first row's head start. */
  private deferred?: Map<SwimlaneLoader, number>;
  private cancelHeadStart?: () => void;
  private readonly subscriptions: Unsubscribe[] = [];
  private run = 0;
  private readonly changes = new EventEmitter<{ change: [] }>();
  private readonly autoRetry = new AutoRetry(() => void this.load());

  constructor(private readonly fetchPage: () => Promise<Page>) {}

  readonly onChange = (listener: () => void): Unsubscribe => this.changes.on('change', listener);

  readonly getStatus = (): PageStatus => this.status;

  /** Also starts over. */
  readonly start = (): void => {
    this.setStatus({ kind: 'fetching' });
    void this.load();
  };

  readonly needItems = (swimlaneId: string, count: number): void => {
    const loader = this.loaders.find(({ swimlane }) => swimlane.id === swimlaneId);
    if (loader && this.deferred) this.deferred.set(loader, count);
    else loader?.need(count);
  };

  stop(): void {
    this.run += 1;
    this.autoRetry.cancel();
    this.cancelHeadStart?.();
    this.deferred = undefined;
    for (const unsubscribe of this.subscriptions.splice(0)) unsubscribe();
    for (const loader of this.loaders) loader.dispose();
    this.loaders = [];
  }

  private async load(): Promise<void> {
    this.stop();
    const { run } = this;
    try {
      const page = await this.fetchPage();
      if (run === this.run) this.showPage(page);
    } catch (error) {
      if (run !== this.run) return;
      Log.error(TAG, 'Error fetching page:', error);
      this.setStatus({ kind: 'failed', error: MWError.fromUnknown(error) });
      this.autoRetry.schedule();
    }
  }

  private showPage(page: Page): void {
    const components = page.componentGroup[0]?.components.filter(isSwimlaneComponent) ?? [];
    if (components.length === 0) Log.error(TAG, `No components for page "${page.slug}"!`);
    this.loaders = components.map((component, index) => this.createLoader(component, index));
    this.deferred = new Map();
    this.cancelHeadStart = startTimer(HEAD_START_MS, () => this.endHeadStart());
    this.loaders[0]?.need(1);
    this.publishRows();
  }

  private createLoader(component: FilterComponent, index: number): SwimlaneLoader {
    const loader = new SwimlaneLoader(describeSwimlane(component, index), createDataSource(component), () => {
      if (index === 0) this.endHeadStart();
      // If all rows are going to fail, the viewer should not have to watch them do so a screenful at a time.
      if (loader.error && !this.hasItems()) this.loadEveryRow();
      this.publishRows();
    });
    const listChange = findListChange(component);
    if (listChange) this.subscriptions.push(followList(listChange, () => loader.replace(createDataSource(component))));
    return loader;
  }

  private endHeadStart(): void {
    const { deferred = [] } = this;
    this.deferred = undefined;
    for (const [loader, count] of deferred) loader.need(count);
  }

  private loadEveryRow(): void {
    for (const loader of this.loaders) loader.need(1);
  }

  private hasItems(): boolean {
    return this.loaders.some(({ state }) => state === DataFetcherState.HasData);
  }

  private publishRows(): void {
    const shown = this.loaders.filter(({ state }) => state !== DataFetcherState.NoData);
    const error = this.loaders.find((loader) => loader.error)?.error;
    if (this.hasItems()) this.autoRetry.reset();

    if (shown.length === 0) {
      // Failed rows try again by themselves; only the content service can mend a page that is empty.
      if (!error) this.autoRetry.schedule();
      this.setStatus(error ? { kind: 'failed', error } : { kind: 'empty' });
    } else if (this.status.kind === 'empty' && !this.hasItems()) {
      // Looking again goes unseen until it has found something.
      this.loadEveryRow();
    } else {
      this.setStatus({ kind: 'rows', swimlanes: shown.map(({ swimlane }) => swimlane) });
    }
  }

  private setStatus(status: PageStatus): void {
    this.status = status;
    this.changes.notify('change');
  }
}
