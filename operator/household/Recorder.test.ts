import { expect, it } from 'vitest';
import { Catalogue } from '../catalogue/Catalogue';
import { isEpisodeAiring } from '../catalogue/episodes';
import { DAY_MS, HOUR_MS, MINUTE_MS } from '../catalogue/time';
import { fillRecorder } from './fillRecorder';
import { recordedSubjectOf } from './playback';
import { RECORDABLE_FOR_MS, Recorder } from './Recorder';
import type { Recording, SeriesScope } from './recordings';
import { countMinutes, programmesOf } from './recordings';

const NOON_MS = Date.parse('2026-03-10T12:00:00Z');

function setUp(seed = 'corandel', startMs = NOON_MS) {
  const clock = { timeMs: startMs, nowMs: () => clock.timeMs };
  const catalogue = new Catalogue({ seed, clock, channelCount: 60, isSelling: false });
  const channels = catalogue.channels.filter(({ kind, isSubscribed }) => kind === 'television' && isSubscribed);
  const recorder = new Recorder(catalogue.guide, () => channels);
  const airings = (number: number, fromMs: number, toMs = fromMs + DAY_MS) => {
    const channel = catalogue.channels.find((candidate) => candidate.number === number);
    return channel ? catalogue.guide.getEvents(channel, fromMs, toMs).filter((event) => event.startMs > fromMs) : [];
  };
  const list = () => recorder.getRecordings(clock.timeMs);
  return { clock, catalogue, channels, recorder, airings, list };
}

/** What has become of each programme, in the order of their beginnings. */
function statesOf(recordings: readonly Recording[]): string[] {
  const programmes = recordings.flatMap(programmesOf).toSorted((a, b) => a.startMs - b.startMs);
  return programmes.map(({ state }) => state);
}

function first<Item>([item]: readonly Item[]): Item {
  if (!item) throw new Error('The guide has none');
  return item;
}

it('records a film of tonight with what comes before and after it, and gives it its room at once', () => {
  const { clock, recorder, airings, list } = setUp();
  recorder.spaceMinutes = 600;
  const film = first(airings(7, NOON_MS + 6 * HOUR_MS));
  const guardMs = { before: 5 * MINUTE_MS, after: 10 * MINUTE_MS };
  recorder.record(film, { guardMs }, NOON_MS);
  const minutes = (film.endMs - film.startMs) / MINUTE_MS + 15;
  const stateAt = (timeMs: number) => {
    clock.timeMs = timeMs;
    expect(recorder.getRemainingMinutes(timeMs)).toBe(600 - minutes);
    return statesOf(list())[0];
  };
  const { before, after } = guardMs;
  expect([NOON_MS, film.startMs - before, film.endMs + after - 1, film.endMs + after].map(stateAt)).toEqual([
    'planned',
    'running',
    'running',
    'done',
  ]);

  // Long after the guide and catch-up have forgotten it.
  expect(stateAt(film.endMs + 60 * DAY_MS)).toBe('done');
  const subjects = list().flatMap(programmesOf).map(recordedSubjectOf);
  expect(subjects).toMatchObject([{ kind: 'onDemand', id: film.uid, durationS: minutes * 60 }]);
});

it.each([
  { reason: 'tooLongPast', number: 7, fromMs: NOON_MS - RECORDABLE_FOR_MS - 4 * HOUR_MS, spaceMinutes: 600 },
  { reason: 'noRoom', number: 7, fromMs: NOON_MS, spaceMinutes: 60 },
  { reason: 'notAllowed', number: 20, fromMs: NOON_MS, spaceMinutes: 600 },
])('refuses a film because of "$reason", and keeps nothing of it', ({ reason, number, fromMs, spaceMinutes }) => {
  const { recorder, airings, list } = setUp();
  recorder.spaceMinutes = spaceMinutes;
  const film = first(airings(number, fromMs));
  expect(() => recorder.record(film, {}, NOON_MS)).toThrow(expect.objectContaining({ reason }));
  expect(list()).toEqual([]);
});

/** A series with several seasons, recorded from noon on. */
function recordSeries(scope: SeriesScope = {}) {
  const stage = setUp();
  const { recorder, airings, clock, list } = stage;
  const { series } = first(
    airings(1, NOON_MS)
      .filter(isEpisodeAiring)
      .filter(({ programme }) => programme.season.number > 2),
  ).programme.season;
  recorder.recordSeries(series, scope, {}, NOON_MS);
  const wait = (days: number) => {
    clock.timeMs += days * DAY_MS;
    return list().flatMap(programmesOf);
  };
  return { ...stage, wait, id: first(list()).id };
}

it('records a series from a season on, each episode once, until that is cancelled, and after it is resumed', () => {
  const { clock, recorder, wait, id } = recordSeries({ fromSeason: 2 });
  const episodes = wait(1).map(({ event }) => event.programme);
  expect(episodes.length).toBeGreaterThan(10);
  expect(new Set(episodes).size).toBe(episodes.length);
  expect(episodes.filter((programme) => 'season' in programme && programme.season.number < 2)).toEqual([]);

  recorder.cancel([id], clock.timeMs);
  const kept = wait(0).map((recording) => recording.id);
  expect(kept.length).toBeGreaterThan(0);
  expect(kept.length).toBeLessThan(episodes.length);
  expect(wait(1).map((recording) => recording.id)).toEqual(kept);

  recorder.resume([id], clock.timeMs);
  expect(statesOf(wait(0))).toContain('planned');
  expect(wait(0).map((recording) => recording.id)).toEqual(expect.arrayContaining(kept));
});

it('fails to record the episodes that begin when there is no room, also if there is some later', () => {
  const { clock, recorder, wait } = recordSeries();
  recorder.spaceMinutes = 150;
  const begun = wait(1).filter(({ state }) => state !== 'planned');
  const done = begun.filter(({ state }) => state !== 'failed');
  expect(countMinutes(done)).toBeLessThanOrEqual(150);
  expect(done).toContain(first(begun.toSorted((a, b) => a.startMs - b.startMs)));
  const failed = begun.filter(({ state }) => state === 'failed').map(({ id }) => id);
  expect(failed.length).toBeGreaterThan(0);

  recorder.delete(
    done.map(({ id }) => id),
    clock.timeMs,
  );
  const later = wait(1);
  expect(later.filter(({ id }) => failed.includes(id)).map(({ state }) => state)).toEqual(failed.map(() => 'failed'));
  expect(later.some(({ state }) => state === 'done')).toBe(true);
});

it('keeps what is protected, also when its series is deleted', () => {
  const { clock, recorder, wait, list, id } = recordSeries();
  const [deleted, kept] = wait(1).filter(({ state }) => state === 'done');
  if (!deleted || !kept) throw new Error('Too few episodes');
  recorder.change([kept.id], { isProtected: true }, clock.timeMs);
  recorder.delete([deleted.id, kept.id], clock.timeMs);
  const ids = wait(0).map((recording) => recording.id);
  expect([ids.includes(deleted.id), ids.includes(kept.id)]).toEqual([false, true]);

  recorder.delete([id], clock.timeMs);
  expect(list()).toMatchObject([{ kind: 'programme', id: kept.id, parentId: undefined, state: 'done' }]);
});

it('changes one guard time of a season, and leaves the other', () => {
  const { clock, recorder, list, id } = recordSeries();
  const after = 5 * MINUTE_MS;
  recorder.change([id], { guardMs: { after } }, clock.timeMs);
  const [series] = list();
  const season = first(series?.kind === 'series' ? series.seasons : []);
  recorder.change([season.id], { guardMs: { before: MINUTE_MS } }, clock.timeMs);
  const episode = first(programmesOf(first(list())).filter(({ parentId }) => parentId === season.id));
  expect(episode.guardMs).toEqual({ before: MINUTE_MS, after });
});

it.each([0, 7, 13, 21])('begins with a library that has something of each kind, %i hours after noon', (hours) => {
  const { clock, catalogue, channels, recorder, list } = setUp('any', NOON_MS + hours * HOUR_MS);
  fillRecorder(recorder, catalogue, channels, clock.timeMs);
  const recordings = list();
  const programmes = recordings.flatMap(programmesOf);
  const [newest] = programmes.filter(({ state }) => state !== 'planned').toSorted((a, b) => b.startMs - a.startMs);
  const series = recordings.find(({ kind }) => kind === 'series');
  expect(series).toMatchObject({ seasons: [{ season: { number: 1 } }, { season: { number: 2 } }] });
  expect(series && programmesOf(series)).toContain(newest);
  expect(new Set(statesOf(recordings))).toEqual(new Set(['failed', 'done', 'running', 'planned']));
  expect(programmes.filter(({ isProtected }) => isProtected)).toHaveLength(1);
  expect(recorder.getRemainingMinutes(clock.timeMs) / recorder.spaceMinutes).toBeLessThan(0.2);
});
