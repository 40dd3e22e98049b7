import { MWError } from './errors';
import { MWErrorType } from './errorTypes';
import { Log } from './log';

/**
 * What of a service no first frame needs. Its code comes at the first use, or ahead of that in the first pause. The
 * operations run in the order in which they were called, whether it was there already or not.
 */
export class LaterWork<Work, Module> {
  /** For what only reads: before the first use there is nothing to read. */
  current: Work | undefined;
  /** Also while the code is on its way. */
  isUsed = false;
  private isOver = false;

  constructor(
    private readonly load: () => Promise<Module>,
    private readonly create: (module: Module) => Work,
  ) {}

  /** At once where it can be. Whoever waits goes on together, before any other task could come in between. */
  async run<Result>(operation: (work: Work) => Result): Promise<Awaited<Result>> {
    return await operation(this.current ?? (await this.get()));
  }

  /** For what changes nothing before the first use. Never rejects. */
  async tell(operation: (work: Work) => unknown): Promise<void> {
    if (!this.isUsed) return;
    await this.run(operation).catch((error: unknown) => Log.error('LaterWork', 'Nothing was changed', error));
  }

  /** Rejects if the service has ended meanwhile: `mw` then holds the next viewer's, with whom nothing may be done. */
  async get(): Promise<Work> {
    this.isUsed = true;
    const module = await this.load();
    if (this.isOver) throw new MWError(MWErrorType.OperationCanceled, 'The service has ended');
    this.current ??= this.create(module);
    return this.current;
  }

  end(): void {
    this.isOver = true;
  }
}
