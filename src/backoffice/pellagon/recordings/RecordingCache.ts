import type { Fields } from '../../../core/lenient';
import { idOf } from '../../../core/lenient';
import { broadcastNowMs } from '../../../core/serverClock';
import { MINUTE_MS } from '../../../core/time';
import type { RecordingAnswers, RecordingList } from './recordingMapper';

const MAX_AGE_MS = 5 * MINUTE_MS;

/** What the portal answers. */
interface RecordingSource {
  fetchVersion(): Promise<Fields>;
  fetchSeries(): Promise<Fields>;
  fetchRecordings(): Promise<Fields>;
  read(answers: RecordingAnswers, nowMs: number): RecordingList;
}

/**
 * All recordings of the account, since the portal answers no questions about a few. It is asked for both lists only when
 * their version has changed, and the old ones stand until both new ones are there.
 */
export class RecordingCache {
  private answers: (RecordingAnswers & { readonly version: string }) | undefined;
  private list: RecordingList | undefined;
  /** Nothing has been changed since the answers. */
  private isCurrent = false;
  private changes = 0;
  private checkedMs = Number.NEGATIVE_INFINITY;
  private refreshing: Promise<RecordingAnswers> | undefined;

  constructor(
    private readonly source: RecordingSource,
    private readonly nowMs = broadcastNowMs,
  ) {}

  /** Something has been changed, or may have been. */
  invalidate(): void {
    this.changes += 1;
    this.isCurrent = false;
  }

  /** Rejects where the portal can't be asked. */
  async getList({ maxAgeMs = MAX_AGE_MS } = {}): Promise<RecordingList> {
    let answers: RecordingAnswers | undefined = this.answers;
    if (!answers || !this.isCurrent || this.nowMs() - this.checkedMs >= maxAgeMs) {
      do answers = await this.refresh();
      while (!this.isCurrent);
    }
    const nowMs = this.nowMs();
    if (!this.list || nowMs >= this.list.changesAtMs) this.list = this.source.read(answers, nowMs);
    return this.list;
  }

  private refresh(): Promise<RecordingAnswers> {
    this.refreshing ??= this.refreshOnce().finally(() => {
      this.refreshing = undefined;
    });
    return this.refreshing;
  }

  private async refreshOnce(): Promise<RecordingAnswers> {
    const { changes, isCurrent } = this;
    let { answers } = this;
    const version = isCurrent ? await this.fetchVersion() : undefined;
    if (!answers || !version || version !== answers.version) {
      const [present, series, recordings] = await Promise.all([
        version ?? this.fetchVersion(),
        this.source.fetchSeries(),
        this.source.fetchRecordings(),
      ]);
      answers = { version: present, series, recordings };
      this.answers = answers;
      this.list = undefined;
    }
    this.checkedMs = this.nowMs();
    // What was changed meanwhile may be missing.
    this.isCurrent = changes === this.changes;
    return answers;
  }

  private async fetchVersion(): Promise<string> {
    return idOf((await this.source.fetchVersion()).version);
  }
}
