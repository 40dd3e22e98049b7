import type { DelegatedPromise } from '../core/delegatedPromise';
import { createDelegatedPromise } from '../core/delegatedPromise';
import { MWError } from '../core/errors';
import { MWErrorType } from '../core/errorTypes';
import { Log } from '../core/log';
import type { PlayerType } from '../platform/nativePlayer';

export interface StartTask {
  readonly type: 'start';
  /** It follows a switch of the view. */
  viewId: number;
  run(): Promise<void>;
  cancel(): void;
}

type PlayerTask = StartTask | { readonly type: 'stop'; run(): Promise<void> };

interface Entry extends DelegatedPromise<void> {
  readonly task: PlayerTask;
}

/** One task runs and one waits. The newest wish wins: it cancels a running start, and replaces what waits. */
export class PlayerTasks {
  private runningTask: Entry | undefined;
  private awaitingTask: Entry | undefined;

  constructor(private readonly playerType: PlayerType) {}

  get running(): Omit<Entry, 'delegate'> | undefined {
    return this.runningTask;
  }

  get newest(): PlayerTask | undefined {
    return (this.awaitingTask ?? this.runningTask)?.task;
  }

  add(task: PlayerTask): Promise<void> {
    const { runningTask, awaitingTask } = this;
    if (task.type === 'stop' && awaitingTask?.task.type === 'stop') {
      Log.info('Player', 'There is already stop command pending in player:', this.playerType);
      return awaitingTask.promise;
    }
    awaitingTask?.delegate.reject(new MWError(MWErrorType.OperationCanceled, 'A newer request came'));
    this.awaitingTask = undefined;
    if (task.type === 'stop' && runningTask?.task.type === 'stop') {
      Log.info('Player', 'Stop is already being handled by player:', this.playerType);
      return runningTask.promise;
    }

    const entry = { task, ...createDelegatedPromise() };
    if (!runningTask) {
      this.run(entry);
    } else {
      this.awaitingTask = entry;
      if (runningTask.task.type === 'start') runningTask.task.cancel();
    }
    return entry.promise;
  }

  private run(entry: Entry): void {
    this.runningTask = entry;
    entry.task
      .run()
      .finally(() => {
        const next = this.awaitingTask;
        this.runningTask = this.awaitingTask = undefined;
        if (next) this.run(next);
      })
      .then(entry.delegate.resolve, entry.delegate.reject);
  }
}
