/*
 * Turns catalogue records into the descriptive parts of an asset's JSON: genres, tags, ratings,
 * details and links to a partner. Each function takes the record, and the language where text
 * depends on it, and returns a fragment for the caller to place. Parts that don't apply are mostly
 * left undefined, which JSON drops. A few works are singled out by uid to carry unusual ratings.
 */
import { Vrx8AssetType } from '../../src/backoffice/json/protocol/vocabulary';
import { ZorvanDeviceType } from '../../src/platform/ZorvanDeviceType';
import type { Asset, Rating, Work } from '../catalogue/assets';
import { FOREIGN_RATING_AUTHORITY, RATING_AUTHORITY } from '../catalogue/assets';
import { GENRE_NAMES } from '../catalogue/words/genreNames';
import type { Language } from '../language';
import { text } from '../language';
import type { JsonRecord } from '../server/request';

const CONTENT_PROVIDER = 'Lumaro Studios';
const FOR_CHILDREN = text('For children', 'לילדים');
/**
 * A rating without an entry gives undefined, and the reply then has no advisories.
 */
const ADVISORIES: Partial<Record<Rating, readonly string[]>> = { 16: ['Violence'], 18: ['Violence', 'Language'] };

/** Real catalogues hold ratings that nobody has told the clients. */
const UNLISTED_RATINGS: Readonly<Record<string, string>> = { 'film-long-title': 'NR', 'film-396': 'R18' };
const RATED_ABROAD_ALONE = 'film-395';

export function genresJson({ genre }: Asset, language: Language): JsonRecord {
  return { [genre]: GENRE_NAMES[genre][language] };
}

/**
 * Follows from the genre alone, by the same test that sets `coppa` in the details, so the two
 * can't disagree.
 */
export function tagsJson(asset: Asset, language: Language): JsonRecord | undefined {
  return isForChildren(asset) ? { children: FOR_CHILDREN[language] } : undefined;
}

/**
 * The unlisted rating replaces only what is shown; advisories still follow the catalogue's own. If
 * 'film-396' were rated 16 there, it would go out as 'R18' with the advisory 'Violence'.
 */
export function ratingsJson({ uid, type, rating }: Work<Vrx8AssetType>): object[] {
  if (type === Vrx8AssetType.Trailer) return [];
  if (uid === RATED_ABROAD_ALONE) return [{ mediaAuthority: FOREIGN_RATING_AUTHORITY, rating: 'Adults' }];
  return [
    { mediaAuthority: RATING_AUTHORITY, rating: UNLISTED_RATINGS[uid] ?? rating, advisories: ADVISORIES[rating] },
  ];
}

/** What a tile doesn't need, and a list therefore sends only when it is asked to. */
export function workDetailsJson(work: Work<Vrx8AssetType>, language: Language): JsonRecord {
  // A work without a long synopsis repeats the short one. Synopses and people follow the requested
  // language, while `IMDBGenres` stays English whatever that is.
  return {
    description: work.synopsis[language],
    longDescription: (work.longSynopsis ?? work.synopsis)[language],
    actors: work.actors?.map((person) => person[language]),
    directors: work.directors?.map((person) => person[language]),
    language: 'en',
    contentProvider: CONTENT_PROVIDER,
    externalIds: { playbackId: work.uid, ingestId: `ingest-${work.uid}` },
    externalMetadata: { IMDBGenres: [GENRE_NAMES[work.genre].en], coppa: isForChildren(work) ? 1 : 0 },
  };
}

export function deepLinksJson(asset: Asset): object[] | undefined {
  // Both conditions matter: another type, or a film without a partner, gets no links at all, not
  // an empty list.
  if (asset.type !== Vrx8AssetType.Movie || !asset.partner) return undefined;
  const metadata = { providerName: asset.partner, devices: Object.values(ZorvanDeviceType) };
  return [{ id: `${asset.uid}-at-partner`, sourceUrl: `https://partner.example/watch/${asset.uid}`, metadata }];
}

function isForChildren({ genre }: Pick<Asset, 'genre'>): boolean {
  return genre === 'animation' || genre === 'family';
}
