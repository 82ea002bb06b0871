import { loadExtra } from '../../core/loading/loadExtra';

/** The engine comes with the first sound: most visits see no result arrive. */
const playEventSound = (kind: ResultSound): unknown =>
  loadExtra(() => import('./eventSounds')).then(sounds => sounds?.playEventSound(kind));

type ResultSound = 'correct' | 'wrong';

/** What each pick was when its card first appeared; "skip" stays silent for good. */
const seen = new Map<string, ResultSound | 'skip' | null>();

/**
 * Sounds once when a pick settles before the person's eyes. Answers what it played. A match that was over
 * when its card first appeared is no news.
 */
export const resultSoundOnce = (
  id: string | number | null | undefined,
  state: unknown,
  wasFinished: boolean,
  play: (kind: ResultSound) => unknown = playEventSound,
): ResultSound | null => {
  if (id === null || id === undefined || id === '') return null;
  const key = String(id);
  const kind = state === 'correct' || state === 'wrong' ? state : null;
  const before = seen.get(key);
  if (before === 'skip') return null;
  seen.set(key, before === undefined && wasFinished ? 'skip' : kind);
  if (before !== null || !kind) return null;
  try {
    play(kind);
    return kind;
  } catch {
    return null;
  }
};

export const resetResultSounds = (): void => seen.clear();
