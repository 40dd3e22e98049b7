import { unique } from '../../../core/lists';
import { t } from '../../../i18n/i18n';
import type { MediaObject } from '../../../model/media/MediaObject';
import { getBaseMedia } from '../../../model/media/mediaParts';
import type { Credits } from '../../../model/media/metadata';
import { getMediaCredits } from '../../../model/media/metadataFacts';
import type { Row } from '../../../ui/kit/rows/Row';
import { SwimlaneItemType } from '../../browse/data/Swimlane';
import { createMediaRow } from '../../browse/tiles/useMediaRows';
import { createCreditsRow, isNamed } from './CreditsTile';

type OnPress = (item: MediaObject) => void;

/** The directors, and then the actors. */
export function listPeople(media: MediaObject): readonly Credits[] {
  const { actors, directors } = getMediaCredits(media);
  return [...directors, ...actors].filter(isNamed);
}

export function createCastRow(media: MediaObject): Row | undefined {
  const people = listPeople(media);
  return people.length > 0 ? (createCreditsRow(people, t('mediaDetails.castAndCrew')) as Row) : undefined;
}

/** Those of all `items`. Episodes may share one. */
export function createTrailersRow(items: readonly MediaObject[], onPress: OnPress): Row | undefined {
  const trailers = unique(
    items.flatMap((item) => getBaseMedia(item)?.trailers ?? []),
    'id',
  );
  return createTitledRow('trailers', t('mediaDetails.trailers'), trailers, onPress);
}

export function createRelatedRow(recommendations: readonly MediaObject[] = [], onPress: OnPress): Row | undefined {
  return createTitledRow('related', t('mediaDetails.related'), recommendations, onPress);
}

function createTitledRow(id: string, title: string, items: readonly MediaObject[], onPress: OnPress) {
  const swimlane = { id, title, itemType: SwimlaneItemType.Default, isOnNow: false, items };
  return items.length > 0 ? (createMediaRow(swimlane, onPress) as Row) : undefined;
}
