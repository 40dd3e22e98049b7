import { TENANT } from '../operator/deployment';
import { MOST_STREAMS } from '../operator/household/Household';
import type { Operator } from '../operator/startOperator';
import { RequestHeadersKeys } from '../src/backoffice/core/http/httpVocabulary';
import { MWErrorType } from '../src/core/errorTypes';
import { expect, test } from './journey';

/** As other devices of the account would. Answers the function that ends those streams. */
async function takeAllStreams(operator: Operator, token: string): Promise<() => Promise<unknown>> {
  const send = (method: string, service: string, path: string, json?: object) =>
    fetch(`${operator.url}/${service}/${TENANT}/${path}`, {
      method,
      headers: { [RequestHeadersKeys.XSSession]: token },
      body: JSON.stringify(json),
    });
  const take = async (): Promise<string> => {
    const { streamId } = await (await send('POST', 'playback', 'ticket', { assetId: 'channel-1' })).json();
    await send('POST', 'concurrency-control', streamId);
    return streamId;
  };
  const streamIds = await Promise.all(Array.from({ length: MOST_STREAMS }, take));
  return () => Promise.all(streamIds.map((streamId) => send('DELETE', 'concurrency-control', streamId)));
}

test('each refusal of a channel is told by its reason, and everything else goes on', async ({
  viewer,
  page,
  operator,
}) => {
  const { control } = operator;
  const banner = page.getByTestId('player_error_banner');
  const expectRefusal = async (title: string, type?: MWErrorType) => {
    await expect(banner).toContainText(title);
    if (type) await expect(banner).toContainText(String(type));
  };
  const refuseTickets = (status: number, errorCode?: string) => () =>
    control.cause({ kind: 'status', status, errorCode, service: 'playback', endpoint: 'createPlaybackSession' });

  // From the start, so that no ticket can have been fetched ahead.
  await control.moveViewers('abroad');
  const firstRequest = page.waitForRequest(/accounts\/profiles/);
  await viewer.arriveAtHome();
  const token = (await (await firstRequest).headerValue(RequestHeadersKeys.XSSession)) ?? '';

  const refusals: [cause: () => Promise<void>, title: string, type?: MWErrorType][] = [
    [() => control.moveViewers('abroad'), 'Not available here'],
    [() => control.moveViewers('behindProxy'), 'Not available through a VPN'],
    [refuseTickets(403, 'NotEntitled'), 'You can’t watch this now'],
    [refuseTickets(403, 'TstvOperationUnavailable'), 'can’t be opened', MWErrorType.PlaybackSessionContentNotAvailable],
    [refuseTickets(403), 'You can’t watch this now'],
    [refuseTickets(500), 'can’t be opened'],
  ];
  for (const [index, [cause, title, type]] of refusals.entries()) {
    await test.step(title, async () => {
      await cause();
      await viewer.press(viewer.focused);
      await expectRefusal(title, type);
      await viewer.goBack();
      await viewer.expectHome();
      await viewer.moveFocus(index % 2 ? 'ArrowLeft' : 'ArrowRight');
      await control.clearTroubles();
    });
  }
  expect(await control.fetchRequests({ service: 'concurrency-control' }), 'streams that were counted').toEqual([]);

  await control.moveViewers('home');
  const endOtherStreams = await takeAllStreams(operator, token);
  await viewer.press(viewer.focused);
  await expectRefusal('Too many screens at once');

  await endOtherStreams();
  await viewer.press(page.getByTestId('button_retry'));
  await viewer.expectPlaying();
  await expect(banner).toBeHidden();
});
