/*
 * Runs a real WebSocket server on the loopback address and checks that a socket from
 * `openNodeSocket` reports its opening, then the one message, and finally the close.
 */
import { once } from 'node:events';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { expect, it } from 'vitest';
import { WebSocketServer } from 'ws';
import { openNodeSocket } from './nodeSockets';

it('hears what the other end says, and that it is gone', async () => {
  const server = createServer();
  const sockets = new WebSocketServer({ noServer: true });
  server.on('upgrade', (request, socket, head) =>
    sockets.handleUpgrade(request, socket, head, (client) => {
      client.send('news');
      client.close();
    }),
  );
  // Port 0 lets the system pick a free port, which `address()` can tell only once the server
  // listens.
  await once(server.listen(0, '127.0.0.1'), 'listening');
  const socket = openNodeSocket(`ws://127.0.0.1:${(server.address() as AddressInfo).port}`);
  const heard: unknown[] = [];
  await new Promise<void>((resolve) => {
    socket.onopen = () => heard.push('open');
    socket.onmessage = ({ data }) => heard.push(data);
    socket.onclose = () => resolve();
  });
  server.close();
  expect(heard).toEqual(['open', 'news']);
});
