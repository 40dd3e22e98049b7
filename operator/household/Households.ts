import type { AccountDirectory, AccountRecord } from '../AccountDirectory';
import type { Catalogue } from '../catalogue/Catalogue';
import type { Clock } from '../clock';
import { orNotFound } from '../server/jsonReply';
import { fillPurchases } from '../shop/fillPurchases';
import type { OrderState, OrderSummary } from '../shop/Order';
import type { Shop } from '../shop/Shop';
import type { Situation } from '../shop/situations';
import { putInSituation } from '../shop/situations';
import type { HeldStatus } from '../shop/statuses';
import type { Whereabouts } from '../trouble/trouble';
import { fillLists } from './fillLists';
import { fillRecorder } from './fillRecorder';
import type { StreamWatch } from './Household';
import { Household } from './Household';
import { Mailbox } from './Mailbox';
import { Recorder } from './Recorder';

interface Options {
  readonly accounts: AccountDirectory;
  readonly catalogue: Catalogue;
  readonly clock: Clock;
  readonly shop: Shop;
  readonly watch?: StreamWatch;
}

/** All customers of one operator, whichever protocol their devices speak. */
export class Households {
  readonly mailbox: Mailbox;
  whereabouts: Whereabouts = 'home';
  private readonly byAccount = new Map<AccountRecord, Household>();

  constructor(private readonly options: Options) {
    this.mailbox = new Mailbox(options.clock);
  }

  of(account: AccountRecord): Household {
    const known = this.byAccount.get(account);
    if (known) return known;
    const household = new Household(account, (owner) => this.openRecorder(owner), this.options.watch);
    const { catalogue, clock, shop } = this.options;
    if (account.hasLists) fillLists(household.mainProfile, catalogue, clock.nowMs());
    fillPurchases(household, shop, clock.nowMs());
    this.byAccount.set(account, household);
    return household;
  }

  getBookmarks(): { accountId: string; assetId: string; progressS: number; savedMs: number }[] {
    return [...this.byAccount.values()].flatMap(({ account, profiles }) =>
      [...profiles.values()].flatMap(({ bookmarks }) =>
        Array.from(bookmarks, ([assetId, { progress, viewedMs }]) => ({
          ...{ accountId: account.id, assetId },
          ...{ progressS: progress, savedMs: viewedMs },
        })),
      ),
    );
  }

  getOrders(): OrderSummary[] {
    const nowMs = this.options.clock.nowMs();
    return [...this.byAccount.values()].flatMap(({ account: { username }, orders }) =>
      orders.map((order) => ({
        id: order.id,
        username,
        product: order.fields.product.title.en,
        state: order.getState(nowMs),
        paymentCount: order.payments.length,
      })),
    );
  }

  /** Without an id, all that are waiting for the provider or for their delivery. */
  moveOrders(state: OrderState, id?: number): void {
    const nowMs = this.options.clock.nowMs();
    const orders = [...this.byAccount.values()].flatMap((household) => household.orders);
    const chosen = orders.filter((order) => (id === undefined ? order.isBeingSettled(nowMs) : order.id === id));
    for (const order of chosen) order.moveTo(state, nowMs);
  }

  setSubscription(username: string, status: HeldStatus, lastsMs?: number): void {
    const [held] = this.require(username).subscriptions;
    const nowMs = this.options.clock.nowMs();
    orNotFound(held, 'subscription').setStatus(status, nowMs, lastsMs && nowMs + lastsMs);
  }

  putInSituation(username: string, situation: Situation): void {
    const { clock, shop } = this.options;
    putInSituation(this.require(username), shop, situation, clock.nowMs());
  }

  private require(username: string): Household {
    const account = this.options.accounts.find((known) => known.username === username);
    return this.of(orNotFound(account, 'account'));
  }

  private openRecorder(household: Household): Recorder {
    const { catalogue, clock } = this.options;
    const nowMs = clock.nowMs();
    const getChannels = (atMs: number) => household.getTelevision(catalogue.channels, atMs);
    const recorder = new Recorder(catalogue.guide, getChannels);
    fillRecorder(recorder, catalogue, getChannels(nowMs), nowMs);
    return recorder;
  }
}
