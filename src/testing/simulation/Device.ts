import type { Unsubscribe } from '../../core/EventEmitter';
import { SECOND_MS } from '../../core/time';
import type { DeviceStorage } from '../../platform/storage';
import type { Page } from './Page';

/** As in a browser: a tab that waits for longer goes on without its turn. */
const TURN_PATIENCE_MS = 10 * SECOND_MS;

/** A browser with its tabs, or a television. */
export class Device {
  readonly pages = new Set<Page>();
  readonly items = new Map<string, string>();
  /** By name: the end of the last turn that a tab has asked for. */
  readonly turns = new Map<string, Promise<unknown>>();
  owner = 'nobody';
  cookie = '';
  isOnline = true;
  username = 'family';
  /** Who watches there. */
  profileId?: string;
  /** Once a page has begun to sign it in. */
  signIn?: Promise<unknown>;
  private ownerCount = 0;

  constructor(
    readonly name: string,
    /** By how much its clock is wrong. */
    readonly clockErrorMs = 0,
  ) {}

  setOnline(isOnline: boolean): void {
    this.isOnline = isOnline;
    for (const page of this.pages) page.tellNetwork();
  }

  /** The other tabs hear of it, and start anew. */
  async signOut(leave: () => Promise<void>, nextUsername: string): Promise<void> {
    this.signIn = leave().finally(() => {
      for (const page of this.pages) page.close();
      this.username = nextUsername;
      this.profileId = undefined;
      this.signIn = undefined;
    });
    await this.signIn;
  }

  createOwner(): string {
    return `owner ${++this.ownerCount} of ${this.name}`;
  }
}

/** As one tab sees what all tabs of its device store: it reads that once, and then knows only its own changes. */
export class TabStorage implements DeviceStorage {
  owner = '';
  private items = new Map<string, string>();

  constructor(private readonly page: Page) {}

  async initialize(): Promise<void> {
    const { items, owner } = this.page.device;
    this.items = new Map(items);
    this.owner = owner;
  }

  async getItem(key: string): Promise<string | undefined> {
    return this.items.get(key);
  }

  async fetchSharedItem(key: string): Promise<string | undefined> {
    return this.mayWrite ? this.page.device.items.get(key) : undefined;
  }

  async holdTurn(name: string): Promise<(() => void) | undefined> {
    const { device, closed, household } = this.page;
    const before = device.turns.get(name);
    let end = () => {};
    const turn = new Promise<void>((resolve) => {
      end = resolve;
    });
    void closed.then(end);
    device.turns.set(name, Promise.all([before, turn]));
    const isMine = await Promise.race([
      Promise.resolve(before).then(() => true),
      household.time.wait(TURN_PATIENCE_MS),
    ]);
    if (isMine) return end;
    end();
    return undefined;
  }

  async setItem(key: string, value: string): Promise<void> {
    this.change((items) => items.set(key, value));
  }

  async removeItem(key: string): Promise<void> {
    this.change((items) => items.delete(key));
  }

  async clear(keptKeys: readonly string[] = []): Promise<void> {
    this.change((items) => {
      for (const key of items.keys()) if (!keptKeys.includes(key)) items.delete(key);
    });
    this.replaceOwner();
  }

  replaceOwner(): string {
    const { device } = this.page;
    this.owner = device.createOwner();
    if (this.page.isOpen) device.owner = this.owner;
    return this.owner;
  }

  onOwnerLost(): Unsubscribe {
    return () => {};
  }

  /** Not after another tab has signed out, or once the page is gone. */
  private get mayWrite(): boolean {
    return this.page.isOpen && this.owner === this.page.device.owner;
  }

  private change(edit: (items: Map<string, string>) => void): void {
    edit(this.items);
    if (this.mayWrite) edit(this.page.device.items);
  }
}
