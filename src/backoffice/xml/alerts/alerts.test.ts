import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { MINUTE_MS, SECOND_MS } from '../../../core/time';
import { DeviceManager } from '../../../platform/DeviceManager';
import { bindFakePlatform } from '../../../platform/fake/fakePlatform';
import { jsonResponse } from '../../../platform/fake/ScriptedHttp';
import type { Socket } from '../../../platform/sockets';
import { bindFakeAdapterContext } from '../../../testing/fakeAdapterContext';
import { bindFakeMiddleware } from '../../../testing/fakeMiddleware';
import { createScriptedXmlAdapter } from '../../../testing/scriptedAdapters';
import { NotificationSocket } from './NotificationSocket';

const SETTINGS = {
  NotificationsServerURL: 'wss://push.test',
  NotificationsPingInterval: 2 * SECOND_MS,
  NotificationsRetryInterval: MINUTE_MS,
  NotificationsMaxRetries: 3,
};

class ScriptedSocket implements Socket {
  readonly sent: unknown[] = [];
  isClosed = false;
  onopen: (() => void) | null = null;
  onmessage: ((event: { data: string }) => void) | null = null;
  onerror = null;
  onclose: (() => void) | null = null;

  constructor(readonly url: string) {}

  send(data: unknown): void {
    this.sent.push(data);
  }

  close(): void {
    this.isClosed = true;
  }
}

function setUp(findCustomerId: () => string | undefined = () => 'c1') {
  const sockets: ScriptedSocket[] = [];
  const openSocket = (url: string) => {
    const socket = new ScriptedSocket(url);
    sockets.push(socket);
    return socket;
  };
  const { network } = bindFakePlatform({ openSocket });
  bindFakeMiddleware({ configuration: { notificationService: SETTINGS } });
  bindFakeAdapterContext();
  DeviceManager.getInstance().setId('tv');
  const heard: string[] = [];
  const listener = new NotificationSocket(findCustomerId, ({ instanceId }) => heard.push(instanceId));
  listener.start();
  const last = () => sockets[sockets.length - 1] as ScriptedSocket;
  return { network, sockets, heard, listener, last };
}

beforeEach(() => void vi.useFakeTimers({ now: Date.parse('2026-03-01T20:00:00Z') }));
afterEach(() => void vi.useRealTimers());

it('listens for the customer on this device, and shows that it is there', async () => {
  const { sockets, listener, last } = setUp();
  listener.start();
  last().onopen?.();
  await vi.advanceTimersByTimeAsync(5 * SECOND_MS);
  expect(sockets.map(({ url, sent }) => [url, sent])).toEqual([
    ['wss://push.test?CustomerId=c1&CpeId=tv', ['ping', 'ping']],
  ]);
  listener.stop();
  await vi.advanceTimersByTimeAsync(MINUTE_MS);
  expect([last().isClosed, last().sent.length, sockets.length]).toEqual([true, 2, 1]);
});

it('listens for whoever signs in after it was started', () => {
  let customerId: string | undefined;
  const { sockets, listener } = setUp(() => customerId);
  customerId = 'c2';
  listener.start();
  listener.start();
  expect(sockets.map(({ url }) => url)).toEqual(['wss://push.test?CustomerId=c2&CpeId=tv']);
});

it('passes on what is due, and survives what it can not read', () => {
  const { heard, last } = setUp();
  const push = (fields: object) => last().onmessage?.({ data: JSON.stringify({ Notification: fields }) });
  const [past, future] = ['2026-03-01T19:59:59Z', '2026-03-01T21:00:00Z'];
  last().onmessage?.({ data: '{}' });
  last().onmessage?.({ data: 'no JSON' });
  push({ InstanceId: 'over', DeliveryWindowStart: past, DeliveryWindowEnd: past });
  push({ InstanceId: 'early', DeliveryWindowStart: future, DeliveryWindowEnd: future });
  push({ InstanceId: 'due', DeliveryWindowStart: past, DeliveryWindowEnd: future });
  push({ InstanceId: 'always', DeliveryWindowStart: past });
  expect(heard).toEqual(['due', 'always']);
});

it('never gives up: it tries more and more seldom, and at once when the network is back', async () => {
  const { network, sockets, last } = setUp();
  const pauses: number[] = [];
  for (let attempt = 0; attempt < 8; attempt++) {
    const count = sockets.length;
    last().onclose?.();
    let seconds = 0;
    for (; sockets.length === count; seconds++) await vi.advanceTimersByTimeAsync(SECOND_MS);
    pauses.push(seconds / 60);
  }
  expect(Math.max(...pauses.slice(0, 3))).toBeLessThanOrEqual(1);
  expect(Math.min(...pauses.slice(-2))).toBeGreaterThan(3);
  expect(Math.max(...pauses)).toBeLessThanOrEqual(5);

  const count = sockets.length;
  last().onclose?.();
  network.setState({ isConnected: true, isInternetReachable: true });
  expect(sockets).toHaveLength(count + 1);
});

it('reads an alert in the languages that are asked for', async () => {
  const offered = [
    ['Message', 'MessageType'],
    ['CAP', 'Status'],
    ['CAPInfo', 'Event'],
  ].map(([id, Value]) => ({ id, Properties: { Property: { Value } } }));
  const { adapter, http } = await createScriptedXmlAdapter(offered);
  const info = {
    Language: 'he',
    Event: 'Flood',
    Expires: '2026-03-01T21:00:00Z',
    CAPAreas: { CAPArea: { AreaDesc: 'Northport' } },
    CAPParameters: {
      CAPParameter: [
        { ValueName: 'text', Value: 'Go north' },
        { ValueName: 'none', Value: '' },
      ],
    },
    CAPResources: { CAPResource: { ResourceDesc: 'Siren', MimeType: 'audio/mpeg', DerefUri: 'data:' } },
  };
  http.on(
    'https://bo.example/',
    jsonResponse({ Message: { id: 'm1', CAP: { CAP: [{ CAPInfos: { CAPInfo: info } }, {}] } } }),
  );
  expect(await adapter.getCAPMessage({ id: 'm1', languages: ['en', 'he'] })).toEqual({
    id: 'm1',
    infos: [
      {
        ...{ language: 'he', event: 'Flood', senderName: '', instruction: '', description: '' },
        expires: new Date('2026-03-01T21:00:00Z'),
        areasDescriptions: ['Northport'],
        params: { text: 'Go north' },
        resources: [{ description: 'Siren', mimeType: 'audio/mpeg', uri: undefined, derefUri: 'data:' }],
      },
    ],
  });
  expect(http.requests[http.requests.length - 1]?.body).toContain('Language==en||Language==he');
});
