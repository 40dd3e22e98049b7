/*
 * Turns the search hooks of AbstractSearchHandler and the viewer's navigation into KVO reports,
 * handed to the callback from the constructor. The steps share one state and one stopwatch: the
 * state decides whether a search restarts the watch and whether leaving brings an Exit, and each
 * report stops the watch and carries its seconds. After a search report the watch runs again, so a
 * following Select or Exit tells how long the viewer spent on the results.
 */
import type { UIReport } from '../../backoffice/core/RootReporter';
import { UIEvent } from '../../backoffice/core/RootReporter';
import { AppRoutes } from '../../core/AppRoutes';
import type { SearchQuery } from '../../model/catalog/search';
import { SearchFilterKey } from '../../model/catalog/search';
import type { MediaObject } from '../../model/media/MediaObject';
import { getMediaName } from '../../model/media/mediaDescription';
import type { SearchFailure, SearchSuccess } from '../search/AbstractSearchHandler';
import { AbstractSearchHandler } from '../search/AbstractSearchHandler';
import type { KvoSearchReport } from './kvoProtocol';
import { KvoEventType, KvoSearchEvent, KvoSearchRequestOrigin } from './kvoProtocol';
import { Stopwatch } from './Stopwatch';

const TYPING_PAUSE_MS = 300;

/** Tells what is searched for, what comes of it, and how long that takes the viewer. */
export class KvoSearchHandler extends AbstractSearchHandler {
  /**
   * Leaving the screen sends an Exit from 'finished' alone, so after a Select, or while a search
   * is still under way, it goes unreported.
   */
  private state: 'closed' | 'opened' | 'started' | 'finished' | 'selected' = 'closed';
  private readonly stopwatch = new Stopwatch();

  constructor(private readonly report: (report: KvoSearchReport) => void) {
    super(TYPING_PAUSE_MS);
  }

  override handleUIEvent(uiReport: UIReport): void {
    super.handleUIEvent(uiReport);
    if (uiReport.name !== UIEvent.Navigate) return;
    if (uiReport.payload === AppRoutes.Search) {
      this.state = 'opened';
      this.stopwatch.start();
      return;
    }
    if (this.state === 'finished') this.tell(KvoSearchEvent.Exit);
    this.state = 'closed';
  }

  /** The first one is timed from the opening of the screen. */
  protected onSearchStarted(): void {
    if (this.state !== 'opened') this.stopwatch.start();
    this.state = 'started';
  }

  protected onSearchFinished({ searchParameters, numberOfResults }: SearchSuccess): void {
    this.finish(searchParameters, numberOfResults);
  }

  protected onSearchFailed({ searchParameters }: SearchFailure): void {
    this.finish(searchParameters, 0);
  }

  protected onSearchResultPressed(media: MediaObject): void {
    this.state = 'selected';
    this.tell(KvoSearchEvent.Select, { tmsTitle: getMediaName(media), tmsID: media.id });
  }

  private finish({ phrase, fields }: SearchQuery, resultCount: number): void {
    this.state = 'finished';
    this.tell(KvoSearchEvent.Search, {
      searchText: phrase,
      keywordType: fields && nameFields(fields),
      requestOrigin: KvoSearchRequestOrigin.UiKeyboard,
      resultCount,
    });
    // The report above has stopped the watch. Without this start the next Select or Exit would
    // tell of 0 seconds.
    this.stopwatch.start();
  }

  private tell(event: KvoSearchEvent, details: Partial<KvoSearchReport> = {}): void {
    this.report({ eventType: KvoEventType.Search, event, ...details, searchTime: this.stopwatch.stop() });
  }
}

function nameFields([field, ...others]: readonly SearchFilterKey[]): string | undefined {
  // Several fields give 'keyword', CastAndCrew alone gives 'people', another single field its own
  // value, and an empty list undefined.
  if (others.length > 0) return 'keyword';
  return field === SearchFilterKey.CastAndCrew ? 'people' : field;
}
