import type { Fields } from '../../../core/lenient';
import { fieldsOf, recordsOf } from '../../../core/lenient';

type Relation =
  'event-related-asset' | 'event-epg-station' | 'episode-season' | 'season-series' | 'preview' | 'cta' | 'reelLinks';

export function relatedAssets(asset: Fields, relation: Relation): Fields[] {
  return recordsOf(fieldsOf(asset.relations)[relation]);
}

/** The first asset of a relation; one without fields when there is none. */
export function relatedAsset(asset: Fields, relation: Relation): Fields {
  return fieldsOf(relatedAssets(asset, relation)[0]);
}
