/*
 * Plays two searches and two visits to the search screen through a KvoSearchHandler under fake
 * timers, and compares the reports that reach its callback. Everything enters through
 * handleUIEvent, so the base class takes part, and the seconds passed between the events are what
 * searchTime must show.
 */
import { expect, it, onTestFinished, vi } from 'vitest';
import type { UIReports } from '../../backoffice/core/RootReporter';
import { UIEvent } from '../../backoffice/core/RootReporter';
import { AppRoutes } from '../../core/AppRoutes';
import { MWErrorType } from '../../core/errorTypes';
import { SearchFilterKey, SearchSource } from '../../model/catalog/search';
import { KvoSearchHandler } from './KvoSearchHandler';
import type { KvoSearchReport } from './kvoProtocol';

it('times the first search from the opening of the screen, and what the viewer reads until they leave', () => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  const reports: KvoSearchReport[] = [];
  const handler = new KvoSearchHandler((report) => reports.push(report));
  const tell = <Name extends keyof UIReports>(name: Name, ...[payload]: UIReports[Name]) =>
    handler.handleUIEvent({ name, payload } as Parameters<KvoSearchHandler['handleUIEvent']>[0]);
  const pass = (seconds: number) => vi.advanceTimersByTime(seconds * 1000);
  const queryOf = (phrase: string) => ({
    phrase,
    sources: [SearchSource.Vod],
    fields: [SearchFilterKey.CastAndCrew],
  });

  // The watch starts here and the first search doesn't restart it: 4 seconds before the phrase and
  // 2 until the result make the 6 reported.
  tell(UIEvent.Navigate, AppRoutes.Search);
  pass(4);
  tell(UIEvent.SearchPhraseChanged, queryOf('eva'));
  pass(2);
  tell(UIEvent.SearchFinished, { searchParameters: queryOf('eva'), numberOfResults: 2 });
  pass(9);
  tell(UIEvent.SearchStarted, queryOf('ida'));
  pass(1);
  tell(UIEvent.SearchFailed, { searchParameters: queryOf('ida'), errorType: MWErrorType.HttpTimeout });
  pass(5);
  tell(UIEvent.Navigate, AppRoutes.Home);
  // This visit has no search and must add no Exit. toMatchObject also compares the length of the
  // list, so a fourth report would fail.
  tell(UIEvent.Navigate, AppRoutes.Search);
  tell(UIEvent.Navigate, AppRoutes.Home);
  expect(reports).toMatchObject([
    { event: 'Search', searchText: 'eva', keywordType: 'people', resultCount: 2, searchTime: 6 },
    { event: 'Search', searchText: 'ida', resultCount: 0, searchTime: 1 },
    { event: 'Exit', searchTime: 5 },
  ]);
});
