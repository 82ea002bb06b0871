import { type Message, pack } from './parcels';

interface Outbox {
  send(message: Message): void;
  /** Keeps a place in the line for an answer that is not ready yet. */
  reserve(): (message: Message) => void;
  /** Bytes that wait for their turn. */
  waiting(): number;
}

const lengthOf = (message: Message): number =>
  typeof message === 'string' ? message.length : message[1].text.length;

/**
 * Sends messages in the order in which they came about. An answer may have to wait for the disk; news of
 * later changes then wait behind it. A client that heard of them first would take its own unanswered
 * transaction for one made on top of them, and overwrite what others wrote.
 */
export const createOutbox = (
  sendNow: (message: Message) => void,
  /** Called when something has been packed, and no longer waits. */
  packed: () => void,
): Outbox => {
  const line: { message: Message | null }[] = [];
  let bytes = 0;
  let isPacking = false;

  const sendReady = (): void => {
    for (let first = line[0]; first?.message && !isPacking; first = line[0]) {
      const packing = typeof first.message === 'string' ? undefined : pack(first.message);
      if (packing) {
        isPacking = true;
        void packing.then(() => {
          isPacking = false;
          sendReady();
          packed();
        });
        return;
      }
      line.shift();
      bytes -= lengthOf(first.message);
      sendNow(first.message);
    }
  };

  const reserve = (): ((message: Message) => void) => {
    const place: { message: Message | null } = { message: null };
    line.push(place);
    return message => {
      place.message = message;
      bytes += lengthOf(message);
      sendReady();
    };
  };

  return { send: message => reserve()(message), reserve, waiting: () => bytes };
};
