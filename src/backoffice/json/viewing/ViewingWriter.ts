import { KeyedQueue } from '../../../core/KeyedQueue';
import type { Vrx8Request } from '../../transport/Vrx8Request';
import type { Vrx8Requester } from '../../transport/Vrx8Requester';
import { deliverChange } from '../deliverChange';

/**
 * Sends the changes of bookmarks and lists. Those of one entry take turns, or a request that is slow or repeated
 * would arrive after the next and undo it.
 */
export class ViewingWriter {
  private readonly turns = new KeyedQueue();

  constructor(private readonly requester: Vrx8Requester) {}

  async send(request: Vrx8Request): Promise<void> {
    const deliver = deliverChange(this.requester);
    // An entry is put and deleted at the same address.
    await this.turns.run(request.query ?? '', () => deliver(request));
  }
}
