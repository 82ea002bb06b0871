import type { RequestListener } from 'node:http';
import type { Socket } from 'node:net';

/** Browsers wait for an answer before they ask again on one connection. Some programs send a few requests ahead. */
const MOST_UNANSWERED = 4;

/** Hangs up on anybody who sends thousands of requests at once: they would all be read before other people's. */
export const oneByOne = (answer: RequestListener): RequestListener => {
  const unanswered = new WeakMap<Socket, number>();
  return (request, response) => {
    const { socket } = request;
    if (socket.destroyed) return;
    const count = unanswered.get(socket) ?? 0;
    if (count >= MOST_UNANSWERED) {
      socket.destroy();
      return;
    }
    unanswered.set(socket, count + 1);
    response.once('close', () => unanswered.set(socket, (unanswered.get(socket) ?? 1) - 1));
    answer(request, response);
  };
};
