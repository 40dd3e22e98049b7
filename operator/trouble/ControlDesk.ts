/*
 * Carries out commands that let a test steer and inspect the running operator. `answer` looks a
 * request up in a table by its method and the rest of its path, runs the handler found there and
 * sends the result as JSON. Handlers check what they take from the body or the query and then act
 * on the shared services, or on the troubles and the request log that the desk itself holds. A bad
 * value ends in a thrown `Refusal`, which `answer` doesn't catch, so its caller has to turn it
 * into a reply.
 */
import { HttpStatus } from '../../src/backoffice/core/http/httpVocabulary';
import { SessionState } from '../../src/backoffice/core/playback/playbackSessionEvents';
import type { Reply } from '../reply';
import { judgePlayouts } from '../reports/judgePlayouts';
import type { VerdictOptions } from '../reports/verdict';
import { judge } from '../reports/verdict';
import type { Services } from '../Services';
import { jsonReply, orNotFound, Refusal } from '../server/jsonReply';
import type { JsonRecord, OperatorRequest } from '../server/request';
import { isRecord, jsonBodyOf, requireText, requireTexts } from '../server/request';
import { ORDER_STATES } from '../shop/Order';
import { SITUATIONS } from '../shop/situations';
import { HeldStatus } from '../shop/statuses';
import { announcementFromJson } from '../xmlBackOffice/notifications';
import { RequestLog } from './RequestLog';
import { Troubles } from './Troubles';
import { CONTROL_PATH, WHEREABOUTS } from './trouble';
import { troubleFromJson } from './troubleFromJson';

/** The control address. */
export class ControlDesk {
  /**
   * The desk keeps this one object for life, and `clear` empties it in place, so others may hold
   * on to it.
   */
  readonly troubles = new Troubles();
  readonly log = new RequestLog();

  /**
   * The keys are a method, one space and the path after `CONTROL_PATH`. The handlers read
   * `this.services` only when they are called, so the table can be a field beside a constructor
   * parameter.
   */
  private readonly commands: Readonly<Record<string, (request: OperatorRequest) => unknown>> = {
    'POST troubles': (request) => this.troubles.add(troubleFromJson(jsonBodyOf(request))),
    'DELETE troubles': () => this.troubles.clear(),
    'POST expire-tokens': (request) => this.expireTokens(jsonBodyOf(request)),
    'POST expire-device-codes': () => this.services.signIn.expireDeviceCodes(),
    'POST reset-box': (request) =>
      this.services.signIn.boxes.markForReset(requireText(jsonBodyOf(request).serialNumber, 'serialNumber')),
    'POST styling': (request) => this.publishStyling(jsonBodyOf(request)),
    'POST whereabouts': (request) => this.moveViewers(jsonBodyOf(request)),
    'GET orders': () => this.services.households.getOrders(),
    'POST orders': (request) => this.moveOrders(jsonBodyOf(request)),
    'POST subscriptions': (request) => this.setSubscription(jsonBodyOf(request)),
    'POST pay-codes': () => this.services.paymentProvider.payCodes(),
    'POST notifications': (request) => this.services.notifications.announce(announcementFromJson(jsonBodyOf(request))),
    'DELETE notifications': (request) =>
      this.services.notifications.withdraw(requireText(request.query.get('id'), 'id')),
    'DELETE listeners': () => this.services.notifications.hangUp(),
    'GET sessions': () => this.services.xmlBackOffice.sessions.list(),
    'POST sessions': (request) => this.endSessions(jsonBodyOf(request)),
    'GET leases': () => this.services.pellagon.listLeases(),
    'POST leases': () => this.services.pellagon.leases.endAll(),
    'POST capabilities': (request) =>
      this.services.xmlBackOffice.capabilities.withdraw(requireTexts(jsonBodyOf(request).withdrawn, 'withdrawn')),
    'GET mail': () => this.services.households.mailbox.sent,
    'GET reports': () => this.services.collector.reported,
    'GET verdict': ({ query }) => this.judge({ besidePreviews: query.has('besidePreviews') }),
    'GET requests': () => this.log.entries,
    'DELETE requests': () => this.log.clear(),
  };

  constructor(private readonly services: Services) {}

  answer(request: OperatorRequest): Reply {
    // A page's simple POST arrives without a pre-flight; only a browser names an origin.
    if (request.headers.origin) throw new Refusal(HttpStatus.Forbidden, 'Pages may not use the control address');
    // "POST" with "/control/troubles" gives "POST troubles". The cut goes by length alone, so the
    // caller must pass only paths that begin with `CONTROL_PATH`.
    const command = this.commands[`${request.method} ${request.path.slice(CONTROL_PATH.length)}`];
    return jsonReply(orNotFound(command, 'command')(request));
  }

  private judge(options: VerdictOptions): string[] {
    const { witness, households, collector } = this.services;
    const seen = witness.getTestimony(households);
    const { reported } = collector;
    // A single entry in `kvo` sends the whole judgement to `judgePlayouts`, and `options` then has
    // no effect.
    return reported.kvo.length > 0 ? judgePlayouts(seen, reported) : judge(seen, reported, options);
  }

  private expireTokens({ kinds }: JsonRecord): void {
    // Checked before anything expires, so a refused request leaves all tokens as they were.
    if (kinds !== 'access' && kinds !== 'accessAndRefresh') {
      throw new Refusal(HttpStatus.BadRequest, 'kinds: expected "access" or "accessAndRefresh"');
    }
    const { signIn, brelkaSignIn, pellagon } = this.services;
    signIn.expireAccessTokens();
    brelkaSignIn.expireSessions();
    pellagon.access.expire();
    // "access" ends here, after the first three calls; "accessAndRefresh" goes on to what clients
    // would renew their access with.
    if (kinds === 'access') return;
    signIn.expireRefreshTokens();
    brelkaSignIn.forgetSignIns();
    pellagon.access.forgetPasswords();
  }

  private endSessions({ state }: JsonRecord): void {
    // Searching the enum's values both checks the untyped `state` and gives it its type. A missing
    // one matches nothing and is refused.
    const known = Object.values(SessionState).find((name) => name === state);
    if (!known) throw new Refusal(HttpStatus.BadRequest, 'state: no such state');
    this.services.xmlBackOffice.sessions.endAll(known);
  }

  private moveViewers({ to }: JsonRecord): void {
    const whereabouts = WHEREABOUTS.find((known) => known === to);
    if (!whereabouts) throw new Refusal(HttpStatus.BadRequest, `to: expected one of ${WHEREABOUTS.join(', ')}`);
    // One value for all households, not one for each viewer.
    this.services.households.whereabouts = whereabouts;
  }

  private moveOrders({ state, id }: JsonRecord): void {
    const known = ORDER_STATES.find((name) => name === state);
    if (!known) throw new Refusal(HttpStatus.BadRequest, `state: expected one of ${ORDER_STATES.join(', ')}`);
    // An id counts only as a JSON number: 7 is passed on as it is, while "7" or none at all
    // becomes undefined, which stands for no particular order.
    this.services.households.moveOrders(known, typeof id === 'number' ? id : undefined);
  }

  private setSubscription({ username, situation, status, lastsS }: JsonRecord): void {
    // One command serves two purposes. A `situation` takes precedence, and a `status` beside it is
    // then ignored; without one, or with an empty one, the `status` is required.
    if (situation) {
      const known = SITUATIONS.find((name) => name === situation);
      if (!known) throw new Refusal(HttpStatus.BadRequest, `situation: expected one of ${SITUATIONS.join(', ')}`);
      this.services.households.putInSituation(requireText(username, 'username'), known);
      return;
    }
    const known = Object.values(HeldStatus).find((name) => name === status);
    if (!known) throw new Refusal(HttpStatus.BadRequest, 'status: no such status');
    // Seconds on the wire, milliseconds inside: 90 becomes 90000. Without a number no end is
    // passed on.
    const lastsMs = typeof lastsS === 'number' ? lastsS * 1000 : undefined;
    this.services.households.setSubscription(requireText(username, 'username'), known, lastsMs);
  }

  private publishStyling({ colors = {}, images = {} }: JsonRecord): { revision: number } {
    const styling = this.services.content.styling;
    // Both records are checked before `publish` runs, so a bad image keeps the colours from being
    // published too. Either may be left out and then counts as empty.
    return { revision: styling.publish(requireTextRecord(colors, 'colors'), requireTextRecord(images, 'images')) };
  }
}

function requireTextRecord(value: unknown, name: string): Readonly<Record<string, string>> {
  if (!isRecord(value)) throw new Refusal(HttpStatus.BadRequest, `${name}: expected a record`);
  // Each text is checked under its own key, so that key, and not the record's name, is what
  // `requireText` is told.
  return Object.fromEntries(Object.entries(value).map(([key, text]) => [key, requireText(text, key)]));
}
