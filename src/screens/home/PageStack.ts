import type { FilterComponent } from '../../cms/Page';
import type { Unsubscribe } from '../../core/EventEmitter';
import { EventEmitter } from '../../core/EventEmitter';
import type { MWError } from '../../core/errors';
import { startTimer } from '../../core/timers';
import type { ContentQueryFlags } from '../../model/catalog/ContentFilter';
import type { MediaObject } from '../../model/media/MediaObject';
import { AutoRetry } from '../../platform/AutoRetry';
import { DataFetcherState } from '../browse/data/DataFetcherState';
import { MetaEventsEmitter } from '../browse/data/MetaEventsEmitter';
import type { MetaEventPayload } from '../browse/data/metaEvents';
import { getDataEventsActions, MetaEvent, MetaEventAction } from '../browse/data/metaEvents';
import type { Swimlane } from '../browse/data/Swimlane';
import { SwimlaneLoader } from '../browse/data/SwimlaneLoader';
import { createDataSource, describeSwimlane, isProfileList } from './componentRows';

/** How long the first row has the network to itself. */
const HEAD_START_MS = 400;

export type PageStatus =
  | { readonly kind: 'fetching' }
  | { readonly kind: 'rows'; readonly swimlanes: readonly Swimlane[] }
  | { readonly kind: 'empty' }
  | { readonly kind: 'failed'; readonly error: MWError };

interface Row {
  readonly component: FilterComponent;
  readonly loader: SwimlaneLoader;
  reload(): void;
}

/** Loads the components of a page, and tells which rows have, or may yet have, something to show. */
export class PageStack {
  private status: PageStatus = { kind: 'fetching' };
  private rows: readonly Row[] = [];
  /** What was asked of the other rows during the first row's head start. */
  private deferred?: Map<SwimlaneLoader, number>;
  private cancelHeadStart?: () => void;
  /** While the screen is covered: the rows whose time has come. */
  private overdue?: Set<Row>;
  private readonly changes = new EventEmitter<{ change: [] }>();
  private readonly metaEvents = new MetaEventsEmitter();
  private readonly autoRetry = new AutoRetry(() => this.refetchPage());

  /** What `refetchPage` brings must be handed to `showRows` or `showFailure`. */
  constructor(private readonly refetchPage: () => void) {
    this.metaEvents.on(MetaEvent.Update, (payload) => this.onMetaEvent(payload));
  }

  readonly onChange = (listener: () => void): Unsubscribe => this.changes.on('change', listener);

  readonly getStatus = (): PageStatus => this.status;

  /** Resolves when the first row has items, has failed or is empty, or when there is no row at all. */
  awaitFirstRow(): Promise<void> {
    return new Promise((resolve) => {
      const check = () => {
        const { kind } = this.status;
        if (kind === 'fetching' || (kind === 'rows' && this.deferred)) return;
        stopListening();
        resolve();
      };
      const stopListening = this.onChange(check);
      check();
    });
  }

  readonly restart = (): void => {
    this.stop();
    this.setStatus({ kind: 'fetching' });
    this.refetchPage();
  };

  readonly needItems = (swimlaneId: string, count: number): void => {
    const loader = this.loaders.find(({ swimlane }) => swimlane.id === swimlaneId);
    if (loader && this.deferred) this.deferred.set(loader, count);
    else loader?.need(count);
  };

  /** Among the page's components, where the rows that are not shown count too. */
  findRowIndex(swimlaneId?: string): number | undefined {
    const index = this.rows.findIndex(({ loader }) => loader.swimlane.id === swimlaneId);
    return index < 0 ? undefined : index;
  }

  showRows(components: readonly FilterComponent[], flags?: ContentQueryFlags): void {
    this.stop();
    this.rows = components.map((component, index) => this.createRow(component, index, flags));
    this.deferred = new Map();
    this.cancelHeadStart = startTimer(HEAD_START_MS, () => this.endHeadStart());
    this.metaEvents.addListeners();
    this.loaders[0]?.need(1);
    this.publishRows();
  }

  showFailure(error: MWError): void {
    this.stop();
    this.setStatus({ kind: 'failed', error });
    this.autoRetry.schedule();
  }

  /** Rows are not refreshed by the clock for nobody, beside a playing stream: they catch up at the return. */
  setInSight(isInSight: boolean): void {
    const { overdue } = this;
    this.overdue = isInSight ? undefined : (overdue ?? new Set());
    if (isInSight) for (const row of overdue ?? []) row.reload();
  }

  /** No list changes when only a position does, and a row may hold another record of the item than the player. */
  readonly showBookmark = ({ media, bookmark }: { media: MediaObject; bookmark: number }): void => {
    for (const loader of this.loaders) {
      const item = loader.swimlane.items.find((held) => held.equals(media));
      if (!item) continue;
      item.setLocalBookmark(bookmark);
      loader.redraw();
      this.publishRows();
    }
  };

  stop(): void {
    this.autoRetry.cancel();
    this.cancelHeadStart?.();
    this.deferred = undefined;
    this.overdue?.clear();
    this.metaEvents.removeListeners();
    for (const loader of this.loaders) loader.dispose();
    this.rows = [];
  }

  private get loaders(): SwimlaneLoader[] {
    return this.rows.map(({ loader }) => loader);
  }

  private createRow(component: FilterComponent, index: number, flags?: ContentQueryFlags): Row {
    const loader = new SwimlaneLoader(describeSwimlane(component, index), createDataSource(component, flags), () => {
      if (index === 0) this.endHeadStart();
      // If all rows are going to fail, the viewer should not have to watch them do so a screenful at a time.
      if (loader.error && !this.hasItems()) this.loadEveryRow();
      this.publishRows();
    });
    if (isProfileList(component)) loader.loadUnseen();
    return { component, loader, reload: () => loader.replace(createDataSource(component, flags)) };
  }

  private onMetaEvent({ metaEventType, metaEventAdditionalParams }: MetaEventPayload): void {
    const due = metaEventAdditionalParams?.autoRefreshComponents;
    let isRedrawn = false;
    for (const row of this.rows) {
      if (due && !due.some(({ component }) => component === row.component)) continue;
      const action = getDataEventsActions(row.component.dataSource.filters[0])[metaEventType];
      if (action === MetaEventAction.Refresh) {
        row.loader.redraw();
        isRedrawn = true;
      } else if (action === MetaEventAction.Change) {
        if (due && this.overdue) this.overdue.add(row);
        else row.reload();
      }
    }
    if (isRedrawn && this.status.kind === 'rows') this.publishRows();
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
