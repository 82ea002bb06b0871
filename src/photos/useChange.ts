import { useState } from 'preact/hooks';
import { isUnanswered } from '../core/database/noAnswer';
import { useReconnect } from '../core/line/line';
import { whyNotSaved } from '../core/line/whyNotSaved';

/** Runs one change at a time, and says what became of it. */
export const useChange = (onStored: () => void) => {
  const [isBusy, setBusy] = useState(false);
  const [note, say] = useState('');
  /** A change without an answer may arrive with the line. */
  const [mayArrive, setMayArrive] = useState(false);
  useReconnect(() => {
    if (!mayArrive) return;
    setMayArrive(false);
    say('');
    onStored();
  });
  /** Answers whether it was stored. */
  const change = async (save: () => Promise<void>, done: string): Promise<boolean> => {
    setBusy(true);
    setMayArrive(false);
    say('');
    try {
      await save();
      say(done);
      onStored();
      return true;
    } catch (error) {
      setMayArrive(isUnanswered(error));
      say(`Not saved: ${await whyNotSaved(error)}`);
      return false;
    } finally {
      setBusy(false);
    }
  };
  return { isBusy, note, say, change };
};
