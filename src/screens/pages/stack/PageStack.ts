import { getUserAccountGroups, getUserDomain } from '../../../backoffice/core/session';
import type { Component, FilterComponent, Page } from '../../../cms/Page';
import type { Unsubscribe } from '../../../core/EventEmitter';
import { EventEmitter } from '../../../core/EventEmitter';
import { MWError } from '../../../core/errors';
import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import { startTimer } from '../../../core/timers';
import type { ContentQueryFlags } from '../../../model/catalog/ContentFilter';
import type { MediaObject } from '../../../model/media/MediaObject';
import { AutoRetry } from '../../../platform/AutoRetry';
import { CatalogEvent } from '../../../services/catalog/catalogEvents';
import { DataFetcherState } from '../../browse/data/DataFetcherState';
import { MetaEventsEmitter } from '../../browse/data/MetaEventsEmitter';
import type { MetaEventPayload } from '../../browse/data/metaEvents';
import { getDataEventsActions, MetaEvent, MetaEventAction } from '../../browse/data/metaEvents';
import type { Swimlane } from '../../browse/data/Swimlane';
import { SwimlaneLoader } from '../../browse/data/SwimlaneLoader';
import { describeContent, describeSwimlane, isProfileList, isSwimlaneComponent } from './componentRows';
import type { PagoraComponentStackData, StackRules } from './stackData';
import { parsePage, prepareData } from './stackData';

/** How long the first row has the network to itself. */
const HEAD_START_MS = 400;

export type PageStatus =
  | { readonly kind: 'fetching' }
  | { readonly kind: 'rows'; readonly swimlanes: readonly Swimlane[] }
  /** The page is one endless grid, which its screen draws. */
  | { readonly kind: 'grid'; readonly component: Component }
  | { readonly kind: 'empty' }
  | { readonly kind: 'failed'; readonly error: MWError };

export interface PageStackOptions extends StackRules {
  readonly tag: string;
  /** Names the page in the log. */
  readonly slug: string;
  fetchPage(): Promise<Page>;
}

interface Row {
  readonly component: FilterComponent;
  readonly loader: SwimlaneLoader;
  reload(): void;
}

/**
 * A page of the content service and its rows. It stands outside React, so that the page can travel before there is a
 * screen, and tells which rows have, or may yet have, something to show.
 */
export class PageStack {
  /** What stands above the rows. */
  banners: readonly Component[] = [];
  /** The page's rows, whether or not they have anything to show. */
  components: readonly FilterComponent[] = [];
  private readonly cms = mw.cms;
  private audience?: string;
  private viewer?: string;
  private stopListening?: Unsubscribe;
  private latestFetch = 0;
  private answer?: PagoraComponentStackData | MWError;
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
  private readonly autoRetry = new AutoRetry(() => this.fetch());

  constructor(private readonly options: PageStackOptions) {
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

  /** Asks for the page, whose rows wait for `start`. Of answers that overlap, only the newest counts. */
  fetch(): void {
    this.audience = describeAudience();
    this.answer = undefined;
    void this.load(++this.latestFetch);
  }

  /** The rows ask for their content, so the viewer must be known. */
  start(): void {
    if (this.stopListening) return;
    this.viewer = describeViewer();
    this.stopListening = mw.catalog.on(CatalogEvent.ContentOutdated, () => this.fetch());
    if (this.audience === describeAudience()) this.showPage();
    else this.fetch();
  }

  stop(): void {
    this.stopListening?.();
    this.stopListening = undefined;
    this.audience = undefined;
    this.latestFetch++;
    this.dropRows();
  }

  readonly restart = (): void => {
    this.dropRows();
    this.setStatus({ kind: 'fetching' });
    this.fetch();
  };

  /** Its page or its rows are those of another start, another profile or another language. */
  get isOutdated(): boolean {
    return this.cms !== mw.cms || (this.stopListening !== undefined && this.viewer !== describeViewer());
  }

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
  private showRows(components: readonly FilterComponent[], flags?: ContentQueryFlags): void {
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
  private showFailure(error: MWError): void {
    if (this.hasItems()) return;
    this.dropRows();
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

  private dropRows(): void {
    this.autoRetry.cancel();
    this.cancelHeadStart?.();
    this.deferred = undefined;
    this.overdue?.clear();
    this.metaEvents.removeListeners();
    for (const loader of this.loaders) loader.dispose();
    this.rows = [];
  }

  private async load(number: number): Promise<void> {
    const { tag, slug, fetchPage } = this.options;
    let answer: PagoraComponentStackData | MWError;
    try {
      answer = prepareData(parsePage(tag, await fetchPage(), this.options), this.options);
    } catch (error) {
      answer = MWError.fromUnknown(error);
    }
    if (number !== this.latestFetch) return;
    if (answer instanceof MWError) Log.error(tag, `Error fetching page "${slug}":`, answer);
    this.answer = answer;
    this.showPage();
  }

  private showPage(): void {
    const { answer } = this;
    if (!answer || !this.stopListening) return;
    if (answer instanceof MWError) {
      this.showFailure(answer);
      return;
    }
    const grid = answer.grid ?? answer.gridMenu;
    this.banners = answer.promotionalBanners;
    this.components = answer.components.filter(isSwimlaneComponent);
    if (grid) {
      this.dropRows();
      this.setStatus({ kind: 'grid', component: grid });
    } else {
      this.showRows(this.components, answer.contentQueryFlags);
    }
  }

  private get loaders(): SwimlaneLoader[] {
    return this.rows.map(({ loader }) => loader);
  }

  private beginRows(components: readonly FilterComponent[], flags?: ContentQueryFlags): void {
    this.dropRows();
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

/** By this the content service may choose the page. */
function describeAudience(): string {
  return JSON.stringify([mw.language.uiLanguage, getUserDomain(), getUserAccountGroups()]);
}

function describeViewer(): string {
  return `${mw.customer.currentProfile?.id} ${describeAudience()}`;
}
