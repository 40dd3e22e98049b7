import { isErrorOfType } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import type { Fields } from '../../../core/lenient';
import { fieldsOf, numberOf, recordsOf, textOf } from '../../../core/lenient';
import { Log } from '../../../core/log';
import { MINUTE_MS } from '../../../core/time';
import { asyncStorage, Storage } from '../../../platform/asyncStorage';
import { isUnreachableError } from '../errorKinds';
import { UnsentChanges } from '../UnsentChanges';

const TAG = 'StreamEndings';
const storage = new Storage('unheardStreamEndings');

/** By then so many keep-alives are missing that the back office has freed the place by itself. */
const LAPSE_MS = 15 * MINUTE_MS;

/** A stream that counts towards the account's limit. */
export interface CountedStream {
  readonly streamId: string;
  readonly assetId?: string;
  readonly deviceId?: string;
  /** What else the back office wants to hear of its end. It may hold no secret. */
  readonly message?: string;
}

interface Ending {
  readonly stream: CountedStream;
  readonly endedMs: number;
}

/**
 * Tells the back office which streams have ended. Until it hears of one, that takes one of the account's places, so what
 * an outage has stopped is sent again, also after a restart of the application.
 */
export class StreamEndings {
  private readonly unsent = new UnsentChanges(isOutage);
  /** As it is stored. */
  private unheard: readonly Ending[] = [];
  private owner = '';

  constructor(private readonly send: (stream: CountedStream) => Promise<unknown>) {}

  async resume(): Promise<void> {
    this.unsent.resume();
    this.owner = asyncStorage.getOwner();
    this.unheard = recordsOf(await storage.get()).map(endingFromStorage);
    for (const ending of this.unheard) void this.announce(ending);
  }

  pause(): void {
    this.unsent.pause();
  }

  /** Settles with the first attempt, and never rejects. */
  end(stream: CountedStream): Promise<void> {
    return this.announce({ stream, endedMs: Date.now() });
  }

  /** For a stream that is refused a place. Answers whether one may have become free. */
  flush(): Promise<boolean> {
    return this.unsent.flush();
  }

  private announce(ending: Ending): Promise<void> {
    const { streamId, assetId } = ending.stream;
    return this.unsent
      .send(streamId, () => this.deliver(ending))
      .catch((error) =>
        Log.error(TAG, 'Error deleting playback session for stream', streamId, 'asset', assetId, error),
      );
  }

  private async deliver(ending: Ending): Promise<void> {
    try {
      if (Date.now() < ending.endedMs + LAPSE_MS) await this.send(ending.stream);
      this.remember(ending, false);
    } catch (error) {
      this.remember(ending, isOutage(error));
      throw error;
    }
  }

  private remember(ending: Ending, isUnheard: boolean): void {
    // An attempt may outlast the sign-out, and the next viewer's session must not end this one's stream.
    if (this.owner !== asyncStorage.getOwner() || isUnheard === this.unheard.includes(ending)) return;
    this.unheard = isUnheard ? [...this.unheard, ending] : this.unheard.filter((other) => other !== ending);
    storage.save(this.unheard).catch((error) => Log.warn(TAG, 'The unheard endings could not be stored', error));
  }
}

/** A bad response is mostly that of a server which is down behind its gateway. */
function isOutage(error: unknown): boolean {
  return isUnreachableError(error) || isErrorOfType(error, MWErrorType.BOBadResponse, MWErrorType.BOServerError);
}

function endingFromStorage({ stream, endedMs }: Fields): Ending {
  const { streamId, assetId, deviceId, message } = fieldsOf(stream);
  return {
    stream: {
      streamId: textOf(streamId),
      assetId: textOf(assetId),
      deviceId: textOf(deviceId) || undefined,
      message: textOf(message),
    },
    endedMs: numberOf(endedMs),
  };
}
