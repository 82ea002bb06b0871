import { useState } from 'preact/hooks';
import { whyNotSaved } from '../core/session/whyNotSaved';

/** Runs one change at a time, and says what became of it. */
export const useChange = (onStored: () => void) => {
  const [isBusy, setBusy] = useState(false);
  const [note, say] = useState('');
  /** Answers whether it was stored. */
  const change = async (save: () => Promise<void>, done: string): Promise<boolean> => {
    setBusy(true);
    say('');
    try {
      await save();
      say(done);
      onStored();
      return true;
    } catch (error) {
      say(`Not saved: ${await whyNotSaved(error)}`);
      return false;
    } finally {
      setBusy(false);
    }
  };
  return { isBusy, note, say, change };
};
