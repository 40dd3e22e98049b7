import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import type { RecordingObject } from '../../../model/recordings/RecordingObject';
import { RecordingStatus, SortRecordingsBy } from '../../../model/recordings/recordingTypes';
import { AutoRetry } from '../../../platform/AutoRetry';
import { getListedStatuses } from '../LibrarySection';
import { sortChildren } from './sortChildren';

const TAG = 'RecordingsFolder';

/** What the folder needs of the screen that shows it. */
interface FolderScreen {
  isInFront(): boolean;
  leave(): void;
  onChange(): void;
}

/**
 * What a series recording has of one status. A folder that has nothing left closes its screen, once, and as soon as that
 * is in front. One that was opened empty stays.
 */
export class SeriesFolder {
  recordings: readonly RecordingObject[] = [];
  isLoading = true;
  private isOver = false;
  private hasLeft = false;
  private lastRequest = 0;
  private readonly autoRetry = new AutoRetry(() => void this.refresh());

  constructor(
    public parent: RecordingObject,
    private readonly status: RecordingStatus,
    private readonly screen: FolderScreen,
  ) {}

  async open(): Promise<void> {
    await this.load(async () => this.parent);
  }

  async refresh(): Promise<void> {
    if (this.isOver) return this.leave();
    const wasAnswered = await this.load(async () => (await mw.pvr.getRecordings({ id: this.parent.id }))[0]);
    if (wasAnswered && this.recordings.length === 0) this.close();
  }

  async delete(recordings: readonly RecordingObject[]): Promise<void> {
    const isAll = recordings.length === this.recordings.length;
    this.show({ isLoading: true });
    try {
      await mw.pvr.deleteRecordings(recordings);
      if (isAll) this.close();
    } finally {
      this.show({ isLoading: false });
    }
  }

  dispose(): void {
    this.lastRequest += 1;
    this.autoRetry.cancel();
  }

  /** There is nothing more to see. */
  close(): void {
    this.isOver = true;
    this.leave();
  }

  private leave(): void {
    if (this.hasLeft || !this.screen.isInFront()) return;
    this.hasLeft = true;
    this.screen.leave();
  }

  /** Answers whether it now knows what there is. Of several requests, the latest counts. */
  private async load(findParent: () => Promise<RecordingObject | undefined>): Promise<boolean> {
    const request = ++this.lastRequest;
    const isPlanned = this.status === RecordingStatus.Scheduled;
    const [parent, children] = await Promise.allSettled([
      findParent(),
      mw.pvr.getRecordings({
        parentRecording: this.parent,
        status: getListedStatuses(this.status),
        // All have the name of the series.
        sortBy: isPlanned ? { type: SortRecordingsBy.Start, ascending: true } : undefined,
      }),
    ]);
    if (request !== this.lastRequest) return false;
    if (parent.status === 'rejected')
      Log.error(TAG, `Error fetching recording for series (${this.parent}):`, parent.reason);
    else if (parent.value) this.parent = parent.value;
    else this.close();
    if (children.status === 'rejected') {
      Log.error(TAG, `Error fetching child recordings for series (${this.parent}):`, children.reason);
      // Nobody knows yet whether there are none.
      this.show({ isLoading: this.recordings.length === 0 });
      this.autoRetry.schedule();
      return false;
    }
    this.autoRetry.reset();
    this.show({ recordings: isPlanned ? children.value : sortChildren(children.value), isLoading: false });
    return true;
  }

  private show(state: Partial<Pick<SeriesFolder, 'recordings' | 'isLoading'>>): void {
    Object.assign(this, state);
    this.screen.onChange();
  }
}
