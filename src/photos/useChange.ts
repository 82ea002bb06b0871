import { useState } from 'preact/hooks';
import { whyNotSaved } from '../core/session/whyNotSaved';

/**
 * Runs one change at a time, and says what became of it. `refresh` shows what is stored then: also where it is somebody
 * else's decision.
 */
export const useChange = (refresh: () => void) => {
  const [isBusy, setBusy] = useState(false);
  const [note, say] = useState('');
  /** Answers whether it was stored. */
  const change = async (save: () => Promise<void>, done: string): Promise<boolean> => {
    setBusy(true);
    say('');
    try {
      await save();
      say(done);
      return true;
    } catch (error) {
      say(`Not saved: ${await whyNotSaved(error)}`);
      return false;
    } finally {
      refresh();
      setBusy(false);
    }
  };
  return { isBusy, note, say, change };
};
