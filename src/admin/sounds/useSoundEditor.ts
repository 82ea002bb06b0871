import { useRef, useState } from 'preact/hooks';
import type { Services } from '../../core/services';
import { whyNotSaved } from '../../core/session/whyNotSaved';
import { SOUND_SAMPLE_RATE } from '../../domain/app/soundMeta';
import { sameJson } from '../../domain/base/sameJson';
import type { DecodedSound, decodeFile } from '../../effects/sound/decodeFile';
import { audioReady } from '../../effects/sound/engine';
import { encodeWav, peakOf, trimClip } from '../../effects/sound/wavClip';
import type { Say } from '../ui/useAnswer';
import { type Cut, firstCut } from './cut';
import { usePreview } from './usePreview';

/** A recording on its way to become the sound of a slot. */
export interface Editing {
  slot: string;
  name: string;
  sound: DecodedSound;
  cut: Cut;
  /** Up to 1. */
  volume: number;
}

const SHORTEST = 0.1 * SOUND_SAMPLE_RATE;
const FAINTEST = 0.02;

export const secondsOf = ({ mono, rate }: DecodedSound): number => mono.length / rate;

const clipOf = ({ sound, cut, volume }: Editing) =>
  trimClip(sound.mono, sound.rate, cut.start, cut.end, volume);

interface Options {
  sounds: Pick<Services['sounds'], 'save' | 'reset'>;
  decode: typeof decodeFile;
  say: Say;
  /** Called after everything that is stored. */
  onChanged(): void;
}

export const useSoundEditor = ({ sounds, decode, say, onChanged }: Options) => {
  const [editing, edit] = useState<Editing | null>(null);
  const [jobs, setJobs] = useState(0);
  const chosen = useRef<File | null>(null);
  const preview = usePreview();

  const run = async (job: () => Promise<void>): Promise<void> => {
    setJobs(count => count + 1);
    say('');
    try {
      await job();
    } catch (error) {
      say(`Not saved: ${await whyNotSaved(error)}`, 'bad', error);
    }
    setJobs(count => count - 1);
  };

  const open = (slot: string, file: File): Promise<void> =>
    run(async () => {
      chosen.current = file;
      try {
        const sound = await decode(file);
        // Another file was chosen while this one was being read.
        if (chosen.current !== file) return;
        preview.stop();
        edit({ slot, name: file.name, sound, cut: firstCut(secondsOf(sound)), volume: 1 });
      } catch (error) {
        if (chosen.current !== file) return;
        say(`Could not open that file: ${(error as Error).message}`, 'bad');
      }
    });

  const listen = (): void => {
    if (!editing) return;
    try {
      audioReady();
      preview.play(clipOf(editing));
    } catch {
      say('This browser could not play the preview.', 'bad');
    }
  };

  const save = (): Promise<void> =>
    run(async () => {
      if (!editing) return;
      const clip = clipOf(editing);
      if (clip.length < SHORTEST) throw new Error('The clip is too short');
      if (peakOf(clip) < FAINTEST) throw new Error('The clip is almost silent');
      await sounds.save(editing.slot, encodeWav(clip), { name: editing.name, vol: 1 });
      // Whatever was begun in the meantime stays open.
      edit(now => (now === editing ? null : now));
      say('Saved. Everybody hears it from the next event.');
      onChanged();
    });

  const reset = (slot: string): Promise<void> =>
    run(async () => {
      await sounds.reset(slot);
      say('Back to the built-in sound.');
      onChanged();
    });

  const cancel = (): void => {
    preview.stop();
    edit(null);
  };

  return {
    editing,
    edit,
    /** Whether somebody has chosen a part of the recording, or how loud it is. */
    isCut:
      editing !== null &&
      (editing.volume < 1 || !sameJson(editing.cut, firstCut(secondsOf(editing.sound)))),
    isBusy: jobs > 0,
    playing: preview.playing,
    open,
    listen,
    save,
    reset,
    cancel,
  };
};

export type SoundEditing = ReturnType<typeof useSoundEditor>;
