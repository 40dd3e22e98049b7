/*
 * Builds a SportEventObject for a game, either one in the catalogue or one that describes a live
 * event. The sportEventType option, VOD by default, decides between them: it sets whether a uid is
 * required and whether on-demand parts are added.
 */
import { idOf, textOf } from '../../../core/lenient';
import { readRecord } from '../../../core/wire';
import { SportEventType } from '../../../model/media/mediaTypes';
import { SportEventObject } from '../../../model/media/SportEventObject';
import type { MappingOptions } from './MappingOptions';
import { sportMetadataFromJson } from './MetadataMapper';
import { addOnDemandParts } from './onDemandMapper';
import { picturesFromJson } from './PictureMapper';

export function sportEventFromJson(json: unknown, options: MappingOptions = {}): SportEventObject {
  const { sportEventType = SportEventType.VOD } = options;
  const isOnDemand = sportEventType === SportEventType.VOD;
  const wire = readRecord(json, 'sport');
  const asset = wire.fields;
  const game = new SportEventObject({
    // The game of a live event only describes it, and is never asked for by its id.
    id: isOnDemand ? wire.id('uid') : idOf(asset.uid),
    name: textOf(asset.title),
    metadata: sportMetadataFromJson(asset),
    sportEventType,
    language: textOf(asset.language),
    pictures: picturesFromJson(asset, { filterTeams: true }),
    featured: asset.featured === true,
    postponed: asset.postponed === true,
    downloadable: options.assetAccess?.downloadable,
    contentProvider: textOf(asset.contentProvider) || undefined,
  });
  // Has to follow the construction, as it works on the finished game. The game of a live event
  // skips it, since the event holds its own streams and entitlement.
  if (isOnDemand) addOnDemandParts(game, asset, options);
  return game;
}
