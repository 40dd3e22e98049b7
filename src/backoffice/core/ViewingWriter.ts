import { KeyedQueue } from '../../core/KeyedQueue';
import { deliverChange } from './deliverChange';

/**
 * Sends the changes of bookmarks and lists. Those of one entry take turns, or a request that is slow or repeated
 * would arrive after the next and undo it.
 */
export class ViewingWriter<Request> {
  private readonly turns = new KeyedQueue();

  constructor(
    private readonly sendRequest: (request: Request) => Promise<unknown>,
    /** The same for all requests that change the same entry. */
    private readonly nameEntry: (request: Request) => string,
  ) {}

  async send(request: Request, isPatient = true): Promise<void> {
    const deliver = deliverChange(this.sendRequest, isPatient);
    await this.turns.run(this.nameEntry(request), () => deliver(request));
  }
}
