import { MWError } from './errors';
import { MWErrorType } from './errorTypes';

/**
 * What of a service no first frame needs. Its code comes at the first use, or ahead of that in the first pause. Operations
 * of the service go through `get`, so they run in the order in which they were called, whether it was there or not.
 */
export class LaterWork<Work, Module> {
  private work: Work | undefined;
  private isOver = false;

  constructor(
    private readonly load: () => Promise<Module>,
    private readonly create: (module: Module) => Work,
  ) {}

  /** For what only reads: before the first use there is nothing to read. */
  get current(): Work | undefined {
    return this.work;
  }

  /** Rejects once the service has ended: `mw` then holds the next viewer's, with whom nothing may be done. */
  async get(): Promise<Work> {
    const module = await this.load();
    if (this.isOver) throw new MWError(MWErrorType.OperationCanceled, 'The service has ended');
    this.work ??= this.create(module);
    return this.work;
  }

  end(): void {
    this.isOver = true;
  }
}
