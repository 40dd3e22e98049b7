import type { Runs } from '../platform/runs';

/** Pages of one browser, in each of which the application runs. */
export class FakePages {
  private readonly living = new Set<string>();
  private readonly writers = new Map<string, () => string | undefined>();
  /** What closed pages have left, until the next one has read it. */
  readonly notes = new Map<string, string>();
  private newest = '';

  /** What is initialised next runs there. */
  open(id: string): void {
    this.newest = id;
    this.living.add(id);
  }

  close(id: string): void {
    this.notes.set(id, this.writers.get(id)?.() ?? '');
    this.kill(id);
  }

  kill(id: string): void {
    this.living.delete(id);
  }

  readonly loadRuns = async (): Promise<Runs> => {
    const id = this.newest;
    return {
      id,
      fetchLiving: async () => this.living,
      leaveNote: (_name, write) => {
        this.writers.set(id, write);
        return () => this.writers.delete(id);
      },
      takeNotes: (_name, living) => {
        const left = [...this.notes].filter(([run]) => !living.has(run));
        for (const [run] of left) this.notes.delete(run);
        return new Map(left);
      },
    };
  };
}
