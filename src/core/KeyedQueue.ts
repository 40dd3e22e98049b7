/** Runs the tasks of one key one after the other, in the order in which they came. A failure holds up nobody. */
export class KeyedQueue {
  private readonly lastTasks = new Map<string, Promise<unknown>>();

  run<Result>(key: string, task: () => Promise<Result>): Promise<Result> {
    const before = this.lastTasks.get(key) ?? Promise.resolve();
    const outcome: Promise<Result> = before.then(task, task).finally(() => {
      if (this.lastTasks.get(key) === outcome) this.lastTasks.delete(key);
    });
    this.lastTasks.set(key, outcome);
    return outcome;
  }
}
