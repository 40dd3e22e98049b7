/*
 * Checks how reports from the search screens become whole searches, with fake timers in place of
 * real waiting. A small subclass of AbstractSearchHandler writes down what its hooks are told, and
 * the tests send it UI events and compare the notes. Their order matters, as it shows that a
 * search begins before it ends. Each test gets a new handler, so no started search or waiting
 * phrase passes from one to the next.
 */
import { beforeEach, expect, it, onTestFinished, vi } from 'vitest';
import { UIEvent } from '../../backoffice/core/RootReporter';
import { MWErrorType } from '../../core/errorTypes';
import type { SearchQuery } from '../../model/catalog/search';
import { SearchSource } from '../../model/catalog/search';
import type { MediaObject } from '../../model/media/MediaObject';
import { TitleObject } from '../../model/media/TitleObject';
import { tellReporter } from '../../testing/tellReporter';
import type { SearchFailure, SearchSuccess } from './AbstractSearchHandler';
import { AbstractSearchHandler } from './AbstractSearchHandler';

class NotingHandler extends AbstractSearchHandler {
  readonly notes: string[] = [];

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
  // No timeout is given, so the default of 3000 ms applies, on which the waits of 2900 and 100 ms
  // below rest.
  handler = new NotingHandler();
});

it('counts what was typed on as one search, whose results had come before the typing stopped', () => {
  tellReporter(handler, SearchPhraseChanged, queryOf('ab'));
  tellReporter(handler, SearchFinished, found('ab', 9));
  vi.advanceTimersByTime(2900);
  tellReporter(handler, SearchPhraseChanged, queryOf('abc'));
  tellReporter(handler, SearchFinished, found('abc', 2));
  vi.advanceTimersByTime(2900);
  expect(handler.notes).toEqual([]);
  // Only now, at 5900 ms, have 3000 passed since 'abc', which restarted the wait and dropped the
  // kept result of 'ab'. The start is noted first, then the end that was kept for it.
  vi.advanceTimersByTime(100);
  expect(handler.notes).toEqual(['abc typed', 'abc: 2']);
});

it('counts a phrase at once that was chosen while others were typed', () => {
  tellReporter(handler, SearchPhraseChanged, queryOf('ab'));
  tellReporter(handler, SearchStarted, queryOf('lion'));
  // An equal query in a new record gives the same JSON key, so this second start is ignored.
  tellReporter(handler, SearchStarted, queryOf('lion'));
  tellReporter(handler, SearchFailed, { searchParameters: queryOf('lion'), errorType: MWErrorType.HttpTimeout });
  tellReporter(handler, UIEvent.SearchResultPressed, new TitleObject('cub', 'Cub'));
  vi.advanceTimersByTime(10_000);
  expect(handler.notes).toEqual(['lion chosen', 'lion failed', 'pressed cub']);
});

it('tells of no end of a search that was cancelled, and counts the same one anew', () => {
  tellReporter(handler, SearchStarted, queryOf('lion'));
  tellReporter(handler, SearchCanceled, queryOf('lion'));
  // The cancelling has removed the key, so this end is kept as an early one. The phrase typed next
  // clears it, and the 5 is never noted.
  tellReporter(handler, SearchFinished, found('lion', 5));
  tellReporter(handler, SearchPhraseChanged, queryOf('lion'));
  vi.advanceTimersByTime(3000);
  tellReporter(handler, SearchFinished, found('lion', 6));
  expect(handler.notes).toEqual(['lion chosen', 'lion typed', 'lion: 6']);
});

it('forgets a phrase that was just typed when the viewer signs out', () => {
  tellReporter(handler, SearchPhraseChanged, queryOf('ab'));
  handler.uninitialize();
  vi.advanceTimersByTime(10_000);
  expect(handler.notes).toEqual([]);
});
