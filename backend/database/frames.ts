/** Longest message in characters: the largest value that can be stored, and some room for its envelope. */
export const MAX_MESSAGE = 10 * 1024 * 1024 + 1024;
/** The client cuts its messages into pieces of 16,384 characters, of up to 3 bytes each. */
export const MAX_FRAME_BYTES = 64 * 1024;
/** What the shortest piece counts: in single letters, a message takes many times its length. */
const PIECE_COST = 256;

interface FrameReader {
  read(frame: string): void;
}

/**
 * Puts messages together again. A long one comes in pieces, after a frame that holds their number;
 * a frame "0" only keeps the line alive.
 */
export const createFrameReader = (
  /** Characters that a message may have at this moment. */
  limit: () => number,
  onMessage: (text: string) => void,
  /** Gets the beginning of a message that is too long; the rest is thrown away. */
  onTooLong: (beginning: string) => void,
): FrameReader => {
  let missing = 0;
  let pieces: string[] = [];
  let length = 0;

  const take = (piece: string): void => {
    length += Math.max(piece.length, PIECE_COST);
    const fits = length <= limit();
    // The first piece of a message that is too long tells whose request it was.
    if (!fits) pieces.length = Math.min(pieces.length, 1);
    if (fits || !pieces.length) pieces.push(piece);
    if (missing > 0) return;
    const [beginning = ''] = pieces;
    const text = fits ? pieces.join('') : null;
    pieces = [];
    length = 0;
    if (text === null) onTooLong(beginning);
    else onMessage(text);
  };

  return {
    read: frame => {
      if (missing > 0) {
        missing -= 1;
        take(frame);
      } else if (/^\d{1,6}$/.test(frame)) {
        missing = Number(frame);
      } else {
        take(frame);
      }
    },
  };
};
