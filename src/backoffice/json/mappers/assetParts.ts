import type { Fields } from '../../../core/lenient';
import { fieldsOf } from '../../../core/lenient';
import { isRecord } from '../../../core/wire';
import { NONE } from '../../../model/media/none';

type Relation =
  'event-related-asset' | 'event-epg-station' | 'episode-season' | 'season-series' | 'preview' | 'cta' | 'reelLinks';

export function relationOf(asset: Fields, relation: Relation): unknown {
  return fieldsOf(asset.relations)[relation];
}

/** The first asset of a relation; one without fields when there is none. */
export function relatedAsset(asset: Fields, relation: Relation): Fields {
  const related = relationOf(asset, relation);
  return fieldsOf(Array.isArray(related) ? related[0] : related);
}

export function resourcesOf(asset: Fields, kind: 'image' | 'stream' | 'deepLink'): unknown {
  return fieldsOf(asset.externalResources)[kind];
}

/**
 * Maps the records of a list, less those that `convert` declines; a single record counts as a list of one. Most lists
 * of most assets are absent, and cost nothing then.
 */
export function mapEntries<Item>(json: unknown, convert: (entry: Fields) => Item | undefined): readonly Item[] {
  if (json == null) return NONE;
  const items: Item[] = [];
  for (const entry of Array.isArray(json) ? json : [json]) {
    const item = isRecord(entry) ? convert(entry) : undefined;
    if (item !== undefined) items.push(item);
  }
  // Without the spare room that it has grown.
  return items.slice();
}
