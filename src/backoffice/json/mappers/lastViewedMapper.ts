/*
 * Maps the record of what was last viewed: mediaId is read as a required id, the next id and the
 * progress may be missing, and an unreadable date becomes the epoch.
 */
import { dateOf } from '../../../core/lenient';
import { readRecord } from '../../../core/wire';
import type { LastViewedEpisode } from '../../core/adapter/ViewingOperations';

export function lastViewedEpisodeFromJson(json: unknown): LastViewedEpisode {
  const wire = readRecord(json, 'lastViewed');
  return {
    mediaId: wire.id('mediaId'),
    nextMediaId: wire.optionalId('nextMediaId'),
    progress: wire.optionalNumber('progress'),
    lastViewed: dateOf(wire.fields.lastViewed) ?? new Date(0),
  };
}
