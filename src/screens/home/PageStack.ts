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
import { describeContent, describeSwimlane, isProfileList } from './componentRows';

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
  /** Of all pages, so that no two rows share an id. */
  private rowCount = 0;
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

  /** What the page shares with the one that is on screen stays there. Its other rows appear once they have items. */
  showRows(components: readonly FilterComponent[], flags?: ContentQueryFlags): void {
    const shown = this.hasItems() ? new Map(this.rows.map((row) => [JSON.stringify(row.component), row])) : undefined;
    const kept = components.map((component) => {
      const key = JSON.stringify(component);
      const row = shown?.get(key);
      shown?.delete(key);
      return row;
    });
    if (kept.some(Boolean)) this.replaceRows(components, kept, flags);
    else this.beginRows(components, flags);
  }

  /** Rows that are there are better than none. */
  showFailure(error: MWError): void {
    if (this.hasItems()) return;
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

  private beginRows(components: readonly FilterComponent[], flags?: ContentQueryFlags): void {
    this.stop();
    this.rows = components.map((component) => this.createRow(component, flags));
    this.deferred = new Map();
    this.cancelHeadStart = startTimer(HEAD_START_MS, () => this.endHeadStart());
    this.metaEvents.addListeners();
    this.loaders[0]?.need(1);
    this.publishRows();
  }

  private replaceRows(
    components: readonly FilterComponent[],
    kept: readonly (Row | undefined)[],
    flags?: ContentQueryFlags,
  ): void {
    for (const row of this.rows) if (!kept.includes(row)) row.loader.dispose();
    this.rows = components.map((component, index) => {
      const known = kept[index];
      const row = known ? { ...known, component } : this.createRow(component, flags);
      if (!known) row.loader.loadUnseen();
      else if (this.overdue) this.overdue.add(row);
      else row.reload();
      return row;
    });
    this.publishRows();
  }

  private createRow(component: FilterComponent, flags?: ContentQueryFlags): Row {
    const swimlane = describeSwimlane(component, this.rowCount++);
    const loader = new SwimlaneLoader(swimlane, describeContent(component, flags), () => {
      if (loader === this.loaders[0]) this.endHeadStart();
      // If all rows are going to fail, the viewer should not have to watch them do so a screenful at a time.
      if (loader.error && !this.hasItems()) this.loadEveryRow();
      this.publishRows();
    });
    if (isProfileList(component)) loader.loadUnseen();
    return { component, loader, reload: () => loader.replace(describeContent(component, flags)) };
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
