import { SearchGlobalFilter, SearchProfile, Vrx8AssetType } from '../../src/backoffice/json/protocol/vocabulary';
import type { Language, Text } from '../language';
import type { Asset, GuideEvent } from './assets';
import type { Catalogue } from './Catalogue';
import { DAY_MS } from './time';

/** Back as far as catch-up reaches, and as far ahead. */
const GUIDE_REACH_MS = 7 * DAY_MS;

export interface Search {
  readonly phrase: string;
  readonly language: Language;
  /** Empty: all kinds. */
  readonly assetTypes: readonly string[];
  readonly globalFilter?: SearchGlobalFilter;
  /** Absent: titles, people and synopses. */
  readonly profile?: SearchProfile;
}

/** The best first: a title that begins with the phrase, one that holds it, then people, then synopses. */
export function searchCatalogue(catalogue: Catalogue, search: Search, nowMs: number): Asset[] {
  const rank = (asset: Asset) => rankOf(asset, search);
  return candidatesOf(catalogue, search, nowMs)
    .filter((asset) => (search.assetTypes.length === 0 || search.assetTypes.includes(asset.type)) && rank(asset) >= 0)
    .sort((a, b) => rank(a) - rank(b));
}

function candidatesOf(catalogue: Catalogue, { globalFilter, assetTypes }: Search, nowMs: number): Asset[] {
  const { channels, library, fixtures, guide } = catalogue;
  const onDemand = (): Asset[] => [...Object.values(library).flat(), ...fixtures.getReplays()];
  const between = (fromMs: number, toMs: number): GuideEvent[] =>
    channels.flatMap((channel) => guide.getEvents(channel, fromMs, toMs));
  switch (globalFilter) {
    case SearchGlobalFilter.VodOnly:
      return onDemand();
    case SearchGlobalFilter.PastEvents:
      return between(nowMs - GUIDE_REACH_MS, nowMs).filter(({ endMs }) => endMs <= nowMs);
    case SearchGlobalFilter.OngoingEvents:
      return between(nowMs, nowMs + 1);
    case SearchGlobalFilter.FutureEvents:
      return between(nowMs, nowMs + GUIDE_REACH_MS).filter(({ startMs }) => startMs > nowMs);
    case undefined: {
      // Planning two weeks of every channel takes a while, so the guide is searched only when it is asked for.
      const isGuideAsked = assetTypes.includes(Vrx8AssetType.EpgEvent);
      const events = isGuideAsked ? between(nowMs - GUIDE_REACH_MS, nowMs + GUIDE_REACH_MS) : [];
      return [...channels, ...onDemand(), ...fixtures.getLiveEvents(), ...events];
    }
  }
}

/** -1 for an asset that doesn't match. */
function rankOf(asset: Asset, { phrase, language, profile }: Search): number {
  const wanted = phrase.toLowerCase();
  const placeIn = (text: Text) => text[language].toLowerCase().indexOf(wanted);
  const work = asset.type === Vrx8AssetType.EpgEvent ? asset.programme : asset;
  const finds = (where: SearchProfile, texts: readonly Text[]) =>
    (profile ?? where) === where && texts.some((text) => placeIn(text) >= 0);

  if (finds(SearchProfile.OnlyTitle, [asset.title, work.title])) return placeIn(asset.title) === 0 ? 0 : 1;
  if (!('synopsis' in work)) return -1;
  if (finds(SearchProfile.CastAndCrew, [...(work.actors ?? []), ...(work.directors ?? [])])) return 2;
  return finds(SearchProfile.Synopsis, [work.longSynopsis ?? work.synopsis]) ? 3 : -1;
}
