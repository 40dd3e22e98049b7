import type { RecordingStates } from '../../backoffice/core/adapter/RecordingOperations';
import { isSeriesRecording } from '../../model/media/guards';
import type { RecordingObject } from '../../model/recordings/RecordingObject';
import type { RecordingCacheData } from '../../model/recordings/recordingTypes';
import { findSeriesStateId } from './recordingStates';

interface Entry {
  /** Absent: it is known that there is no recording. */
  readonly data: RecordingCacheData | undefined;
  readonly request: number;
}

/**
 * The recording state by the id of an event, or by that of a series' state. Of two answers, that of the later request
 * counts: the whole list is slow, and would otherwise undo what the viewer has recorded or deleted while it was on its
 * way.
 */
export class RecordingStateCache {
  private readonly entries = new Map<string, Entry>();
  private lastRequest = 0;
  private listRequest = 0;

  get(id: string): RecordingCacheData | undefined {
    return this.entries.get(id)?.data;
  }

  /** Called before asking. The number is handed in with the answer. */
  beginRequest(): number {
    return ++this.lastRequest;
  }

  /** Answers whether the state has changed. */
  set(id: string, data: RecordingCacheData | undefined, request: number): boolean {
    const held = this.entries.get(id);
    if (request < (held?.request ?? this.listRequest)) return false;
    this.entries.set(id, { data, request });
    return !isSameState(held?.data, data);
  }

  cacheRecordingData(recording: RecordingObject, request: number): void {
    const { status, recordingType, seedEventId, recordOnlyNewSince } = recording;
    const isSeries = isSeriesRecording(recording);
    const id = isSeries ? findSeriesStateId(recording.series?.id, recording.channelId) : recording.event?.id;
    if (!id || !status) return;
    const data = { status, recordingType, isChildRecording: Boolean(recording.parentRecordingId) };
    this.set(id, isSeries ? { ...data, seedEventId, recordOnlyNewSince } : data, request);
  }

  replaceAll(states: RecordingStates, request: number): void {
    if (request < this.listRequest) return;
    this.listRequest = request;
    for (const [id, entry] of this.entries) if (entry.request < request) this.entries.delete(id);
    for (const [id, data] of states) this.set(id, data, request);
  }
}

function isSameState(a: RecordingCacheData | undefined, b: RecordingCacheData | undefined): boolean {
  return (
    a?.status === b?.status &&
    a?.recordingType === b?.recordingType &&
    a?.isChildRecording === b?.isChildRecording &&
    a?.seedEventId === b?.seedEventId &&
    a?.recordOnlyNewSince?.getTime() === b?.recordOnlyNewSince?.getTime()
  );
}
