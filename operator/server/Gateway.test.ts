/*
 * Drives a running operator over real connections, mostly by causing a fault through its control
 * client and then sending requests that should or should not meet it. What a client sees is boiled
 * down by `outcomeOf` to a short text, while the request log shows what the gateway did behind the
 * answer. Faults last until cleared or used up, so the order of causing, sending and clearing
 * matters within a test.
 */
import { once } from 'node:events';
import { get } from 'node:http';
import { expect, it, vi } from 'vitest';
import { startOperator } from '../startOperator';
import { Visitor } from '../testing/Visitor';
import type { Fault } from '../trouble/trouble';

/**
 * The tests below count on this path reaching the endpoint `getPage` of `cms`.
 */
const HOME = 'pages/zorvan-home-page';

/**
 * Tells apart how far an answer got: no response at all, a status whose body broke off, a body
 * that is no JSON, or a whole answer. An error body with the code NotEntitled and status 403
 * becomes "403 NotEntitled".
 */
async function outcomeOf(answer: Promise<Response>): Promise<string> {
  const response = await answer.catch(() => undefined);
  if (!response) return 'no answer';
  const body = await response.text().catch(() => undefined);
  if (body === undefined) return `${response.status}, cut off`;
  try {
    // Without an error code, `join` turns the undefined into an empty text, and `trim` takes off
    // the space that leaves: "200 " becomes "200".
    return [response.status, JSON.parse(body).errors?.[0]?.errorCode].join(' ').trim();
  } catch {
    return `${response.status}, unreadable`;
  }
}

/**
 * The pending outcome is wrapped in an object because an async function that returned the bare
 * promise would settle only with it, and the caller would wait for an answer that can't come
 * before the troubles are cleared.
 */
async function hangingRequest(visitor: Visitor): Promise<{ outcome: Promise<string> }> {
  const { control } = visitor.operator;
  // Control requests are answered before the gateway looks for a fault, so even a hang of all
  // services leaves the calls below working.
  await control.cause({ kind: 'hang', service: 'all' });
  await control.clearRequests();
  const outcome = outcomeOf(visitor.send('cms', HOME));
  // Waits until the gateway has logged the request with its fault; a caller that cleared the
  // troubles sooner could do so before the request had met them. The array has to match in length
  // too, hence the clearing of the log above.
  await vi.waitFor(async () => expect(await control.fetchRequests()).toMatchObject([{ fault: 'hang' }]));
  return { outcome };
}

// With `drop` the status still arrives, because the head leaves before half of the body does.
it.each<[Fault, string]>([
  [{ kind: 'refuse' }, 'no answer'],
  [{ kind: 'status', status: 403, errorCode: 'NotEntitled' }, '403 NotEntitled'],
  [{ kind: 'brokenJson' }, '200, unreadable'],
  [{ kind: 'page' }, '200, unreadable'],
  [{ kind: 'drop' }, '200, cut off'],
])('strikes with %o as often as asked, and only where asked', async (fault, outcome) => {
  const visitor = await Visitor.signedIn();
  await visitor.operator.control.cause({ ...fault, service: 'cms', endpoint: 'getPage', times: 2 });

  // Another service, then another endpoint of the same service: neither may be struck or use up
  // one of the two strikes.
  const outcomes = [
    await outcomeOf(visitor.send('catalogue', 'epg/stations')),
    await outcomeOf(visitor.send('cms', 'avatars')),
  ];
  // A pre-flight is answered before any fault is taken, so this one must not count towards `times`
  // either.
  await visitor.send('cms', HOME, 'OPTIONS');
  // Sent one after the other, so that the first two meet the fault and the third finds it used up.
  for (let attempt = 0; attempt < 3; attempt++) outcomes.push(await outcomeOf(visitor.send('cms', HOME)));
  expect(outcomes).toEqual(['200', '200', outcome, outcome, '200']);
});

it('troubles the sign-in service too, by a piece of the path, until it is cleared', async () => {
  const visitor = await Visitor.arrive();
  const tokens = await visitor.signIn();
  // Without `times` the fault keeps striking, which the two renewals below show. The service is
  // asked before its answer is cut in half, so the same tokens have to be accepted again.
  await visitor.operator.control.cause({ kind: 'drop', service: 'sign-in', pathIncludes: '/token' });
  expect(await outcomeOf(visitor.renew(tokens))).toBe('200, cut off');
  expect(await outcomeOf(visitor.renew(tokens))).toBe('200, cut off');
  await visitor.operator.control.clearTroubles();
  expect(await outcomeOf(visitor.renew(tokens))).toBe('200');
});

it('adds a slow answer to the latency', async () => {
  const visitor = await Visitor.arrive({ latencyMs: 100 });
  await visitor.operator.control.cause({ kind: 'slow', delayMs: 150, service: 'cms' });
  const startMs = performance.now();
  expect(await outcomeOf(visitor.send('cms', HOME))).toBe('200');
  // Latency and fault add up to 100 + 150 = 250 ms; the bound leaves 5 ms of tolerance.
  expect(performance.now() - startMs).toBeGreaterThan(245);
});

it('does late what was asked for, also for a client that has hung up', async () => {
  const { control, url } = (await Visitor.arrive()).operator;
  await control.cause({ kind: 'slow', delayMs: 100, service: 'location' });
  // The client leaves after 50 ms, during the 100 ms of the fault. It must not leave during the
  // latency before that, since that wait is given up when the connection ends.
  await expect(fetch(`${url}/location`, { signal: AbortSignal.timeout(50) })).rejects.toThrow();
  const fetchLast = async () => (await control.fetchRequests()).at(-1);
  await vi.waitFor(async () => expect(await fetchLast()).toMatchObject({ path: '/location', status: 200 }));
});

it('holds a hanging request back until the troubles are cleared', async () => {
  const visitor = await Visitor.arrive();
  const { control } = visitor.operator;
  const { outcome } = await hangingRequest(visitor);
  // The entry is logged before the hang begins, but gets its status only once there is a reply.
  expect((await control.fetchRequests())[0]?.status).toBeUndefined();
  await control.clearTroubles();
  expect(await outcome).toBe('200');
  expect(await control.fetchRequests({ service: 'cms', endpoint: 'getPage' })).toMatchObject([{ status: 200 }]);
});

it('closes at once over a hanging request, and frees its port', async () => {
  const visitor = await Visitor.arrive();
  const port = Number(new URL(visitor.operator.url).port);
  // Shows that the port is really taken; without this, the restart at the end would prove nothing.
  await expect(startOperator({ port })).rejects.toMatchObject({ code: 'EADDRINUSE' });
  const { outcome } = await hangingRequest(visitor);
  await visitor.operator.close();
  expect(await outcome).toBe('no answer');
  await (await startOperator({ port })).close();
});

it('refuses a trouble that could never strike', async () => {
  const { control } = (await Visitor.arrive()).operator;
  // `getPage` belongs to another service, so the control client already rejects the call that
  // causes the trouble, before any request is sent.
  await expect(control.cause({ kind: 'hang', service: 'playback', endpoint: 'getPage' })).rejects.toThrow('endpoint');
});

it('publishes a styling as a new revision', async () => {
  const visitor = await Visitor.arrive();
  // Read first for two reasons: the revision has to change, and the colours that were not
  // published have to stay as they were.
  const before = await visitor.read<{ revision: number; colorSchema: object }>('cms', 'brands/zorvan5/5');
  const revision = await visitor.operator.control.publishStyling({ base1: '#FF0000' });
  expect(revision).not.toBe(before.revision);
  expect(await visitor.read('cms', 'brands/zorvan5/5')).toMatchObject({
    revision,
    colorSchema: { ...before.colorSchema, base1: '#FF0000' },
  });
});

it('lets pages of another origin on loopback read its answers, errors included, but not use the control address', async () => {
  const { url } = (await Visitor.arrive()).operator;
  const origin = 'http://localhost:8080';
  const send = (path: string, method: string) => fetch(url + path, { method, headers: { origin } });

  const preflight = await send('/catalogue/corandel/epg/stations', 'OPTIONS');
  expect(preflight.headers.get('access-control-allow-headers')).toContain('X-S-Session');
  // Sent without a session, hence the 401. It must still carry the cross-origin headers, or the
  // browser would keep the error from the page.
  const refused = await send('/catalogue/corandel/epg/stations', 'GET');
  expect([refused.status, refused.headers.get('access-control-allow-origin')]).toEqual([401, origin]);
  // A loopback origin passes the gateway's own test for foreign pages, so this 403 comes from the
  // control desk's answer.
  expect((await send('/control/requests', 'GET')).status).toBe(403);
});

// Host names are compared whole, so `localhost.example.org` is foreign, and the origin `null` is
// no URL at all. In the last row the loopback referer decides, and `sec-fetch-site` is not
// consulted.
it.each([
  { status: 403, who: 'a foreign page', headers: { origin: 'http://localhost.example.org' } },
  { status: 403, who: 'a sandboxed frame', headers: { origin: 'null' } },
  { status: 403, who: "a foreign page's picture", headers: { referer: 'https://example.org/' } },
  { status: 403, who: 'a page that hides its address', headers: { 'sec-fetch-site': 'cross-site' } },
  { status: 403, who: 'a page whose name leads to loopback', headers: { host: 'example.org:8080' } },
  {
    status: 200,
    who: "a local page's picture",
    headers: { referer: 'http://localhost/', 'sec-fetch-site': 'cross-site' },
  },
])('answers $status to $who', async ({ status, headers }) => {
  const { url } = (await Visitor.arrive()).operator;
  // Not `fetch`, which lets nobody set the host.
  const [response] = await once(get(`${url}/location`, { headers }), 'response');
  // `resume` discards the body, which would otherwise sit unread and hold on to the connection.
  expect(response.resume().statusCode).toBe(status);
});
