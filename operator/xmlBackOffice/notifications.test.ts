/*
 * Exercises the notification socket end to end: a client connects by WebSocket, and what is done
 * through the operator's control then arrives as parsed messages. The same alert is announced
 * twice and withdrawn, and after that a refusal is caused and a second client tries to connect.
 */
import { expect, it } from 'vitest';
import { openNodeSocket } from '../../src/platform/fake/nodeSockets';
import { Visitor } from '../testing/Visitor';

it('tells all who listen what is announced, changed and withdrawn', async () => {
  const { operator } = await Visitor.arrive({ backOffice: 'Vrx7' });
  const { control } = operator;
  // Only the first "http" is replaced, so an https address would turn into wss.
  const address = `${operator.url.replace('http', 'ws')}/notifications?CustomerId=1&CpeId=tv`;
  const heard: unknown[] = [];
  const listen = () =>
    new Promise<string>((resolve) => {
      const socket = openNodeSocket(address);
      socket.onopen = () => resolve('open');
      socket.onerror = () => resolve('refused');
      socket.onmessage = ({ data }) => {
        const { InstanceId, MessageType, ActionType, Reference } = JSON.parse(data).Notification;
        heard.push([InstanceId, MessageType, ActionType, Reference]);
      };
    });

  expect(await listen()).toBe('open');
  const texts = { en: { title: 'Flood', text: 'Go north' } };
  await control.announce({ id: 'flood', kind: 'alert', texts });
  await control.announce({ id: 'flood', kind: 'alert', texts });
  await control.withdrawAnnouncement('flood');
  // Messages arrive some time after the control calls return, so the list is polled until it
  // matches.
  await expect
    .poll(() => heard)
    .toEqual([
      ['flood', 'CAP', 'New', undefined],
      ['flood', 'CAP', 'Update', undefined],
      ['flood', 'CAP', 'Cancel', ['flood']],
    ]);

  await control.cause({ kind: 'refuse', service: 'notifications' });
  expect(await listen()).toBe('refused');
});
