import { getUserAccountGroups, getUserDomain } from '../../../backoffice/core/session';
import { isComponentFilterBased } from '../../../cms/componentKinds';
import type { Component, Page } from '../../../cms/Page';
import type { Unsubscribe } from '../../../core/EventEmitter';
import { EventEmitter } from '../../../core/EventEmitter';
import { MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import { SECOND_MS } from '../../../core/time';
import { startTimer } from '../../../core/timers';
import type { ContentQueryFlags } from '../../../model/catalog/ContentFilter';
import { AutoRetry } from '../../../platform/AutoRetry';
import { CatalogEvent } from '../../../services/catalog/catalogEvents';
import { developerMode } from '../../../services/developer/developerMode';
import { DataFetcherState } from '../../browse/data/DataFetcherState';
import { SwimlaneLoader } from '../../browse/data/SwimlaneLoader';
import type { BannerItem } from '../banners/bannerItem';
import { isDynamicBanner } from './componentPredicates';
import { describeContent, describeSwimlane } from './rowContent';
import type { PageSwimlane } from './rowKinds';
import { getRowKind, isProfileList } from './rowKinds';
import type { PagoraComponentStackData, StackRules } from './stackData';
import { parsePage, prepareData } from './stackData';

/** How long the first row has the network to itself. */
const HEAD_START_MS = 400;
/** A service that takes requests and never answers is given up after a minute. Nobody watches a spinner for so long. */
const PATIENCE_MS = 15 * SECOND_MS;

export type PageStatus =
  | { readonly kind: 'fetching' }
  | { readonly kind: 'rows'; readonly swimlanes: readonly PageSwimlane[] }
  /** The page is one endless grid, which its screen draws. */
  | { readonly kind: 'grid'; readonly component: Component }
  | { readonly kind: 'empty' }
  | { readonly kind: 'failed'; readonly error: MWError };

interface PageStackOptions extends StackRules {
  readonly tag: string;
  /** Names the page in the log. */
  readonly slug: string;
  fetchPage(): Promise<Page>;
}

type RowLoader = SwimlaneLoader<BannerItem>;

/** A component of the page, whether or not it has anything to show. */
export interface StackRow {
  readonly component: Component;
  readonly loader: RowLoader;
  reload(): void;
}

/** Where the viewer is. Without a row, nowhere in the stack. */
export interface RowPlace {
  readonly rowId?: string;
  readonly index?: number;
}

/**
 * A page of the content service and its rows. It stands outside React, so that the page can travel before there is a
 * screen, and tells which rows have, or may yet have, something to show.
 */
export class PageStack {
  /** What stands above the rows. */
  banners: readonly Component[] = [];
  rows: readonly StackRow[] = [];
  focused: RowPlace = {};
  hovered: RowPlace = {};
  /** When the page last came. */
  loadedMs = 0;
  private readonly cms = mw.cms;
  private audience?: string;
  private viewer?: string;
  private stopListening?: Unsubscribe;
  private latestFetch = 0;
  private answer?: PagoraComponentStackData | MWError;
  private status: PageStatus = { kind: 'fetching' };
  /** Of all pages, so that no two rows share an id. */
  private rowCount = 0;
  /** Of the first row that takes room while it is loading. */
  private firstLoader?: RowLoader;
  /** What was asked of the other rows during that one's head start. */
  private deferred?: Map<RowLoader, number>;
  private cancelHeadStart?: () => void;
  /** While the screen is covered: the rows that are to start over. */
  private overdue?: Set<StackRow>;
  private readonly changes = new EventEmitter<{ change: []; move: [] }>();
  private readonly autoRetry = new AutoRetry(() => this.fetch());

  constructor(readonly options: PageStackOptions) {}

  readonly onChange = (listener: () => void): Unsubscribe => this.changes.on('change', listener);

  /** Of the focus and of the mouse. */
  readonly onMove = (listener: () => void): Unsubscribe => this.changes.on('move', listener);

  readonly getStatus = (): PageStatus => this.status;

  /** Its page or its rows are those of another start, another profile or another language. */
  get isOutdated(): boolean {
    return this.cms !== mw.cms || (this.stopListening !== undefined && this.viewer !== describeViewer());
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

  readonly needItems = (rowId: string, count: number): void => {
    const loader = this.loaders.find(({ swimlane }) => swimlane.id === rowId);
    if (loader && this.deferred) this.deferred.set(loader, count);
    else loader?.need(count);
  };

  readonly setFocused = (rowId?: string, index?: number): void => {
    this.focused = { rowId, index };
    this.changes.notify('move');
  };

  readonly setHovered = (rowId?: string): void => {
    this.hovered = { rowId };
    this.changes.notify('move');
  };

  /** Rows are not loaded anew for nobody, beside a playing stream: they catch up at the return. */
  setInSight(isInSight: boolean): void {
    const { overdue } = this;
    this.overdue = isInSight ? undefined : (overdue ?? new Set());
    if (isInSight) for (const row of this.rows) if (overdue?.has(row)) row.reload();
  }

  reload(row: StackRow): void {
    if (this.overdue) this.overdue.add(row);
    else row.reload();
  }

  /** For rows whose records were changed from outside. */
  redraw(): void {
    if (this.status.kind === 'rows') this.publishRows();
  }

  private get loaders(): RowLoader[] {
    return this.rows.map(({ loader }) => loader);
  }

  private async load(number: number): Promise<void> {
    const { tag, slug, fetchPage } = this.options;
    const stopWaiting = startTimer(PATIENCE_MS, () => this.tellOfDelay(number));
    let answer: PagoraComponentStackData | MWError;
    try {
      answer = prepareData(parsePage(tag, await fetchPage(), this.options), this.options);
    } catch (error) {
      answer = MWError.fromUnknown(error);
    }
    stopWaiting();
    if (number !== this.latestFetch) return;
    if (answer instanceof MWError) Log.error(tag, `Error fetching page "${slug}":`, answer);
    else this.loadedMs = Date.now();
    this.answer = answer;
    this.showPage();
  }

  /** The page may still come, and is shown then. */
  private tellOfDelay(number: number): void {
    if (number !== this.latestFetch || this.status.kind !== 'fetching') return;
    this.setStatus({ kind: 'failed', error: new MWError(MWErrorType.HttpTimeout, 'The page is late') });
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
    if (grid) {
      this.showGrid(grid);
    } else {
      this.showRows(answer.components, answer.contentQueryFlags);
    }
  }

  /** One that comes again as it was keeps its items, and looks after them itself. */
  private showGrid(component: Component): void {
    this.dropRows();
    const { status } = this;
    const isShown = status.kind === 'grid' && JSON.stringify(status.component) === JSON.stringify(component);
    // Also for the same one: the banners above it have come anew.
    this.setStatus({ kind: 'grid', component: isShown ? status.component : component });
  }

  /** Rows that are there are better than none. */
  private showFailure(error: MWError): void {
    if (!this.hasItems()) {
      this.dropRows();
      this.setStatus({ kind: 'failed', error });
    }
    this.autoRetry.schedule();
  }

  /** What the page shares with the one that is on screen stays there. Its other rows appear once they have items. */
  private showRows(components: readonly Component[], flags?: ContentQueryFlags): void {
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

  private beginRows(components: readonly Component[], flags?: ContentQueryFlags): void {
    this.dropRows();
    developerMode.pageProfiler?.begin(this.options.tag);
    this.rows = components.map((component) => this.createRow(component, flags));
    this.deferred = new Map();
    this.cancelHeadStart = startTimer(HEAD_START_MS, () => this.endHeadStart());
    this.firstLoader = this.loaders.find(({ state }) => state === DataFetcherState.Loading);
    this.firstLoader?.need(1);
    this.publishRows();
  }

  private replaceRows(
    components: readonly Component[],
    kept: readonly (StackRow | undefined)[],
    flags?: ContentQueryFlags,
  ): void {
    for (const row of this.rows) if (!kept.includes(row)) forget(row);
    this.rows = components.map((component, index) => {
      const known = kept[index];
      if (known) {
        this.reload(known);
        return known;
      }
      const row = this.createRow(component, flags);
      row.loader.loadUnseen();
      return row;
    });
    this.publishRows();
  }

  private dropRows(): void {
    this.autoRetry.cancel();
    this.cancelHeadStart?.();
    this.deferred = undefined;
    this.overdue?.clear();
    for (const loader of this.loaders) loader.dispose();
    this.rows = [];
  }

  private createRow(component: Component, flags?: ContentQueryFlags): StackRow {
    const swimlane = describeSwimlane(component, this.rowCount++);
    const content = describeContent(component, flags);
    const watched = developerMode.pageProfiler?.watch(this.options.tag, content) ?? content;
    const loader: RowLoader = new SwimlaneLoader(swimlane, watched, () => {
      if (loader === this.firstLoader) this.endHeadStart();
      // If all rows are going to fail, the viewer should not have to watch them do so a screenful at a time.
      if (loader.error && !this.hasItems()) this.loadEveryRow();
      this.publishRows();
    });
    if (getRowKind(component) === undefined || isProfileList(component)) loader.loadUnseen();
    return { component, loader, reload: () => loader.replace(describeContent(component, flags)) };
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
    if (this.hasItems() && !(this.answer instanceof MWError)) this.autoRetry.reset();

    if (shown.length === 0) {
      this.showNoRows();
    } else if (this.status.kind === 'empty' && !this.hasItems()) {
      // Looking again goes unseen until it has found something.
      this.loadEveryRow();
    } else {
      this.setStatus({ kind: 'rows', swimlanes: shown.map(({ swimlane }) => swimlane) });
    }
  }

  private showNoRows(): void {
    const { kind } = this.status;
    const isUndecided = this.loaders.some(({ isBusy }) => isBusy);
    if (isUndecided && (kind === 'fetching' || kind === 'rows')) return;

    const error = this.loaders.find((loader) => loader.error)?.error;
    if (error) {
      // The rows try again by themselves.
      this.setStatus({ kind: 'failed', error });
    } else if (this.banners.some((banner) => !isDynamicBanner(banner))) {
      this.setStatus({ kind: 'rows', swimlanes: [] });
    } else {
      // Only the content service can mend it.
      this.autoRetry.schedule();
      this.setStatus({ kind: 'empty' });
    }
  }

  private setStatus(status: PageStatus): void {
    this.status = status;
    this.changes.notify('change');
  }
}

/** Nobody asks for its items again. */
function forget({ component, loader }: StackRow): void {
  loader.dispose();
  if (isComponentFilterBased(component)) mw.catalog.removeCachedContent(component.dataSource.filters);
}

/** By this the content service may choose the page. */
function describeAudience(): string {
  return JSON.stringify([mw.language.uiLanguage, getUserDomain(), getUserAccountGroups()]);
}

function describeViewer(): string {
  return `${mw.customer.currentProfile?.id} ${describeAudience()}`;
}
