/*
 * Keeps the time of the last refresh for each row that can be refreshed, and notifies the shared
 * emitter of those whose time is up. `setRows` builds the records and starts the interval; `pause`
 * and `resume` stop and start it without touching them, so time spent paused counts. A row is
 * stamped as it is announced, which keeps it quiet until its next period has passed.
 */
import type { Component } from '../../../cms/Page';
import { Log } from '../../../core/log';
import { Timer } from '../../../core/Timer';
import { MINUTE_MS } from '../../../core/time';
import type { AutoRefreshRecord } from '../../browse/data/autoRefreshEvents';
import { AutoRefreshEvent, autoRefreshEventEmitter } from '../../browse/data/autoRefreshEvents';
import { createRefreshRecords, getMinutesSinceRefresh, isDue } from './refreshRecords';

/** Announces once a minute which rows of a page are due. The busy row waits, though its time goes on. */
export class AutoRefreshTimer {
  private records: readonly AutoRefreshRecord[] = [];
  /**
   * Counts the rows without a record too, and serves the log alone.
   */
  private rowCount = 0;
  private busyRow?: number;
  private readonly interval = new Timer(true);

  constructor(private readonly tag: string) {}

  /** Starts the time of every row anew. */
  setRows(rows: readonly Component[]): void {
    this.log('Initialize auto refresh timer');
    // Needed even when no new row has a record, as the interval of the former rows would otherwise
    // run on.
    this.stop();
    this.rowCount = rows.length;
    this.records = createRefreshRecords(rows, Date.now());
    if (this.records.length > 0) this.start();
  }

  setBusyRow(row: number | undefined): void {
    // The idle timer may report the same row many times over, and each report would otherwise
    // cause a check.
    if (row === this.busyRow) return;
    this.busyRow = row;
    // The row is already stored, so a check after `resume` takes it into account.
    if (!this.interval.isRunning()) {
      this.log(`Busy component index changed to: ${row}, but refresh timer is not active.`);
      return;
    }
    this.log(`Busy component index changed to: ${row}, checking if refresh is necessary.`);
    // Checks at once, so that a freed row need not wait for the next tick. A row of one minute
    // that is let go after 95 seconds is announced there and then.
    this.check();
    this.start();
  }

  resume(): void {
    if (this.records.length === 0) {
      this.log('Timer active, but no refreshable components. Not starting refresh interval.');
      return;
    }
    this.log('Timer active, starting refresh interval. Refreshable components:', this.records);
    this.start();
  }

  pause(reasons: object): void {
    this.log('Timer not active, stopping refresh interval.', reasons);
    this.stop();
  }

  /** For the return to the foreground. The busy row is refreshed too. */
  refreshAll(): void {
    const lastRefresh = Date.now();
    // Stamped before the announcement, so that the next check does not find the same rows due
    // again.
    this.records = this.records.map((record) => ({ ...record, lastRefresh }));
    this.log(
      `App became active, refreshing all ${this.records.length} refreshable components. All components count: ${this.rowCount}`,
    );
    announce(this.records);
  }

  readonly stop = (): void => {
    this.log('Stop auto refresh timer');
    this.interval.stop();
  };

  private start(): void {
    this.log('Start auto refresh timer');
    this.interval.start(() => this.check(), MINUTE_MS);
  }

  private check(): void {
    const nowMs = Date.now();
    const due: AutoRefreshRecord[] = [];
    this.records = this.records.map((record) => {
      const isBusy = record.row === this.busyRow;
      if (isBusy) this.log('Following component is busy, awaiting idle state:', record);
      // A busy row keeps its old time, so it stays due and goes out with the first check after it
      // is freed.
      if (isBusy || !isDue(record, nowMs)) return record;
      const minutes = getMinutesSinceRefresh(record, nowMs);
      this.log(
        `Notify component with id: ${record.id} that it should refresh now. Last refresh was: ${minutes} minutes ago.`,
      );
      const refreshed = { ...record, lastRefresh: nowMs };
      due.push(refreshed);
      return refreshed;
    });
    this.log(
      `Refreshing ${due.length}/${this.records.length} refresh candidates. All components count: ${this.rowCount}`,
    );
    announce(due);
  }

  private log(message: string, ...details: unknown[]): void {
    Log.debug(`useAutoRefreshTimer.${this.tag}`, message, ...details);
  }
}

/**
 * An empty list is not announced, so listeners can count on at least one record.
 */
function announce(due: readonly AutoRefreshRecord[]): void {
  if (due.length > 0) autoRefreshEventEmitter.notify(AutoRefreshEvent.Refresh, due);
}
