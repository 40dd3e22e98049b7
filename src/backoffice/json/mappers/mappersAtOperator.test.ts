/*
 * Exercises the mappers through a complete adapter signed in to the demo operator, instead of on
 * hand-made JSON. Each test signs in afresh, fetches rows or single items by their ids in the
 * operator's catalogue, and checks the model objects that come back. The first test sweeps whole
 * rows for items that were left out, and the others look closely at films, series, live events,
 * reels and the guide. The calendar is stopped before each test, ahead of any sign-in.
 */
import { beforeEach, expect, it } from 'vitest';
import { DEMO_ACCOUNTS } from '../../../../operator/accounts';
import { RATING_AUTHORITY } from '../../../../operator/catalogue/assets';
import { signedInAtOperator } from '../../../../operator/testing/adapterAtOperator';
import { fetchWholeGeneratorContent } from '../../../core/pages';
import { HOUR_MS } from '../../../core/time';
import { ContentTransactionType, MediaType, TitleType } from '../../../model/media/mediaTypes';
import { bindFakeModelContext } from '../../../testing/fakeModelContext';
import { stopCalendar } from '../../../testing/stopCalendar';

beforeEach(stopCalendar);

/**
 * Asks for at least one character other than white space, where the exact wording is the
 * catalogue's affair.
 */
const someText = expect.stringMatching(/\S/);
/**
 * The address must end in the extension of a DASH or HLS manifest, so one with a query behind it
 * would not match.
 */
const manifest = expect.stringMatching(/\.(mpd|m3u8)$/);

async function signIn() {
  const { adapter, log } = await signedInAtOperator(DEMO_ACCOUNTS.demo);
  // Ratings are filtered by the configured authorities, so the operator's own is named here for
  // the rating checks below.
  bindFakeModelContext({ configuration: { supportedPCAuthorities: [RATING_AUTHORITY] } });
  // Gathers all pages of one row into a single array, with a cache time of 0.
  const readRow = (value: string) => {
    const filter = { value, isSpecial: false, isPersonal: false, cacheTimeInMinutes: 0 };
    return fetchWholeGeneratorContent(adapter.getContent([filter], { pageSize: 100 }));
  };
  return { adapter, log, readRow };
}

it("makes a record of every asset in the operator's rows", async () => {
  const { readRow, log } = await signIn();
  const kindsByRow = {
    'new-films': MediaType.Title,
    factual: MediaType.Title,
    series: MediaType.Series,
    'radio-channels': MediaType.Channel,
    'on-now': MediaType.Event,
    'live-events': MediaType.LiveEvent,
    'match-replays': MediaType.Sport,
    reels: MediaType.Reel,
  };
  for (const [row, kind] of Object.entries(kindsByRow)) {
    // The set must hold exactly the one kind, so a stray item fails and so does an empty row. The
    // row's name is passed along to show in the failure which row it was.
    expect(new Set((await readRow(row)).map((media) => media.getType())), row).toEqual(new Set([kind]));
  }
  // An item that was left out would not change the sets above, so the log is searched for the
  // messages that would report it.
  expect(log()).not.toMatch(/Item left out|Not supported type/);
});

it('reads films with their people, ids, previews, calls to action and links to other applications', async () => {
  const { adapter, readRow } = await signIn();
  const film = await adapter.getTitleById('film-1');
  expect(film).toMatchObject({
    language: 'en',
    contentProvider: 'Lumaro Studios',
    metadata: { directors: [{ firstName: someText }], genres: [{ name: someText }], imdbGenres: [someText] },
    contents: [{ externalIds: { ingestId: 'ingest-film-1' }, transactionType: ContentTransactionType.Bought }],
  });
  expect(film.previews[0]?.getPlayable()?.url).toEqual(manifest);

  // The call to action of film-5 leads to film-1, so its id, title and genres are compared with
  // the film just fetched; only the picture is of the 'cta' kind.
  const cta = { id: film.id, title: film.name, genres: film.metadata.genres, pictures: [{ type: 'cta' }] };
  expect((await adapter.getTitleById('film-5')).ctaRanges).toMatchObject([
    { cta, displayStartTime: 10, displayEndTime: 25 },
    { cta, displayStartTime: 600 },
  ]);
  // The title's own content comes first and the link to the other application second; a third
  // would fail the match.
  expect((await adapter.getTitleById('film-6')).contents).toMatchObject([
    { id: 'film-6' },
    { externalLink: { provider: 'Lumaro Play', url: 'https://partner.example/watch/film-6' } },
  ]);
  expect((await adapter.getTitleById('film-above-rating-limit')).pcRatings).toMatchObject([
    { value: '18', advisories: ['Violence', 'Language'] },
  ]);
  // If the row is empty, expect.unreachable() throws at once, and cartoon therefore needs no check
  // for undefined afterwards.
  const cartoon = (await readRow('genre-animation'))[0] ?? expect.unreachable();
  expect((await adapter.getTitleById(cartoon.id)).metadata).toMatchObject({ coppa: 1, tags: [{ code: 'children' }] });
});

it('reads a series down to its episodes', async () => {
  const { adapter } = await signIn();
  const seasonId = 'series-short-s1';
  // Both seasons have to be there and in this order, since the length of the array is compared as
  // well.
  expect(await adapter.getSeriesSeasonsById('series-short')).toMatchObject([
    { id: seasonId, seasonNumber: 1, parentSeriesId: 'series-short' },
    { seasonNumber: 2 },
  ]);
  const episodes = await fetchWholeGeneratorContent(adapter.getSeriesEpisodesById(seasonId, { pageSize: 10 }));
  // The names of the series and season come with each episode, and only number 1 is marked as the
  // first of its season.
  expect(episodes.map(({ episode }) => episode)).toMatchObject([
    { seriesName: 'Briefly', seasonId, seasonNumber: 1, number: 1, title: 'Morning', firstEpisodeOfSeason: true },
    { number: 2, firstEpisodeOfSeason: false },
    { number: 3, firstEpisodeOfSeason: false },
  ]);
});

it('reads the running live event with its game, and a reel with its film', async () => {
  const { adapter, readRow } = await signIn();
  const { id } = (await readRow('live-events'))[0] ?? expect.unreachable();
  const live = await adapter.getLiveEventById(id);
  // The game has to start at the same time as the live event itself.
  const metadata = { sportsName: someText, competitionName: someText, stadiumName: someText, gameTime: live.start };
  // The inner event describes the game but has an empty list of contents, and still the live event
  // as a whole may be played.
  expect(live).toMatchObject({ country: 'IL', metadata: { duration: 7200 }, event: { metadata, contents: [] } });
  expect(live.isPlayAllowed()).toBe(true);

  const reel = await adapter.getReelById('reel-1');
  expect(reel).toMatchObject({ orientation: 'vertical', parent: { id: 'film-1', title: someText } });
  expect(reel.getPlayable()?.url).toEqual(manifest);
});

it('reads a guide without gaps, whose past can be replayed on television channels only', async () => {
  const { adapter } = await signIn();
  const channels = await adapter.getChannelsByIds(['channel-1', 'channel-201']);
  // These six hours end three hours before now, so the whole window lies in the past, where replay
  // can be expected.
  const window = { startTime: new Date(Date.now() - 9 * HOUR_MS), endTime: new Date(Date.now() - 3 * HOUR_MS) };
  const guide = await adapter.getEPG({ channels, ...window });
  const events = guide.get('channel-1') ?? [];
  // Compares the starts without the first to the ends without the last, so each event must begin
  // exactly when the one before it ends. An empty guide would pass this line, but not the check of
  // events[1] that follows.
  expect(events.slice(1).map(({ start }) => start)).toEqual(events.slice(0, -1).map(({ end }) => end));
  expect(events[1]).toMatchObject({
    hasTstv: true,
    isFast: false,
    pcRatings: [{ authority: RATING_AUTHORITY }],
    title: { type: TitleType.EPG, episode: { seriesName: someText }, metadata: { shortSynopsis: someText } },
  });
  // The second channel covers the opposite case: no replay, and isFast set.
  expect(guide.get('channel-201')?.[0]).toMatchObject({ hasTstv: false, isFast: true });
});
