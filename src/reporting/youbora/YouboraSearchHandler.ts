/*
 * Turns the steps of a search into Youbora events and hands each to the function given at
 * construction. The base class calls the hooks; this class describes what they are told and keeps
 * nothing between them. A failed search gets a code made from its error type.
 */
import { MWErrorType } from '../../core/errorTypes';
import type { SearchQuery } from '../../model/catalog/search';
import type { MediaObject } from '../../model/media/MediaObject';
import { findMetadata } from '../../model/media/mediaDescription';
import type { SearchFailure, SearchSuccess } from '../search/AbstractSearchHandler';
import { AbstractSearchHandler } from '../search/AbstractSearchHandler';
import type { YouboraEvent } from './youboraEvents';
import { YouboraEventName, YouboraEventType } from './youboraEvents';

/**
 * The types whose number is told as an HTTP status, as HttpNotFound with 404. The timeout is
 * missing because it is handled before this list is asked.
 */
const HTTP_ERRORS: readonly MWErrorType[] = [
  MWErrorType.HttpBadRequest,
  MWErrorType.HttpUnauthorized,
  MWErrorType.HttpForbidden,
  MWErrorType.HttpNotFound,
  MWErrorType.HttpConflict,
  MWErrorType.HttpUnprocessableEntity,
  MWErrorType.HttpUnavailableForLegalReasons,
];

export class YouboraSearchHandler extends AbstractSearchHandler {
  constructor(private readonly send: (event: YouboraEvent) => void) {
    super();
  }

  protected onSearchStarted({ phrase }: SearchQuery, isAutomatic: boolean): void {
    this.send({
      name: YouboraEventName.SearchTry,
      params: { type: YouboraEventType.UserAction, trigger: isAutomatic ? 'AUTOMATIC' : 'USER', input: phrase },
    });
  }

  /**
   * The count is told twice: as text among the parameters, which take nothing else, and as a
   * number among the values.
   */
  protected onSearchFinished({ searchParameters, numberOfResults }: SearchSuccess): void {
    const { UserActionResult: type } = YouboraEventType;
    this.send({
      name: YouboraEventName.SearchResult,
      params: { type, resultsNum: String(numberOfResults), input: searchParameters.phrase },
      values: { resultsNum: numberOfResults },
    });
  }

  protected onSearchFailed({ errorType }: SearchFailure): void {
    this.send({
      name: YouboraEventName.ErrorSearchBackend,
      params: { type: YouboraEventType.BackendError, code: describeFailure(errorType) },
    });
  }

  protected onSearchResultPressed(media: MediaObject): void {
    // The first genre stands for all. Without one the parameter is sent empty, whereas a purchase
    // leaves it out.
    const genre = findMetadata(media)?.genres[0]?.name ?? '';
    this.send({
      name: YouboraEventName.SearchResultTry,
      params: { type: YouboraEventType.UserAction, contentId: media.id, genre },
    });
  }
}

/**
 * HttpTimeout gives 'TIMEOUT', HttpNotFound gives 'HTTP_ERROR_404', and a type outside the list
 * gives 'ERROR_' and its number.
 */
function describeFailure(errorType: MWErrorType): string {
  if (errorType === MWErrorType.HttpTimeout) return 'TIMEOUT';
  return `${HTTP_ERRORS.includes(errorType) ? 'HTTP_ERROR' : 'ERROR'}_${errorType}`;
}
