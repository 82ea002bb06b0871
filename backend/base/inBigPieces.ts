import type { RequestListener } from 'node:http';

/** So many pieces of a body may be short; with more, all of them must have this many bytes on average. */
const MOST_SHORT = 100;
const SHORT = 256;

/** Hangs up on anybody who sends a body in single letters: until it is read, each takes hundreds of bytes. */
export const inBigPieces =
  (answer: RequestListener): RequestListener =>
  (request, response) => {
    const push = request.push.bind(request);
    let pieces = 0;
    let bytes = 0;
    request.push = piece => {
      pieces += 1;
      bytes += piece?.length ?? 0;
      if (bytes >= (pieces - MOST_SHORT) * SHORT) return push(piece);
      request.socket.destroy();
      return false;
    };
    answer(request, response);
  };
