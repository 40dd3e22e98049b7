/*
 * Finds related assets by narrowing a pool of candidates from the catalogue to those equal in type
 * and genre, leaving out the asset itself. A season or an episode climbs to its parent first, so
 * an episode takes two recursive steps before anything is compared.
 */
import { Vrx8AssetType } from '../../src/backoffice/json/protocol/vocabulary';
import type { Asset } from './assets';
import type { Catalogue } from './Catalogue';
import { HOUR_MS } from './time';

/** Others of the same kind and genre. For a season or an episode those are series, for a programme what airs soon. */
export function findMoreLikeThis(catalogue: Catalogue, asset: Asset, nowMs: number): readonly Asset[] {
  const { channels, library, fixtures, guide } = catalogue;
  const among = (candidates: readonly Asset[]) =>
    candidates.filter(({ uid, type, genre }) => type === asset.type && genre === asset.genre && uid !== asset.uid);
  switch (asset.type) {
    case Vrx8AssetType.Season:
      return findMoreLikeThis(catalogue, asset.series, nowMs);
    case Vrx8AssetType.Episode:
      return findMoreLikeThis(catalogue, asset.season, nowMs);
    case Vrx8AssetType.EpgEvent:
      // The uid test drops only this one airing. Comparing programme objects also drops its other
      // airings, and the sort merges the per-channel lists into one timeline, whose order the last
      // filter keeps.
      return among(
        channels
          .flatMap((channel) => guide.getEvents(channel, nowMs, nowMs + 6 * HOUR_MS))
          .filter(({ programme }) => programme !== asset.programme)
          .sort((a, b) => a.startMs - b.startMs),
      );
    default:
      return among([
        ...channels,
        ...Object.values(library).flat(),
        ...fixtures.getReplays(),
        ...fixtures.getLiveEvents(),
      ]);
  }
}
