import { HttpStatus, RequestHeadersKeys } from '../../src/backoffice/core/http/httpVocabulary';
import type { RegistrationEndpoints } from '../../src/backoffice/transport/protocol/endpoints';
import type { UserSubscriptionStatus } from '../../src/model/commerce/subscriptionTypes';
import type { AccountDirectory, AccountRecord } from '../AccountDirectory';
import { createGuestAccount } from '../AccountDirectory';
import type { Catalogue } from '../catalogue/Catalogue';
import type { Clock } from '../clock';
import type { PaymentProvider } from '../paymentProvider/PaymentProvider';
import type { Reply } from '../reply';
import type { EndpointMatch } from '../server/endpointRouting';
import { callHandler } from '../server/endpointRouting';
import { jsonReply, orNotFound, Refusal } from '../server/jsonReply';
import type { OperatorRequest } from '../server/request';
import { findHeader, languageOf, listParameter } from '../server/request';
import { billingHandlers } from '../shop/billingHandlers';
import { cardHandlers } from '../shop/cardHandlers';
import { fillPurchases } from '../shop/fillPurchases';
import type { OrderState, OrderSummary } from '../shop/Order';
import { paymentHandlers } from '../shop/paymentHandlers';
import type { Shop } from '../shop/Shop';
import { shopHandlers } from '../shop/shopHandlers';
import { subscriptionHandlers } from '../shop/subscriptionHandlers';
import { voucherHandlers } from '../shop/voucherHandlers';
import type { Keyring } from '../streams/Keyring';
import type { Whereabouts } from '../trouble/trouble';
import { accountHandlers } from './accountHandlers';
import { activityHandlers } from './activityHandlers';
import type { BackOfficeEndpoints, BackOfficeHandlers } from './call';
import { catalogueHandlers } from './catalogueHandlers';
import { fillLists } from './collection';
import { deviceHandlers } from './deviceHandlers';
import { discoveryHandlers } from './discoveryHandlers';
import { downloadHandlers } from './downloadHandlers';
import { Household } from './Household';
import { listHandlers } from './listHandlers';
import { Mailbox } from './Mailbox';
import { playbackHandlers } from './playbackHandlers';
import { profileHandlers } from './profileHandlers';
import { registrationHandlers } from './registrationHandlers';

const HANDLERS: BackOfficeHandlers = {
  ...accountHandlers,
  ...activityHandlers,
  ...billingHandlers,
  ...cardHandlers,
  ...catalogueHandlers,
  ...deviceHandlers,
  ...discoveryHandlers,
  ...downloadHandlers,
  ...listHandlers,
  ...paymentHandlers,
  ...playbackHandlers,
  ...profileHandlers,
  ...shopHandlers,
  ...subscriptionHandlers,
  ...voucherHandlers,
};

interface Options {
  readonly origin: string;
  readonly activatesAccounts: boolean;
  readonly welcomesGuests: boolean;
  readonly clock: Clock;
  readonly catalogue: Catalogue;
  readonly accounts: AccountDirectory;
  readonly keyring: Keyring;
  readonly shop: Shop;
  readonly paymentProvider: PaymentProvider;
  readonly findAccount: (token: string) => Promise<AccountRecord | undefined>;
}

/** The JSON back office. Without a valid session token only its registration answers, and all else where guests are welcome. */
export class BackOffice {
  readonly mailbox: Mailbox;
  whereabouts: Whereabouts = 'home';
  private readonly households = new Map<AccountRecord, Household>();

  private readonly guest = createGuestAccount();

  constructor(private readonly options: Options) {
    this.mailbox = new Mailbox(options.clock);
  }

  async answer(match: EndpointMatch<typeof BackOfficeEndpoints>, request: OperatorRequest): Promise<Reply> {
    const { origin, clock, catalogue, accounts, keyring, shop, paymentProvider } = this.options;
    const isGuest = this.options.welcomesGuests && !findHeader(request, RequestHeadersKeys.XSSession);
    const account = isGuest ? this.guest : await this.findAccount(request);
    if (!account) throw new Refusal(HttpStatus.Unauthorized, 'No valid session token');

    const fields = request.query.has('fields') ? listParameter(request.query, 'fields') : undefined;
    const view = { origin, language: languageOf(request), fields };
    const household = this.getHousehold(account);
    const { mailbox, whereabouts } = this;
    const call = {
      ...{ request, household, catalogue, view, accounts, keyring, mailbox, whereabouts, shop, paymentProvider },
      nowMs: clock.nowMs(),
    };
    return jsonReply(await callHandler(HANDLERS, match, call));
  }

  async answerRegistration(
    match: EndpointMatch<typeof RegistrationEndpoints>,
    request: OperatorRequest,
  ): Promise<Reply> {
    const visit = {
      request,
      account: await this.findAccount(request),
      accounts: this.options.accounts,
      activatesAccounts: this.options.activatesAccounts,
      mailbox: this.mailbox,
      nowMs: this.options.clock.nowMs(),
      getHousehold: (account: AccountRecord) => this.getHousehold(account),
    };
    return jsonReply(callHandler(registrationHandlers, match, visit));
  }

  getOrders(): OrderSummary[] {
    const nowMs = this.options.clock.nowMs();
    return [...this.households.values()].flatMap(({ account: { username }, orders }) =>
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
    const orders = [...this.households.values()].flatMap((household) => household.orders);
    const chosen = orders.filter((order) => (id === undefined ? order.isBeingSettled(nowMs) : order.id === id));
    for (const order of chosen) order.moveTo(state, nowMs);
  }

  setSubscription(username: string, status: UserSubscriptionStatus, lastsMs?: number): void {
    const account = orNotFound(
      this.options.accounts.find((known) => known.username === username),
      'account',
    );
    const [held] = this.getHousehold(account).subscriptions;
    const nowMs = this.options.clock.nowMs();
    orNotFound(held, 'subscription').setStatus(status, nowMs, lastsMs && nowMs + lastsMs);
  }

  private findAccount(request: OperatorRequest): Promise<AccountRecord | undefined> {
    return this.options.findAccount(findHeader(request, RequestHeadersKeys.XSSession) ?? '');
  }

  private getHousehold(account: AccountRecord): Household {
    const known = this.households.get(account);
    if (known) return known;
    const household = new Household(account);
    const { catalogue, clock, shop } = this.options;
    if (account.hasLists) fillLists(household.mainProfile, catalogue, clock.nowMs());
    fillPurchases(household, shop, clock.nowMs());
    this.households.set(account, household);
    return household;
  }
}
