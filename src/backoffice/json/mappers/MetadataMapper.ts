/*
 * Fills the descriptive metadata of an asset: synopses, genres, people, teams, year and duration.
 * Both exported functions hand a new object to describe, which sets the common fields and returns
 * the same object, so the sport variant can go on to add its own. Synopses pass through shareText.
 */
import type { Fields } from '../../../core/lenient';
import { dateOf, fieldsOf, numberOf, textOf, textsOf } from '../../../core/lenient';
import { compactMap } from '../../../core/lists';
import { BaseMetadata, Credits, SportMetadata } from '../../../model/media/metadata';
import { NONE } from '../../../model/media/none';
import { shareText } from '../../core/SharedValues';
import { teamsFromJson } from './TeamMapper';
import { genresFromJson, tagsFromJson } from './taxonomyMapper';

export function metadataFromJson(asset: Fields): BaseMetadata {
  return describe(new BaseMetadata(), asset);
}

export function sportMetadataFromJson(asset: Fields): SportMetadata {
  const metadata = describe(new SportMetadata(), asset);
  metadata.sportsName = textOf(asset.sportsName);
  metadata.competitionName = textOf(asset.competitionName);
  metadata.stadiumName = textOf(asset.stadiumName);
  metadata.season = textOf(fieldsOf(asset.season).content);
  metadata.teamType = textOf(asset.teamType);
  // An unreadable or absent time is stored as null, not undefined.
  metadata.gameTime = dateOf(asset.gameTime) ?? null;
  return metadata;
}

/** The back office doesn't tell first names from last ones. */
function createCredits(name: unknown): Credits | undefined {
  // Anything but a string gives undefined, which compactMap leaves out of the list.
  return typeof name === 'string' ? new Credits(name, '') : undefined;
}

function describe<Metadata extends BaseMetadata>(metadata: Metadata, asset: Fields): Metadata {
  const { IMDBGenres, coppa } = fieldsOf(asset.externalMetadata);
  metadata.shortSynopsis = shareText(textOf(asset.description));
  metadata.longSynopsis = shareText(textOf(asset.longDescription));
  metadata.genres = genresFromJson(asset.taxonomyTerms);
  metadata.tags = tagsFromJson(asset.taxonomyTerms);
  // Assigned only when present, so that the metadata's initial value stands otherwise.
  if (IMDBGenres) metadata.imdbGenres = textsOf(IMDBGenres);
  metadata.coppa = numberOf(coppa);
  metadata.actors = peopleFromJson(asset.actors);
  metadata.directors = peopleFromJson(asset.directors);
  // The summary is made from the teams that could be read: 'Reds' and 'Blues' give 'Reds, Blues'.
  // Without teams both fields keep their initial values.
  if (asset.teams) {
    metadata.teams = teamsFromJson(asset);
    metadata.sportsInfo = metadata.teams.map(({ name }) => name).join(', ');
  }
  // -1 marks an unknown year.
  metadata.productionYear = numberOf(asset.releaseYear, -1);
  metadata.duration = numberOf(asset.duration);
  return metadata;
}

function peopleFromJson(json: unknown): readonly Credits[] {
  // A single name outside an array is not read.
  return Array.isArray(json) ? compactMap(json, createCredits) : NONE;
}
