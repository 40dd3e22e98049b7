/*
 * Tests the leases that a device needs to play channels and films: how long they last, how many
 * may run at once, who ends them and how refusals read. Each test signs in anew through atHome,
 * which adds a movable clock and the helpers playOn and renew. Both helpers return the lease if
 * there is one and the bare status otherwise, so that a test can compare either outcome directly.
 */
import { expect, test } from 'vitest';
import { command } from '../../src/backoffice/pellagon/protocol/commands';
import { QdxError, QdxTvPlaybackType } from '../../src/backoffice/pellagon/protocol/vocabulary';
import { MINUTE_MS } from '../catalogue/time';
import { signedInByCommand } from '../testing/commandClient';

const NOW_MS = Date.parse('2026-03-10T20:00:00Z');

/** Two streams at once are all that this household may have. */
async function atHome() {
  // nowMs reads timeMs at each call, so a test moves time by assigning clock.timeMs, without
  // waiting.
  const clock = { timeMs: NOW_MS, nowMs: () => clock.timeMs };
  const visit = await signedInByCommand({ username: 'family', clock });
  const playOn = async ({ ask, deviceId }: Pick<typeof visit, 'ask' | 'deviceId'>, channel = 'channel-1') => {
    const { status, mediaPlayLease } = await ask(
      command('tv_play_lease_new', channel, deviceId, QdxTvPlaybackType.LIVE),
    );
    return mediaPlayLease ?? status;
  };
  const renew = async (lease: string) => {
    const { status, mediaPlayLease } = await visit.ask(command('tv_play_lease_renew', lease));
    return mediaPlayLease ?? status;
  };
  return { ...visit, clock, playOn, renew };
}

test('a lease that is renewed in time goes on, and one that is not makes room', async () => {
  const { clock, playOn, renew, ...visit } = await atHome();
  const kept = await playOn(visit);
  const forgotten = await playOn(visit, 'channel-2');
  expect(kept.expiry).toBe(NOW_MS + 5 * MINUTE_MS);
  expect(await playOn(visit, 'channel-3')).toBe(QdxError.CPLLimitReached);

  // A millisecond before its expiry a lease can still be renewed. The new five minutes count from
  // the renewal, not from the old expiry, so this one now ends 9:59.999 after the start.
  clock.timeMs = kept.expiry - 1;
  expect(await renew(kept.id)).toEqual({ id: kept.id, expiry: clock.timeMs + 5 * MINUTE_MS });
  expect(await playOn(visit, 'channel-3')).toBe(QdxError.CPLLimitReached);
  // At the very moment of its expiry a lease is over. Both began at the same time, so only the
  // renewed one lives on; channel-3 gets the place that became free, and channel-4 finds none.
  clock.timeMs = forgotten.expiry;
  expect(await renew(forgotten.id)).toBe(QdxError.CPLExpired);
  expect(await playOn(visit, 'channel-3')).toMatchObject({ expiry: expect.any(Number) });
  expect(await playOn(visit, 'channel-4')).toBe(QdxError.CPLLimitReached);
});

test('a device gives up its own leases alone', async () => {
  const { openSession, operator, playOn, ...visit } = await atHome();
  const phone = await openSession('PHONE');
  await playOn(visit);
  await playOn(phone, 'channel-2');
  // The phone asks in its own session, so the lease of the first device on channel-1 has to
  // remain.
  await phone.ask(command('cancel_device_leases'));
  expect(await operator.control.fetchLeases()).toEqual([{ username: 'family', streamOf: 'channel-1' }]);
});

test('what the operator ends has to be leased anew, and can be', async () => {
  const { operator, playOn, renew, ...visit } = await atHome();
  const { id } = await playOn(visit);
  // As many leases are asked for as the household may have, so that one which still counted after
  // its end could show as a refusal below.
  await playOn(visit);
  await operator.control.endLeases();
  expect(await renew(id)).toBe(QdxError.CPLExpired);
  expect(await playOn(visit)).toMatchObject({ id: expect.any(String) });
});

test('a title is leased once it was bought, and only at home', async () => {
  const { ask, credentials, deviceId, operator } = await atHome();
  const details = async () => (await ask(command('vod_media_details', 'film-12', 'studio'))).vodMedia[0];
  const play = (purchase: string) => ask(command('vod_play_lease_new', 'film-12', 'studio', purchase, deviceId));
  expect((await details()).purchased).toBeUndefined();
  // This id has the very form that a purchase gets later, and still no lease is given before the
  // film is bought.
  expect((await play('purchase-film-12')).mediaPlayLease).toBeUndefined();

  await ask(command('vod_purchase_media', 'film-12', 'studio', credentials));
  // The details are read again, because the purchase id appears in them only after buying.
  const { purchaseID } = (await details()).purchased;
  // The empty object asks only that a lease is there, whatever it contains.
  expect(await play(purchaseID)).toMatchObject({ status: QdxError.Success, mediaPlayLease: {} });
  // Nothing but the place of the viewer changes, so the refusal that follows can't come from the
  // purchase.
  await operator.control.moveViewers('abroad');
  expect(await play(purchaseID)).toMatchObject({ status: QdxError.CPLNewNetworkRestriction, isClvMessage: true });
});

test('any refusal can be had on request, in words for the viewer', async () => {
  const { ask, deviceId, operator } = await atHome();
  // The refusal travels in the body of an answer with HTTP status 200, and its code is given as
  // text.
  const refusal = { kind: 'status', status: 200, errorCode: '4102', message: 'One at a time' } as const;
  await operator.control.cause({ ...refusal, service: 'commands', endpoint: 'tv_play_lease_new' });
  const answer = await ask(command('tv_play_lease_new', 'channel-1', deviceId, QdxTvPlaybackType.LIVE));
  expect(answer).toEqual({
    status: QdxError.CPLChannelStreamLimitReached,
    message: 'One at a time',
    isClvMessage: true,
  });
});
