import { once } from 'node:events';
import type { IncomingMessage } from 'node:http';
import type { AddressInfo } from 'node:net';
import { expect, test } from 'vitest';
import { WebSocket, WebSocketServer } from 'ws';
import { createOutlet } from './outlet';

test('what a client reads no longer counts, and what comes too late for it never does', async () => {
  const server = new WebSocketServer({ port: 0 });
  const client = new WebSocket(`ws://127.0.0.1:${(server.address() as AddressInfo).port}`);
  const [socket, { socket: stream }] = (await once(server, 'connection')) as [
    WebSocket,
    IncomingMessage,
  ];
  let untaken = 0;
  const outlet = createOutlet({
    socket,
    stream,
    most: () => 64 * 1024,
    changed: bytes => {
      untaken += bytes;
    },
  });
  const long = 'x'.repeat(300_000);
  outlet.send(long);
  expect(untaken).toBe(long.length);
  await once(client, 'message');
  outlet.askWhetherTaken();
  while (untaken) await once(socket, 'pong');

  client.terminate();
  await once(socket, 'close');
  outlet.send(long);
  expect([untaken, outlet.untaken(), outlet.stuckFor()]).toEqual([0, 0, 0]);
  server.close();
});
