import { Log } from '../../core/log';
import { WEEK_MS } from '../../core/time';
import { asyncStorage } from '../../platform/asyncStorage';
import { appVersion } from '../../platform/environment';

const TAG = 'LastAnswers';

/** Enough for some 2000 channels. Every start reads and decrypts all that is stored. */
const MOST_CHARACTERS = 1_000_000;
/** Occurs in no address and in no JSON. */
const SEPARATOR = '\0';

/** What an answer tells about, at any back office. The pages stand for all that the operator composes. */
export type AnswerSubject = 'account' | 'devices' | 'viewing' | 'subscriptions' | 'channels' | 'content' | 'pages';

/** How to have the same request answered once more. */
export interface Renewal {
  readonly subject: AnswerSubject;
  ask(): Promise<string>;
}

interface Note {
  readonly answer: string;
  /** The others may outlast their viewer. */
  readonly isPersonal: boolean;
  readonly renewal?: Renewal;
}

export interface UnconfirmedAnswer extends Renewal {
  readonly answer?: string;
}

type Notes = Map<string, Note>;

/**
 * What the services answered at the last start, by request. The next one begins with it, and so has a home screen to
 * show without waiting for a dozen answers in a row; `confirmStart` then asks again. All of it belongs to the sign-in
 * that is stored: another viewer finds nothing here.
 */
class LastAnswers {
  /** What is still to be asked again, with the answer that the start has gone by. */
  readonly unconfirmed = new Map<string, UnconfirmedAnswer>();
  private readonly stored = new Map<string, string>();
  private ownNotes?: Notes;
  private owner?: string;

  async open(): Promise<void> {
    this.begin(asyncStorage.getOwner(), new Map());
    const item = await asyncStorage.getSecureItem(TAG);
    if (item === undefined) return;
    const [version, owner, savedMs, ...entries] = item.split(SEPARATOR);
    if (version !== appVersion || owner !== this.owner || Date.now() - Number(savedMs) > WEEK_MS) {
      await removeItem();
    } else {
      while (entries.length > 1) {
        const [key = '', answer = ''] = entries.splice(-2);
        this.stored.set(key, answer);
      }
    }
  }

  find(key: string, renewal?: Renewal): string | undefined {
    this.checkOwner();
    const answer = this.stored.get(key);
    if (answer !== undefined && renewal) this.unconfirmed.set(key, { answer, ...renewal });
    return answer;
  }

  /**
   * For the next start. There are none before `open`, nor once they are saved. Whoever asks a service reads this first:
   * an answer that comes after its viewer has gone must not be among the next one's.
   */
  get notes(): Notes | undefined {
    this.checkOwner();
    return this.ownNotes;
  }

  /** No start may begin with a profile, a lock or a device as it was before a change. */
  async noteChange(subject: AnswerSubject): Promise<void> {
    this.stopServing();
    const { notes } = this;
    for (const [key, { renewal }] of notes ?? []) {
      if (renewal?.subject !== subject) continue;
      notes?.delete(key);
      this.unconfirmed.set(key, renewal);
    }
    await removeItem();
  }

  get isServing(): boolean {
    return this.stored.size > 0;
  }

  /** From now on everybody asks the services. */
  stopServing(): void {
    this.stored.clear();
  }

  async save(): Promise<void> {
    const { notes } = this;
    if (!notes) return;
    const parts = [appVersion, this.owner, `${Date.now()}`];
    let length = 0;
    for (const [key, { answer }] of notes) {
      const added = key.length + answer.length;
      if (length + added > MOST_CHARACTERS) continue;
      length += added;
      parts.push(key, answer);
    }
    this.ownNotes = undefined;
    this.stopServing();
    try {
      await asyncStorage.setSecureItem(TAG, parts.join(SEPARATOR));
    } catch (error) {
      // Older ones would stay, and each start would begin with them.
      await removeItem();
      throw error;
    }
    asyncStorage.releaseItem(TAG);
  }

  /** A sign-out or a sign-in, here or in another tab, has put another viewer in the place of this one. */
  private checkOwner(): void {
    const owner = asyncStorage.getOwner();
    if (!this.ownNotes || owner === this.owner) return;
    const shared = [...this.ownNotes].filter(([, { isPersonal }]) => !isPersonal);
    this.begin(owner, new Map(shared));
  }

  private begin(owner: string, notes: Notes): void {
    this.owner = owner;
    this.ownNotes = notes;
    this.stored.clear();
    this.unconfirmed.clear();
  }
}

export const lastAnswers = new LastAnswers();

function removeItem(): Promise<void> {
  return asyncStorage.removeSecureItem(TAG).catch((error) => Log.error(TAG, 'The last answers are not removed', error));
}
