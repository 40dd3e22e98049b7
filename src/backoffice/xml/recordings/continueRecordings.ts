import { compactMap, unique } from '../../../core/lists';
import { findEpisode } from '../../../model/media/mediaParts';
import type { RecordingObject } from '../../../model/recordings/RecordingObject';
import { RecordingType } from '../../../model/recordings/recordingTypes';
import type { ContinueWatchingLimits } from '../../core/adapter/ViewingOperations';
import { recordingsFromJson } from '../mappers/recordingMapper';
import type { QuorinAdapter } from '../QuorinAdapter';
import { getRecordingsOf, getViewedRecordings } from '../queries/recordings';

/** Programmes that have been begun, and of each series the latest, or the one that follows. */
export async function continueRecordings(
  adapter: QuorinAdapter,
  { pvr = 0, maxRequested }: ContinueWatchingLimits,
): Promise<RecordingObject[]> {
  if (pvr === 0) return [];
  const ask = async (kind: 'programmes' | 'episodes', limit: number) =>
    recordingsFromJson(await adapter.requester.ask(getViewedRecordings(kind, limit)));
  const [programmes, episodes] = await Promise.all([ask('programmes', pvr), ask('episodes', maxRequested)]);
  const latest = unique(episodes.filter(seriesIdOf), seriesIdOf).slice(0, pvr);
  const next = latest.map((viewed) => (viewed.isViewedCompletely ? findNext(adapter, viewed) : viewed));
  return [...programmes, ...compactMap(await Promise.all(next), (recording) => recording)].filter(
    ({ excludedFromContinueWatching }) => !excludedFromContinueWatching,
  );
}

function seriesIdOf({ event }: RecordingObject): string | undefined {
  return event && findEpisode(event)?.seriesId;
}

async function findNext(adapter: QuorinAdapter, { id, event }: RecordingObject): Promise<RecordingObject | undefined> {
  if (!event) return undefined;
  const answer = await adapter.requester.ask(getRecordingsOf(event, RecordingType.Series));
  const [parentRecording] = recordingsFromJson(answer);
  const episodes = await adapter.getRecordedChildren({ parentRecording });
  const index = episodes.findIndex((episode) => episode.id === id);
  return index < 0 ? undefined : episodes.slice(index + 1).find(({ isViewedCompletely }) => !isViewedCompletely);
}
