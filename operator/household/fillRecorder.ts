import { Vrx8AssetType } from '../../src/backoffice/transport/protocol/vocabulary';
import { maxBy, unique } from '../../src/core/lists';
import type { Channel, GuideEvent, Series } from '../catalogue/assets';
import type { Catalogue } from '../catalogue/Catalogue';
import { isEpisodeAiring, listAirings } from '../catalogue/episodes';
import { DAY_MS, HOUR_MS } from '../catalogue/time';
import type { Recorder } from './Recorder';

const FREE_MINUTES = 300;
const SEASON_COUNT = 2;
const SERIES_REACH_MS = 5 * DAY_MS;

/**
 * Two seasons of a series, and films: one runs, one is protected, and one has failed for want of room. Nearly all room is
 * taken, and the newest recording is an episode.
 */
export function fillRecorder(
  recorder: Recorder,
  catalogue: Catalogue,
  channels: readonly Channel[],
  nowMs: number,
): void {
  const episode = findRareEpisode(catalogue, channels, nowMs);
  const isOver = ({ endMs }: GuideEvent) => endMs <= nowMs;
  const isPlanned = ({ startMs }: GuideEvent) => startMs > nowMs;
  const isRunning = (event: GuideEvent) =>
    !isOver(event) && !isPlanned(event) && event.startMs < (episode?.startMs ?? nowMs);
  const films = channels.map((channel) =>
    catalogue.guide
      .getEvents(channel, nowMs - DAY_MS, nowMs + DAY_MS)
      .filter(({ programme }) => programme.type === Vrx8AssetType.Movie),
  );
  const [failed, kept, ...others] = unique(
    [
      ...films.flatMap((events) => events.filter(isOver).slice(0, 2)),
      ...films.flatMap((events) => events.filter(isRunning)).slice(0, 1),
      ...films.flatMap((events) => events.filter(isPlanned).slice(-1)).slice(0, 4),
    ],
    'programme',
  );
  const record = (event: GuideEvent, isProtected = false) =>
    recorder.record(event, { isProtected }, Math.min(nowMs, event.startMs - HOUR_MS));

  if (failed) {
    record(failed);
    recorder.spaceMinutes = 0;
    recorder.getRecordings(failed.startMs);
    recorder.spaceMinutes = Number.POSITIVE_INFINITY;
  }
  if (kept) record(kept, true);
  for (const event of others) record(event);
  if (episode) {
    const { seasons } = recorder.recordSeries(episode.series, {}, {}, episode.lastShownMs);
    const further = seasons.filter(({ season }) => season.number > SEASON_COUNT);
    recorder.delete(
      further.map(({ id }) => id),
      nowMs,
    );
  }
  recorder.spaceMinutes = recorder.getTakenMinutes(nowMs) + FREE_MINUTES;
}

interface RareEpisode {
  readonly series: Series;
  readonly startMs: number;
  readonly lastShownMs: number;
}

/** It began after all films that are over, and hadn't been shown for the longest time: others have aired since. */
function findRareEpisode(
  { guide, library }: Catalogue,
  channels: readonly Channel[],
  nowMs: number,
): RareEpisode | undefined {
  const reachMs = nowMs - SERIES_REACH_MS;
  const episodes = channels
    .flatMap((channel) => guide.getEvents(channel, nowMs - HOUR_MS, nowMs).filter(isEpisodeAiring))
    .filter(({ startMs }) => startMs > nowMs - HOUR_MS)
    .map(({ programme, startMs }): RareEpisode & { seasonNumber: number } => {
      const { series, number: seasonNumber } = programme.season;
      const earlier = listAirings(guide, series, channels, reachMs, startMs).filter(
        (airing) => airing.programme === programme,
      );
      return { series, seasonNumber, startMs, lastShownMs: earlier.at(-1)?.endMs ?? reachMs };
    })
    .filter(
      ({ series, seasonNumber }) =>
        seasonNumber <= SEASON_COUNT &&
        library.seasons.filter((season) => season.series === series).length >= SEASON_COUNT,
    );
  return maxBy(episodes, (episode, best) => episode.lastShownMs < best.lastShownMs);
}
