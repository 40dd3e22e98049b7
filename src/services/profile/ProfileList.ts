import { EventEmitter } from '../../core/EventEmitter';
import type { ProfileData } from '../../model/account/profile';
import type { MediaObject } from '../../model/media/MediaObject';
import { areMediaArraysEqual } from '../../model/media/mediaLists';
import type { ListChange } from './listEvents';

/** What a list knows of its profile. */
export interface ListOwner {
  readonly id: string;
  /** As the back office wants it. */
  readonly data: ProfileData;
}

/** One of a profile's lists, held in memory. A fetch that fails or comes too late leaves it as it is. */
export abstract class ProfileList<Item extends MediaObject> extends EventEmitter<Record<ListChange, []>> {
  protected items: readonly Item[] = [];
  /** Timers run only for the current profile. */
  protected isCurrent = false;
  private lastRequest = 0;
  private oldestWantedRequest = 0;
  private forcedRequest?: number;

  constructor(protected profile: ListOwner) {
    super();
  }

  initialize(): void {
    this.isCurrent = true;
  }

  uninitialize(): void {
    this.isCurrent = false;
  }

  /** To a new object of the same viewer. */
  handOver(profile: ListOwner): void {
    this.profile = profile;
  }

  /** Hands the answer to `take` unless a newer one has come first, which then counts as forced in its place. */
  protected async load<Answer>(
    force: boolean,
    answer: Promise<Answer>,
    take: (answer: Answer, isForced: boolean) => void,
  ): Promise<void> {
    const request = ++this.lastRequest;
    if (force) this.forcedRequest = request;
    const arrived = await answer;
    if (request < this.oldestWantedRequest) return;
    this.oldestWantedRequest = request;
    const isForced = this.forcedRequest !== undefined && this.forcedRequest <= request;
    if (isForced) this.forcedRequest = undefined;
    take(arrived, isForced);
  }

  protected cancelLoads(): void {
    this.oldestWantedRequest = this.lastRequest + 1;
  }

  /** Answers whether they are other items. The same ones are taken too, since their records are newer. */
  protected replaceItems(items: readonly Item[]): boolean {
    const isChanged = !areMediaArraysEqual(items, this.items);
    this.items = items;
    return isChanged;
  }
}
