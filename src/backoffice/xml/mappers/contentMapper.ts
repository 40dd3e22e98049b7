import type { Fields } from '../../../core/lenient';
import { dateOf, idOf, textOf } from '../../../core/lenient';
import { ContentManager, EntitlementState } from '../../../model/media/mediaTypes';
import { ContentObject, ExternalContentObject } from '../../../model/media/productBased/ContentObject';
import { AliasType, CustomPropertyName } from '../protocol/vocabulary';
import { itemsOf } from './itemsOf';
import { entitlementOf, productsFromJson } from './productMapper';
import { findAlias } from './properties';
import { amountOf, flagOf } from './values';

function contentFromJson(json: Fields): ContentObject {
  const properties = itemsOf(json, 'CustomProperties', 'CustomProperty');
  const read = (name: CustomPropertyName) => textOf(properties.find(({ href }) => href === name)?.Value);
  const link = {
    url: read(CustomPropertyName.DeeplinkUrl),
    provider: read(CustomPropertyName.ExternalContentProvider),
  };
  const facts = [idOf(json.id), productsFromJson(json), stateOf(json)] as const;
  const content = link.url && link.provider ? new ExternalContentObject(link, ...facts) : new ContentObject(...facts);
  content.duration = amountOf(json.DurationInSeconds) ?? 0;
  content.isAdult = flagOf(json.IsAdult) ?? false;
  content.recommendedPlaybackOffset = amountOf(json.RecommendedPlaybackNPT) ?? 0;
  content.externalIds = {
    playbackId: findAlias(json, AliasType.VodBackOfficeId),
    ingestId: findAlias(json, AliasType.IngestId),
  };
  content.contentManager = Object.values(ContentManager).find((known) => known === read(CustomPropertyName.ManagedBy));
  content.firstAvailability = dateOf(json.FirstAvailability);
  content.lastAvailability = dateOf(json.LastAvailability);
  // What is bought for good is the viewer's as long as it is there.
  content.entitlementEnd = dateOf(json.EntitlementEnd) ?? content.lastAvailability;
  return content;
}

/** Of a title or a recording, or by another name the catch-up of a programme. */
export function contentsFromJson(json: Fields, name: 'Contents' | 'TstvContents' = 'Contents'): ContentObject[] {
  return itemsOf(json, name, 'Content').map(contentFromJson);
}

/** A row doesn't ask for the viewer's right. Whoever opens the title does. */
function stateOf({ EntitlementState: state }: Fields): EntitlementState {
  return state === undefined ? EntitlementState.Unknown : entitlementOf(state);
}
