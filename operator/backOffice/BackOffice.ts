/*
 * Answers requests that have already been matched to an endpoint, from the session header to the
 * JSON reply. The handlers of the separate domains are merged into one table. `answer` settles
 * whose account is calling, gathers the stores, the household and the time into one call object,
 * and lets `callHandler` run the matching handler with it. `answerRegistration` goes the same way
 * with its own handlers, but lets a caller without an account through.
 */
import { HttpStatus, RequestHeadersKeys } from '../../src/backoffice/core/http/httpVocabulary';
import type { RegistrationEndpoints } from '../../src/backoffice/json/protocol/registrationEndpoints';
import type { AccountDirectory, AccountRecord } from '../AccountDirectory';
import { createGuestAccount } from '../AccountDirectory';
import type { Channel } from '../catalogue/assets';
import type { Catalogue } from '../catalogue/Catalogue';
import type { Clock } from '../clock';
import type { Households } from '../household/Households';
import type { PaymentProvider } from '../paymentProvider/PaymentProvider';
import type { Reply } from '../reply';
import type { EndpointMatch } from '../server/endpointRouting';
import { callHandler } from '../server/endpointRouting';
import { jsonReply, Refusal } from '../server/jsonReply';
import type { OperatorRequest } from '../server/request';
import { findHeader, languageOf, listParameter } from '../server/request';
import { billingHandlers } from '../shop/billingHandlers';
import { cardHandlers } from '../shop/cardHandlers';
import { paymentHandlers } from '../shop/paymentHandlers';
import type { Shop } from '../shop/Shop';
import { shopHandlers } from '../shop/shopHandlers';
import { storeHandlers } from '../shop/storeHandlers';
import { subscriptionHandlers } from '../shop/subscriptionHandlers';
import { voucherHandlers } from '../shop/voucherHandlers';
import type { Keyring } from '../streams/Keyring';
import { accountHandlers } from './accountHandlers';
import { activityHandlers } from './activityHandlers';
import type { BackOfficeEndpoints, BackOfficeHandlers } from './call';
import { catalogueHandlers } from './catalogueHandlers';
import { deviceHandlers } from './deviceHandlers';
import { discoveryHandlers } from './discoveryHandlers';
import { downloadHandlers } from './downloadHandlers';
import { listHandlers } from './listHandlers';
import { playbackHandlers } from './playbackHandlers';
import { profileHandlers } from './profileHandlers';
import type { RegistrationOptions } from './registrationForm';
import { registrationHandlers } from './registrationHandlers';

/**
 * The annotation checks the merged table as a whole. A name that two of the spread objects share
 * would go to the later one without an error, so handler names have to be unique across the
 * domains.
 */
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
  ...storeHandlers,
  ...subscriptionHandlers,
  ...voucherHandlers,
};

interface Options {
  readonly origin: string;
  readonly registration: RegistrationOptions;
  readonly welcomesGuests: boolean;
  readonly clock: Clock;
  readonly catalogue: Catalogue;
  readonly accounts: AccountDirectory;
  readonly households: Households;
  readonly keyring: Keyring;
  readonly shop: Shop;
  readonly paymentProvider: PaymentProvider;
  readonly findAccount: (token: string) => Promise<AccountRecord | undefined>;
}

/** The JSON back office. Without a valid session token only its registration answers, and all else where guests are welcome. */
export class BackOffice {
  /**
   * One object for the life of this instance: each guest request hands the same account to
   * `households.of`.
   */
  private readonly guest = createGuestAccount();

  constructor(private readonly options: Options) {}

  async answer(match: EndpointMatch<typeof BackOfficeEndpoints>, request: OperatorRequest): Promise<Reply> {
    const { origin, clock, catalogue, accounts, households, keyring, shop, paymentProvider } = this.options;
    // A guest is someone who sends no token. A token that finds no account is refused even where
    // guests are welcome, so a lapsed session shows as Unauthorized and doesn't quietly turn into
    // a guest.
    const isGuest = this.options.welcomesGuests && !findHeader(request, RequestHeadersKeys.XSSession);
    const account = isGuest ? this.guest : await this.findAccount(request);
    if (!account) throw new Refusal(HttpStatus.Unauthorized, 'No valid session token');

    // Keeps a missing parameter apart from a given one: undefined lets all details of a work
    // through, a list lets through only those it names.
    const fields = request.query.has('fields') ? listParameter(request.query, 'fields') : undefined;
    const household = households.of(account);
    // Read once, so that channel rights and the handler judge by the same instant.
    const nowMs = clock.nowMs();
    const hasChannel = (channel: Channel) => household.hasChannel(channel, nowMs);
    const view = { origin, language: languageOf(request), fields, hasChannel };
    const { mailbox, whereabouts } = households;
    const call = {
      ...{ request, household, catalogue, view, accounts, keyring, mailbox, whereabouts, shop, paymentProvider },
      nowMs,
    };
    return jsonReply(await callHandler(HANDLERS, match, call));
  }

  async answerRegistration(
    match: EndpointMatch<typeof RegistrationEndpoints>,
    request: OperatorRequest,
  ): Promise<Reply> {
    const { accounts, registration, clock, households } = this.options;
    const account = await this.findAccount(request);
    const visit = { request, account, accounts, registration, households, nowMs: clock.nowMs() };
    // Not awaited, unlike in `answer`: these handlers have to return their result directly, since
    // a promise would reach `jsonReply` unresolved. The account in the visit may be undefined, and
    // it is up to them what that means.
    return jsonReply(callHandler(registrationHandlers, match, visit));
  }

  /**
   * A request without the header goes through the same lookup, so the supplied function alone
   * decides whether there is an account.
   */
  private findAccount(request: OperatorRequest): Promise<AccountRecord | undefined> {
    return this.options.findAccount(findHeader(request, RequestHeadersKeys.XSSession) ?? '');
  }
}
