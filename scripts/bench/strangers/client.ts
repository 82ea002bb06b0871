import { WebSocket } from 'ws';

/** A client that speaks the bare protocol, so that the server is measured and not the client. */
export interface Client {
  /** Resolves with the answer's state, such as `ok`. */
  ask(action: string, body: object): Promise<string>;
  /** Called with each value that a watch brings. */
  onNews: () => void;
  close(): void;
}

export const connect = async (port: number, address: string): Promise<Client> => {
  const socket = new WebSocket(`ws://127.0.0.1:${port}/.ws?v=5`, {
    headers: { 'X-Forwarded-For': address },
  });
  const waiting = new Map<number, (state: string) => void>();
  let request = 0;
  const client: Client = {
    ask: (a, b) =>
      new Promise(done => {
        request += 1;
        waiting.set(request, done);
        socket.send(JSON.stringify({ t: 'd', d: { r: request, a, b } }));
      }),
    onNews: () => {},
    close: () => socket.terminate(),
  };
  socket.on('message', text => {
    // A long answer is not looked into: here, too, that would take time.
    const [, answered, state] =
      /^\{"t":"d","d":\{"r":(\d+),"b":\{"s":"(\w+)"/.exec(
        (text as Buffer).toString('latin1', 0, 80),
      ) ?? [];
    if (!answered) return client.onNews();
    waiting.get(Number(answered))?.(state!);
    waiting.delete(Number(answered));
  });
  await new Promise((done, failed) => socket.once('open', done).once('error', failed));
  return client;
};
