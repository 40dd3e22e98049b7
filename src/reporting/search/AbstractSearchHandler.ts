import type { UIReport, UIReports } from '../../backoffice/core/RootReporter';
import { UIEvent } from '../../backoffice/core/RootReporter';
import { debounce } from '../../core/timers';
import type { SearchQuery } from '../../model/catalog/search';
import type { MediaObject } from '../../model/media/MediaObject';

export type SearchSuccess = UIReports[UIEvent.SearchFinished][0];
export type SearchFailure = UIReports[UIEvent.SearchFailed][0];

/**
 * Makes whole searches of what the search screens report. They look while the viewer types, but a phrase counts only
 * once the typing has stopped for a while. Each search begins before it ends, also if its results came earlier.
 */
export abstract class AbstractSearchHandler {
  private readonly started = new Set<string>();
  /** How searches have ended that may yet count. */
  private readonly earlyEnds = new Map<string, () => void>();
  private readonly startLater;

  constructor(phraseChangedTimeout = 3000) {
    this.startLater = debounce((query: SearchQuery) => this.start(query, true), phraseChangedTimeout);
  }

  /** Automatic means that the viewer has only typed. */
  protected abstract onSearchStarted(query: SearchQuery, isAutomatic: boolean): void;
  protected abstract onSearchFinished(success: SearchSuccess): void;
  protected abstract onSearchFailed(failure: SearchFailure): void;
  protected abstract onSearchResultPressed(media: MediaObject): void;

  uninitialize(): void {
    this.startLater.abort();
    this.started.clear();
    this.earlyEnds.clear();
  }

  handleUIEvent({ name, payload }: UIReport): void {
    switch (name) {
      case UIEvent.SearchPhraseChanged:
        this.earlyEnds.clear();
        this.startLater(payload);
        break;
      case UIEvent.SearchStarted:
        this.start(payload, false);
        break;
      case UIEvent.SearchFinished:
        this.end(payload.searchParameters, () => this.onSearchFinished(payload));
        break;
      case UIEvent.SearchFailed:
        this.end(payload.searchParameters, () => this.onSearchFailed(payload));
        break;
      case UIEvent.SearchCanceled:
        this.end(payload, () => {});
        break;
      case UIEvent.SearchResultPressed:
        this.onSearchResultPressed(payload);
        break;
    }
  }

  private start(query: SearchQuery, isAutomatic: boolean): void {
    this.startLater.abort();
    const key = JSON.stringify(query);
    if (this.started.has(key)) return;
    this.started.add(key);
    this.onSearchStarted(query, isAutomatic);
    const end = this.earlyEnds.get(key);
    this.earlyEnds.clear();
    end?.();
  }

  private end(query: SearchQuery, report: () => void): void {
    const key = JSON.stringify(query);
    if (this.started.delete(key)) report();
    else this.earlyEnds.set(key, () => this.end(query, report));
  }
}
