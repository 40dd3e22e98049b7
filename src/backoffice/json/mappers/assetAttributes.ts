/*
 * Reads attributes out of an asset's loosely typed JSON: related assets, pictures, parental
 * ratings and descriptive metadata. Values pass through the lenient helpers, so a missing or wrong
 * one turns into a default, and entries left without their essential text are dropped. The ratings
 * also depend on the current PCPolicy, so the same asset can give different ratings under another
 * policy.
 */
import type { Fields } from '../../../core/lenient';
import { fieldsOf, numberOf, recordsOf, textOf, textsOf } from '../../../core/lenient';
import type { Tag } from '../../../model/media/metadata';
import { BaseMetadata, Credits } from '../../../model/media/metadata';
import { filterUnsupportedRatings, PCPolicy } from '../../../model/parental/PCPolicy';
import type { PCRating } from '../../../model/parental/ratings';
import { PCType } from '../../../model/parental/ratings';
import { Picture } from '../../../model/pictures/Picture';

type Relation = 'event-related-asset' | 'event-epg-station' | 'episode-season' | 'season-series';

/** The first asset of a relation; one without fields when there is none. */
export function relatedAsset(asset: Fields, relation: Relation): Fields {
  return fieldsOf(recordsOf(fieldsOf(asset.relations)[relation])[0]);
}

/**
 * An image without a cdnUrl first becomes a Picture with an empty url, which the final filter
 * removes. Missing metadata costs only the size, not the picture.
 */
export function picturesFromJson(asset: Fields): Picture[] {
  return recordsOf(fieldsOf(asset.externalResources).image)
    .map(({ purpose, cdnUrl, metadata }) => {
      const { width, height } = fieldsOf(metadata);
      return new Picture(textOf(purpose), textOf(cdnUrl), numberOf(width), numberOf(height));
    })
    .filter((picture) => picture.url);
}

/** This back office's ratings name no age, so under the age-based policy an asset has none. */
export function pcRatingsFromJson(asset: Fields): PCRating[] {
  if (PCPolicy.getInstance().type !== PCType.RatingsBased) return [];
  const ratings = recordsOf(asset.parentalRatings).map(({ mediaAuthority, rating, advisories }) => ({
    authority: textOf(mediaAuthority),
    value: textOf(rating),
    minimumAge: -1,
    advisories: textsOf(advisories),
  }));
  // Entries without a value are removed first, so the filter for unsupported ratings receives only
  // real ratings.
  return filterUnsupportedRatings(ratings.filter((rating) => rating.value));
}

export function metadataFromJson(asset: Fields): BaseMetadata {
  const { genres, tags } = fieldsOf(asset.taxonomyTerms);
  const metadata = new BaseMetadata();
  metadata.shortSynopsis = textOf(asset.description);
  metadata.longSynopsis = textOf(asset.longDescription);
  // Sorting ignores case: 'b', 'A', 'C' become 'A', 'b', 'C'. Tags are not sorted and keep the
  // order of Object.entries.
  metadata.genres = termsFromJson(genres).sort((a, b) => a.name.toLowerCase().localeCompare(b.name.toLowerCase()));
  metadata.tags = termsFromJson(tags);
  metadata.actors = textsOf(asset.actors).map(createCredits);
  metadata.directors = textsOf(asset.directors).map(createCredits);
  // An unknown year is -1, whereas an unknown duration takes the default of numberOf.
  metadata.productionYear = numberOf(asset.releaseYear, -1);
  metadata.duration = numberOf(asset.duration);
  return metadata;
}

function termsFromJson(json: unknown): Tag[] {
  // Terms arrive as a record from code to name: { a: 'Awe', none: '' } gives the single term {
  // code: 'a', name: 'Awe' }.
  return Object.entries(fieldsOf(json))
    .map(([code, name]) => ({ code, name: textOf(name) }))
    .filter((term) => term.name);
}

function createCredits(name: string): Credits {
  // The full name goes undivided into the first argument, so 'Ann Lee' is not split.
  return new Credits(name, '');
}
