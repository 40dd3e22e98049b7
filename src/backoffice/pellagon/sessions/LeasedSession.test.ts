import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { Configuration } from '../../../app/config/Configuration';
import { MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { MINUTE_MS, SECOND_MS } from '../../../core/time';
import { delay } from '../../../core/timers';
import { bindFakePlatform } from '../../../platform/fake/fakePlatform';
import { bindFakeAdapterContext } from '../../../testing/fakeAdapterContext';
import { bindFakeMiddleware } from '../../../testing/fakeMiddleware';
import { SessionTerminationReason } from '../../core/playback/playbackSessionEvents';
import type { Command } from '../protocol/commands';
import { QdxError, QdxTvPlaybackType } from '../protocol/vocabulary';
import { LeasedSession } from './LeasedSession';
import { LeaseOffice } from './LeaseOffice';
import { findLeaseCommands } from './leases';

beforeEach(() => {
  // Date is faked along with the timers, so the ends of leases move on with the time that a test
  // advances.
  vi.useFakeTimers();
  bindFakePlatform();
  bindFakeMiddleware({ configuration: new Configuration() });
  bindFakeAdapterContext();
});
afterEach(() => void vi.useRealTimers());

const ANSWER_MS = 100;

/**
 * A function, because the end has to be counted anew for each answer.
 */
const inFiveMinutes = () => Date.now() + 5 * MINUTE_MS;

/** Each new lease has the next number. */
function atService(refuse: (name: string) => QdxError | undefined = () => undefined, getExpiry = inFiveMinutes) {
  const sent: string[] = [];
  let leases = 0;
  async function ask({ name, queryParams }: Command) {
    // Written down before the delay, so a request shows up while its answer is still on its way.
    // The command tv_play_lease_renew for lease 1 becomes "renew 1", and a creation just "new".
    sent.push(`${name.replace('tv_play_lease_', '')} ${queryParams.lease ?? ''}`.trim());
    await delay(ANSWER_MS);
    const status = refuse(name);
    if (status) throw new MWError(MWErrorType.UnknownError, '', status, { status });
    // Only a creation raises the number, so a renewal is answered with the id of the latest lease.
    if (name.endsWith('_new')) leases += 1;
    return { mediaPlayLease: { id: leases, expiry: getExpiry() } };
  }
  const subject = { kind: QdxTvPlaybackType.LIVE, id: 'one' };
  const data = { id: 'sessionId', assets: [{ url: 'live.mpd' }] };
  // This ask ignores the retryParams that LeaseOffice passes, so a refusal reaches the office
  // without further attempts.
  const session = new LeasedSession(data, new LeaseOffice({ ask }), findLeaseCommands(subject, 'tv'));
  return { session, sent };
}

test('a lease is renewed before it ends, and given back with the session', async () => {
  const { session, sent } = atService();
  session.initialize();
  // The lease arrives after 100 ms and is renewed 20 seconds before its end, at 4 min 40.1 s. The
  // clock stands at 4 min 39 s here, and two seconds later the renewal has been sent and answered.
  await vi.advanceTimersByTimeAsync(5 * MINUTE_MS - 21 * SECOND_MS);
  expect(sent).toEqual(['new']);
  await vi.advanceTimersByTimeAsync(2 * SECOND_MS);
  await session.terminate(SessionTerminationReason.UserAction);
  // Long enough for two more renewals, had the session not stopped its timer.
  await vi.advanceTimersByTimeAsync(10 * MINUTE_MS);
  expect(sent).toEqual(['new', 'renew 1', 'cancel 1']);
});

test.each([0, -1])('a lease whose end is %i lasts for ever', async (expiry) => {
  const { session, sent } = atService(undefined, () => expiry);
  session.initialize();
  // If such an end were treated as a time, the shortest pause of ten seconds would apply and
  // renewals would show up long before this.
  await vi.advanceTimersByTimeAsync(5 * MINUTE_MS);
  expect(sent).toEqual(['new']);
});

test('in the place of one that the service has ended comes another, and that one is given back', async () => {
  // Only renewals are refused. The office then asks for a new lease within the same call, and the
  // session ends up with number 2.
  const { session, sent } = atService((name) => (name.endsWith('renew') ? QdxError.CPLExpired : undefined));
  session.initialize();
  await vi.advanceTimersByTimeAsync(5 * MINUTE_MS);
  await session.terminate(SessionTerminationReason.UserAction);
  await vi.advanceTimersByTimeAsync(ANSWER_MS);
  expect(sent).toEqual(['new', 'renew 1', 'new', 'cancel 2']);
});

test('a session that ends while its lease is on its way gives that back when it comes', async () => {
  const { session, sent } = atService();
  session.initialize();
  // Half the delay: the creation has been sent, but the session has no id yet that it could
  // cancel.
  await vi.advanceTimersByTimeAsync(ANSWER_MS / 2);
  await session.terminate(SessionTerminationReason.UserAction);
  await vi.advanceTimersByTimeAsync(2 * ANSWER_MS);
  expect(sent).toEqual(['new', 'cancel 1']);
});
