/*
 * Takes each incoming request through a fixed series of steps: foreign pages are turned away,
 * control requests go to the desk, and the rest wait out the latency before a service is asked. On
 * the way to the service the request is logged and may draw a fault, which can replace, delay,
 * spoil or suppress the answer. The log entry is shared with the desk and filled in as the request
 * proceeds, so tests can watch a request that is still pending.
 */
import type { IncomingMessage, ServerResponse } from 'node:http';
import type { Duplex } from 'node:stream';
import { setTimeout as delay } from 'node:timers/promises';
import { HttpStatus, RequestHeadersKeys } from '../../src/backoffice/core/http/httpVocabulary';
import type { Clock } from '../clock';
import type { Reply } from '../reply';
import type { Route, Services } from '../Services';
import type { ControlDesk } from '../trouble/ControlDesk';
import type { Fault } from '../trouble/trouble';
import { CONTROL_PATH } from '../trouble/trouble';
import { corsHeaders, PREFLIGHT_REPLY } from './cors';
import { Exchange } from './Exchange';
import { isFromForeignPage } from './foreignPages';
import { errorReply, JSON_HEADERS, Refusal } from './jsonReply';
import type { OperatorRequest } from './request';
import { readHead, readRequest } from './request';

const BROKEN_JSON: Reply = { status: HttpStatus.Ok, headers: JSON_HEADERS, body: '{"content":[{"uid":"' };

/** Well-formed, so that a reader of XML takes it, too. */
const PAGE: Reply = {
  status: HttpStatus.Ok,
  headers: { [RequestHeadersKeys.ContentType]: 'text/html; charset=utf-8' },
  body: '<html><head><title>Bad gateway</title></head><body><h1>Bad gateway</h1></body></html>',
};

/** How Pellagon's clients know what they may show. */
const FOR_VIEWERS = { isClvMessage: true };

/** Stands between the socket and the services: cross-origin rules, latency, and the trouble that was asked for. */
export class Gateway {
  constructor(private readonly options: { services: Services; desk: ControlDesk; clock: Clock; latencyMs: number }) {}

  /**
   * Returns before the answer is ready, so failures of `handle` have to be caught here. Errors
   * thrown by a service don't get this far, as `answerOf` turns them into replies.
   */
  serve(incoming: IncomingMessage, response: ServerResponse): void {
    this.handle(incoming, response).catch((error: unknown) => {
      // Reading and waiting fail when the client has gone, which is its right.
      if (!incoming.socket.destroyed) console.error('The operator could not answer', incoming.url, error);
      // Ends the connection, so that the client doesn't wait for an answer that will not come.
      response.destroy();
    });
  }

  /** Any trouble means that there is no connection. */
  connect(incoming: IncomingMessage, socket: Duplex, head: Buffer): void {
    const { services, desk } = this.options;
    const request = readHead(incoming);
    const route = services.route(request);
    const isRefused = isFromForeignPage(incoming.headers) || route.service !== 'notifications';
    // A refused connection is neither logged nor uses up a fault, because the right-hand side is
    // then not evaluated.
    if (isRefused || desk.troubles.take(desk.log.note(request, route))) socket.destroy();
    else services.notifications.accept(incoming, socket, head);
  }

  private async handle(incoming: IncomingMessage, response: ServerResponse): Promise<void> {
    const { desk, clock, latencyMs } = this.options;
    // Comes before the body is read, so a foreign page can't make the operator take one in.
    if (isFromForeignPage(incoming.headers)) {
      return new Exchange(response, {}).send(errorReply(HttpStatus.Forbidden, 'Only pages on loopback are served'));
    }

    const request = await readRequest(incoming);
    if (request.path.startsWith(CONTROL_PATH)) {
      // Without cross-origin headers: this address is for tests, not for pages.
      return new Exchange(response, {}).send(await answerOf({ answer: () => desk.answer(request) }));
    }

    // Setting `Date` here keeps Node from adding the system's time: clients see the operator's
    // clock.
    const exchange = new Exchange(response, { ...corsHeaders(request), Date: new Date(clock.nowMs()).toUTCString() });
    await exchange.wait(latencyMs);
    // Pre-flights wait for the latency like other requests, but are not routed or logged and draw
    // no fault.
    if (request.method === 'OPTIONS') exchange.send(PREFLIGHT_REPLY);
    else await this.pass(request, exchange);
  }

  private async pass(request: OperatorRequest, exchange: Exchange): Promise<void> {
    const { services, desk } = this.options;
    const route = services.route(request);
    // Logged before any waiting, so that a hanging request can already be seen. `fault` and
    // `status` are added to this same entry later; after `refuse` the status stays unset.
    const entry = desk.log.note(request, route);
    const fault = desk.troubles.take(entry);
    entry.fault = fault?.kind;

    if (fault?.kind === 'refuse') return exchange.hangUp();
    // Goes on although the client has hung up: what it asked for is done all the same.
    if (fault?.kind === 'slow') await delay(fault.delayMs, undefined, { ref: false });
    // Once released, the request is answered as usual, since no later step treats `hang`
    // specially.
    if (fault?.kind === 'hang') await desk.troubles.untilCleared();

    // With `status`, `page` and `brokenJson` the service is never asked, so nothing happens there.
    // With `lost` and `drop` it is asked, and only the answer suffers.
    const answer = replacementFor(fault, route) ?? (await answerOf(route, fault));
    const reply = fault?.kind === 'lost' ? { ...PAGE, status: fault.status } : answer;
    entry.status = reply.status;
    if (fault?.kind === 'drop') exchange.sendHalf(reply);
    else exchange.send(reply);
  }
}

/**
 * Gives the reply that stands in for the service's own, or undefined if the service is to be
 * asked. A `status` fault takes the error format of the route, and is marked for viewers only if
 * it brings its own message: `{ status: 403, errorCode: 'NotEntitled' }` says "Trouble on request"
 * and carries no mark.
 */
function replacementFor(fault: Fault | undefined, { refuse = errorReply }: Route): Reply | undefined {
  if (fault?.kind === 'status') {
    const { status, message, errorCode } = fault;
    return refuse(status, message ?? 'Trouble on request', errorCode, message === undefined ? {} : FOR_VIEWERS);
  }
  if (fault?.kind === 'page') return PAGE;
  return fault?.kind === 'brokenJson' ? BROKEN_JSON : undefined;
}

async function answerOf({ answer, refuse = errorReply }: Route, fault?: Fault): Promise<Reply> {
  try {
    // The `await` matters: without it, a rejected promise would slip past the `catch` below.
    return await answer(fault?.kind);
  } catch (error) {
    // A refusal is an expected answer in the route's own error format; any other error is logged
    // and becomes a 500 that doesn't reveal its message.
    if (error instanceof Refusal) return refuse(error.status, error.message, error.errorCode, error.details);
    console.error('A service of the operator failed', error);
    return refuse(HttpStatus.InternalServerError, 'The service failed');
  }
}
