/*
 * Answers one request to the XML back office. The token leads to an account and the account to its
 * household; then the path decides between capabilities, features, a session and, where it is
 * empty, the question in the body. Queries, actions and sessions alike work on an Inquiry, which
 * is put together anew for each request once the identity has been checked against the household.
 * Capabilities, sessions and airings belong to the instance and outlive a request. What can't be
 * answered is thrown as a Refusal.
 */
import {
  ContentTypeValues,
  HttpMethods,
  HttpStatus,
  RequestHeadersKeys,
} from '../../src/backoffice/core/http/httpVocabulary';
import { QuorinInternalError } from '../../src/backoffice/xml/protocol/errorCodes';
import { CREATE_SESSION_PATH, findSessionId } from '../../src/backoffice/xml/protocol/sessions';
import { CapabilityPath } from '../../src/backoffice/xml/protocol/vocabulary';
import type { AccountRecord } from '../AccountDirectory';
import type { Catalogue } from '../catalogue/Catalogue';
import type { Clock } from '../clock';
import type { Household } from '../household/Household';
import type { Households } from '../household/Households';
import { LANGUAGES } from '../language';
import type { Reply } from '../reply';
import { jsonReply, Refusal } from '../server/jsonReply';
import type { JsonRecord, OperatorRequest } from '../server/request';
import { findHeader } from '../server/request';
import type { Shop } from '../shop/Shop';
import { act } from './actions';
import { answerQuery } from './answerQuery';
import { Capabilities } from './capabilities';
import type { Notifications } from './notifications';
import { listJson } from './QueryPlan';
import type { Question } from './readQuery';
import { readFields, readQuestion } from './readQuery';
import { Airings } from './schema/Airings';
import { FEATURES } from './schema/root';
import type { Inquiry } from './schema/schema';
import { Sessions } from './sessions';

/** Of this alone there is no JSON, whatever clients ask for. */
const XML = { status: HttpStatus.Ok, headers: { [RequestHeadersKeys.ContentType]: ContentTypeValues.TextXml } };

interface Options {
  readonly origin: string;
  readonly clock: Clock;
  readonly catalogue: Catalogue;
  readonly households: Households;
  readonly shop: Shop;
  readonly notifications: Pick<Notifications, 'announced'>;
  /**
   * Finding no account is an ordinary result here; the caller turns it into a 401.
   */
  readonly findAccount: (token: string) => Promise<AccountRecord | undefined>;
}

/** The XML back office. It evaluates queries, and recognises none: a wrong one gets what it asks for. */
export class XmlBackOffice {
  readonly capabilities = new Capabilities();
  readonly sessions = new Sessions();
  private readonly airings: Airings;

  constructor(private readonly options: Options) {
    this.airings = new Airings(options.catalogue);
  }

  /** Queries have no path. */
  async answer(path: string, request: OperatorRequest): Promise<Reply> {
    // The token is what stands between the first two quotes: KelvToken token="abc"
    // class="personal" splits into KelvToken token=, abc and the rest. Without a header or without
    // quotes the token is an empty text, which is looked up like another.
    const [, token = ''] = findHeader(request, RequestHeadersKeys.Authorization)?.split('"') ?? [];
    const account = await this.options.findAccount(token);
    // This comes before any look at the path, so even the capabilities and features are closed to
    // whoever has no account.
    if (!account) throw new Refusal(HttpStatus.Unauthorized, 'No valid session token');
    const household = this.options.households.of(account);
    if (path === CapabilityPath.Resources) return { ...XML, body: this.capabilities.describe() };
    if (path === CapabilityPath.Features) return jsonReply({ Root: { Features: listJson('Feature', FEATURES) } });
    if (path.startsWith('Session/')) return jsonReply(this.answerSession(path, request, household));
    // Whatever path is left by now is unknown. An empty one goes on to the query.
    if (path) throw new Refusal(HttpStatus.NotFound, `Nothing at ${path}`);

    const question = readQuestion(request.body);
    // Both take the same three arguments, so the name of an action is all that tells a change from
    // a query.
    const answer = question.actionName ? act : answerQuery;
    const inquiry = this.inquiryOf(household, question.identity, question.language);
    return jsonReply(answer(question, inquiry, this.capabilities));
  }

  private answerSession(path: string, { method, body, query }: OperatorRequest, household: Household): JsonRecord {
    // A session names its customer, profile and device in the parameters of the URL instead of in
    // the body, but they go through the same checks. No language is passed, so it becomes 'en'.
    const inquiry = this.inquiryOf(household, Object.fromEntries(query));
    if (path === CREATE_SESSION_PATH) return this.sessions.open(inquiry, readFields(body));
    const id = findSessionId(path) ?? '';
    // Every method but DELETE keeps the session alive, not just one of them.
    if (method !== HttpMethods.DELETE) return this.sessions.keepAlive(inquiry, id);
    this.sessions.end(inquiry, id);
    return {};
  }

  private inquiryOf(household: Household, identity: Question['identity'], language = ''): Inquiry {
    const { origin, clock, catalogue, households, shop, notifications } = this.options;
    const { CustomerId: customerId, ProfileId: profileId, CpeId: deviceId } = identity;
    const profile = profileId ? household.profiles.get(profileId) : undefined;
    // An id that is missing or empty is not checked. A profile is looked up in this household
    // alone, so one of another household is simply not found and gets the same refusal as a wrong
    // customer.
    if ((customerId && customerId !== household.account.id) || (profileId && !profile)) {
      throw new Refusal(HttpStatus.Forbidden, 'Another household', QuorinInternalError.ECommonInvalidAlias);
    }
    if (deviceId && !household.devices.has(deviceId)) {
      throw new Refusal(HttpStatus.Forbidden, 'No such device', QuorinInternalError.EInvalidSTBId);
    }
    // The clock is read once here, so that one request judges all its times by the same moment. A
    // known language fits if the one asked for starts with it, so a longer code finds its base
    // language; otherwise it is 'en'.
    return {
      ...{ origin, catalogue, airings: this.airings, shop, household, profile },
      isForEverybody: Object.keys(identity).length === 0,
      whereabouts: households.whereabouts,
      announced: notifications.announced,
      language: LANGUAGES.find((known) => language.startsWith(known)) ?? 'en',
      nowMs: clock.nowMs(),
    };
  }
}
