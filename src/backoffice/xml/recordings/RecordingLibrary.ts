import { isErrorOfType } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { fieldsOf, idOf } from '../../../core/lenient';
import type { EventObject } from '../../../model/media/EventObject';
import type { RecordingObject } from '../../../model/recordings/RecordingObject';
import { RecordingStatus, RecordingType } from '../../../model/recordings/recordingTypes';
import type { RecordingOperations, RecordingsQuery } from '../../core/adapter/RecordingOperations';
import { recordingsOfStatus } from '../../core/recordingsOfStatus';
import { quotaFromJson } from '../mappers/customerMapper';
import { itemsOf } from '../mappers/itemsOf';
import { recordingStatesFromJson, recordingsFromJson } from '../mappers/recordingMapper';
import { flagOf } from '../mappers/values';
import type { QuorinAdapter } from '../QuorinAdapter';
import { getCustomerDetails } from '../queries/account';
import { getRecordedMarks } from '../queries/guide';
import * as questions from '../queries/recordings';
import type { RecordingActions } from './RecordingActions';

export { continueRecordings } from './continueRecordings';

/** The recordings of the household. The service above asks for them once it keeps any. */
export class RecordingLibrary implements Omit<RecordingOperations, keyof RecordingActions> {
  constructor(private readonly adapter: QuorinAdapter) {}

  async getRecordings(query: RecordingsQuery): Promise<RecordingObject[]> {
    const { requester } = this.adapter;
    const { id, media, parentRecording, type } = query;
    if (parentRecording) return this.getChildren(parentRecording, query);
    if (media) return recordingsFromJson(await requester.ask(questions.getRecordingsOf(media, type)));
    return id ? this.getRecording(id) : recordingsFromJson(await requester.ask(questions.getRecordings(query)));
  }

  /** Programmes, also those within its seasons. */
  async getRecordedChildren({ parentRecording, status = [RecordingStatus.Recorded] }: RecordingsQuery) {
    if (!parentRecording) return [];
    const children = await this.getChildren(parentRecording, {});
    const programmes = children.flatMap((child) =>
      child.recordingType === RecordingType.Series ? (child.recordings ?? []) : child,
    );
    return recordingsOfStatus(programmes, status);
  }

  async getAllRecordingsCacheData() {
    return recordingStatesFromJson(await this.adapter.requester.ask(questions.getRecordingStates()));
  }

  async getRecordingsStatus(events: readonly EventObject[]) {
    if (events.length === 0) return new Map();
    const ids = events.map(({ id }) => id);
    return recordingStatesFromJson(await this.adapter.requester.ask(questions.getRecordingStates(ids)));
  }

  async getIsRecorded(events: readonly EventObject[]): Promise<ReadonlyMap<string, boolean>> {
    const answer = await this.adapter.requester.ask(getRecordedMarks(events.map(({ id }) => id)));
    return new Map(
      itemsOf(answer, 'Events', 'Event').map(({ id, IsRecorded }) => [idOf(id), flagOf(IsRecorded) ?? false]),
    );
  }

  async getNPVRQuota() {
    const { requester, customer } = this.adapter;
    return quotaFromJson(fieldsOf((await requester.ask(getCustomerDetails('quota', customer?.id))).Customer));
  }

  private async getChildren(parent: RecordingObject, query: RecordingsQuery): Promise<RecordingObject[]> {
    const answer = await this.adapter.requester.ask(questions.getChildRecordings(parent, query));
    return recordingsFromJson(fieldsOf(answer.Recording), 'ChildRecordings', parent);
  }

  /** One that has been deleted meanwhile is no failure. */
  private async getRecording(id: string): Promise<RecordingObject[]> {
    try {
      return recordingsFromJson({ Recordings: await this.adapter.requester.ask(questions.getRecording(id)) });
    } catch (error) {
      if (isErrorOfType(error, MWErrorType.HttpNotFound)) return [];
      throw error;
    }
  }
}
