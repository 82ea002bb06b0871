import { useState } from 'preact/hooks';
import { whyNotSaved } from '../core/session/whyNotSaved';

/**
 * Runs one change at a time, and says what became of it. `refresh` then shows what is stored, even if that is
 * somebody else's decision.
 */
export const useChange = (refresh: () => void) => {
  const [isBusy, setBusy] = useState(false);
  const [note, say] = useState('');
  /** Returns whether it was stored. */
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
