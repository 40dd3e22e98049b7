import { beforeEach, expect, it, onTestFinished, vi } from 'vitest';
import type { UIReports } from '../../backoffice/core/RootReporter';
import { UIEvent } from '../../backoffice/core/RootReporter';
import { MWErrorType } from '../../core/errorTypes';
import type { SearchQuery } from '../../model/catalog/search';
import { SearchSource } from '../../model/catalog/search';
import type { MediaObject } from '../../model/media/MediaObject';
import { TitleObject } from '../../model/media/TitleObject';
import type { SearchFailure, SearchSuccess } from './AbstractSearchHandler';
import { AbstractSearchHandler } from './AbstractSearchHandler';

class NotingHandler extends AbstractSearchHandler {
  readonly notes: string[] = [];

  tell<Name extends keyof UIReports>(name: Name, ...[payload]: UIReports[Name]): void {
    this.handleUIEvent({ name, payload } as Parameters<AbstractSearchHandler['handleUIEvent']>[0]);
  }

  protected onSearchStarted({ phrase }: SearchQuery, isAutomatic: boolean): void {
    this.notes.push(`${phrase} ${isAutomatic ? 'typed' : 'chosen'}`);
  }

  protected onSearchFinished({ searchParameters, numberOfResults }: SearchSuccess): void {
    this.notes.push(`${searchParameters.phrase}: ${numberOfResults}`);
  }

  protected onSearchFailed({ searchParameters }: SearchFailure): void {
    this.notes.push(`${searchParameters.phrase} failed`);
  }

  protected onSearchResultPressed({ id }: MediaObject): void {
    this.notes.push(`pressed ${id}`);
  }
}

const { SearchPhraseChanged, SearchStarted, SearchFinished, SearchFailed, SearchCanceled } = UIEvent;

/** A new record each time: what makes two searches the same is what they look for. */
const queryOf = (phrase: string): SearchQuery => ({ phrase, sources: [SearchSource.Vod] });
const found = (phrase: string, numberOfResults: number) => ({ searchParameters: queryOf(phrase), numberOfResults });

let handler: NotingHandler;

beforeEach(() => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  handler = new NotingHandler();
});

it('counts what was typed on as one search, whose results had come before the typing stopped', () => {
  handler.tell(SearchPhraseChanged, queryOf('ab'));
  handler.tell(SearchFinished, found('ab', 9));
  vi.advanceTimersByTime(2900);
  handler.tell(SearchPhraseChanged, queryOf('abc'));
  handler.tell(SearchFinished, found('abc', 2));
  vi.advanceTimersByTime(2900);
  expect(handler.notes).toEqual([]);
  vi.advanceTimersByTime(100);
  expect(handler.notes).toEqual(['abc typed', 'abc: 2']);
});

it('counts a phrase at once that was chosen while others were typed', () => {
  handler.tell(SearchPhraseChanged, queryOf('ab'));
  handler.tell(SearchStarted, queryOf('lion'));
  handler.tell(SearchStarted, queryOf('lion'));
  handler.tell(SearchFailed, { searchParameters: queryOf('lion'), errorType: MWErrorType.HttpTimeout });
  handler.tell(UIEvent.SearchResultPressed, new TitleObject('cub', 'Cub'));
  vi.advanceTimersByTime(10_000);
  expect(handler.notes).toEqual(['lion chosen', 'lion failed', 'pressed cub']);
});

it('tells of no end of a search that was cancelled, and counts the same one anew', () => {
  handler.tell(SearchStarted, queryOf('lion'));
  handler.tell(SearchCanceled, queryOf('lion'));
  handler.tell(SearchFinished, found('lion', 5));
  handler.tell(SearchPhraseChanged, queryOf('lion'));
  vi.advanceTimersByTime(3000);
  handler.tell(SearchFinished, found('lion', 6));
  expect(handler.notes).toEqual(['lion chosen', 'lion typed', 'lion: 6']);
});

it('forgets a phrase that was just typed when the viewer signs out', () => {
  handler.tell(SearchPhraseChanged, queryOf('ab'));
  handler.uninitialize();
  vi.advanceTimersByTime(10_000);
  expect(handler.notes).toEqual([]);
});
