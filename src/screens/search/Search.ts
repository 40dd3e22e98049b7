import { boProxy } from '../../backoffice/core/boProxy';
import { UIEvent } from '../../backoffice/core/RootReporter';
import { EventEmitter } from '../../core/EventEmitter';
import { MWError } from '../../core/errors';
import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import { debounce } from '../../core/timers';
import type { SearchList, SearchQuery } from '../../model/catalog/search';
import { SEARCH_LISTS, SearchSource } from '../../model/catalog/search';
import type { MediaObject } from '../../model/media/MediaObject';
import { AutoRetry } from '../../platform/AutoRetry';

const TAG = 'Search';

/** Typing fast sends one search, for the whole word. */
const TYPING_PAUSE_MS = 300;

type StartEvent = UIEvent.SearchStarted | UIEvent.SearchPhraseChanged;

export interface SearchState {
  /** What `lists` were found for. */
  readonly phrase: string;
  /** In the order in which they came, also where nothing was found. Missing until one has come. */
  readonly lists?: ReadonlyMap<SearchList, readonly MediaObject[]>;
  readonly pending: ReadonlySet<SearchList>;
  /** Those that could not be had. */
  readonly failed: ReadonlySet<SearchList>;
}

/** Or is about to. */
export const hasSearched = ({ lists, pending, failed }: SearchState): boolean =>
  lists !== undefined || pending.size > 0 || failed.size > 0;

interface SearchOptions {
  /** What was found before stays, and what is under way still counts. */
  readonly addsToLast?: boolean;
  /** Not while the viewer types. */
  readonly startsAtOnce?: boolean;
  readonly startEvent?: StartEvent;
}

/** One that a newer search or a clearing has ended gives nothing any more. */
interface Run {
  readonly query: SearchQuery;
  isCancelled: boolean;
}

const NOTHING: SearchState = { phrase: '', pending: new Set(), failed: new Set() };

/** Finds what a viewer types, each kind of result as soon as it comes. */
export class Search extends EventEmitter<{ change: [] }> {
  private state = NOTHING;
  private runs: Run[] = [];
  private latest: (() => void) | undefined;
  private readonly startSoon = debounce(() => this.latest?.(), TYPING_PAUSE_MS);
  /** By what the lists that have failed are asked for again. Beside the results of others there is no button for that. */
  private readonly failures = new Map<SearchList, Run>();
  private readonly autoRetry = new AutoRetry(() => this.askFailedAgain());

  /** The same record until something changes. */
  readonly getState = (): SearchState => this.state;

  readonly subscribe = (listener: () => void) => this.on('change', listener);

  /** Begins after a pause; only the newest call does. */
  search(query: SearchQuery, options: SearchOptions = {}): void {
    const { addsToLast = false, startsAtOnce = false, startEvent = UIEvent.SearchStarted } = options;
    this.latest = () => this.run(query, addsToLast, startEvent);
    if (startsAtOnce) this.searchAgain();
    else this.startSoon();
  }

  /** The last search, at once. */
  readonly searchAgain = (): void => {
    this.startSoon.abort();
    this.latest?.();
  };

  /** Drops what was found, and what is on its way. */
  reset(): void {
    this.startSoon.abort();
    this.latest = undefined;
    this.cancelRuns();
    this.change(NOTHING);
  }

  private run(query: SearchQuery, addsToLast: boolean, startEvent: StartEvent): void {
    if (!addsToLast) this.cancelRuns();
    const run: Run = { query, isCancelled: false };
    this.runs.push(run);
    const found = ask(query);
    const names = found.map(([name]) => name);
    const { lists, pending, failed } = addsToLast ? this.state : NOTHING;
    this.change({
      phrase: query.phrase,
      // Where there is nobody to ask, nothing is found.
      lists: names.length > 0 ? lists : (lists ?? new Map()),
      pending: new Set([...pending, ...names]),
      failed: new Set([...failed].filter((name) => !names.includes(name))),
    });
    boProxy.reporter.notifyUIEvent(startEvent, query);
    void Promise.allSettled(
      found.map(([name, list]) =>
        list.then(
          (items) => {
            this.settle(run, name, items);
            return items;
          },
          (error) => {
            Log.error(TAG, 'Error searching:', name, error);
            this.settle(run, name);
            throw error;
          },
        ),
      ),
    ).then((outcomes) => this.finish(run, outcomes));
  }

  /** Without items the list has failed. */
  private settle(run: Run, name: SearchList, items?: readonly MediaObject[]): void {
    if (run.isCancelled) return;
    if (items) this.failures.delete(name);
    else this.failures.set(name, run);
    if (this.failures.size > 0) this.autoRetry.schedule();
    else this.autoRetry.reset();
    const { state } = this;
    const lists = new Map(state.lists);
    if (items) lists.set(name, items);
    else lists.delete(name);
    this.change({
      ...state,
      lists: items || state.lists ? lists : undefined,
      pending: without(state.pending, name),
      failed: items ? without(state.failed, name) : new Set(state.failed).add(name),
    });
  }

  private finish(run: Run, outcomes: readonly PromiseSettledResult<MediaObject[]>[]): void {
    if (run.isCancelled) return;
    this.runs = this.runs.filter((other) => other !== run);
    const { reporter } = boProxy;
    const { query: searchParameters } = run;
    const failure = outcomes.find((outcome) => outcome.status === 'rejected');
    if (!failure) {
      const numberOfResults = outcomes.flatMap((outcome) =>
        outcome.status === 'fulfilled' ? outcome.value : [],
      ).length;
      reporter.notifyUIEvent(UIEvent.SearchFinished, { searchParameters, numberOfResults });
    } else if (failure.reason instanceof MWError) {
      reporter.notifyUIEvent(UIEvent.SearchFailed, { searchParameters, errorType: failure.reason.type });
    }
  }

  /** In silence. Another failure changes nothing. */
  private askFailedAgain(): void {
    const runs = new Set(this.failures.values());
    for (const run of runs) {
      const names = [...this.failures.keys()].filter((name) => this.failures.get(name) === run);
      const sources = Object.values(SearchSource).filter((source) =>
        SEARCH_LISTS[source].some((name) => names.includes(name)),
      );
      for (const [name, list] of ask({ ...run.query, sources })) {
        // Its source may bring others along, which are there already.
        const settle = (items?: readonly MediaObject[]) => names.includes(name) && this.settle(run, name, items);
        list.then(settle, () => settle());
      }
    }
  }

  private cancelRuns(): void {
    for (const run of this.failures.values()) run.isCancelled = true;
    this.failures.clear();
    this.autoRetry.reset();
    for (const run of this.runs.splice(0)) {
      run.isCancelled = true;
      boProxy.reporter.notifyUIEvent(UIEvent.SearchCanceled, run.query);
    }
  }

  private change(state: SearchState): void {
    this.state = state;
    this.notify('change');
  }
}

/** Each list comes by itself. */
function ask(query: SearchQuery) {
  return Object.entries(mw.catalog.search(query)) as [SearchList, Promise<MediaObject[]>][];
}

function without<Item>(items: ReadonlySet<Item>, one: Item): ReadonlySet<Item> {
  return new Set([...items].filter((item) => item !== one));
}
