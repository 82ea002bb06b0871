import { mediaMatches } from '../device';
import { playCustomClip } from './clips';
import { playRecipe } from './playRecipe';
import {
  EVENT_SOUNDS,
  type EventSoundKind,
  type SoundKind,
  UI_SOUNDS,
  type UiSoundKind,
} from './soundRecipes';
import { lockSoundOn, uiSoundsOn, volume } from './soundSettings';

/** The shortest time between two of a kind, in ms: rapid taps don't pile up. */
export const SOUND_THROTTLE_MS = {
  tap: 35,
  pick: 60,
  tab: 150,
  shimmer: 900,
  lock: 250,
  correct: 220,
  wrong: 220,
  ping: 400,
} as const;

/** The owner's clip that takes the place of an event's sound. */
const EVENT_CLIPS: Partial<Record<SoundKind, string>> = { lock: 'lock-slam' };

interface PlayOptions {
  /** Plays however recent the last one was. */
  force?: boolean;
}

const lastPlayedAt = new Map<SoundKind, number>();

const throttleOk = (kind: UiSoundKind | EventSoundKind, force: boolean): boolean => {
  const now = Date.now();
  const sinceLast = now - (lastPlayedAt.get(kind) ?? Number.NEGATIVE_INFINITY);
  // A clock that was set back must not silence the app.
  if (!force && sinceLast >= 0 && sinceLast < SOUND_THROTTLE_MS[kind]) return false;
  lastPlayedAt.set(kind, now);
  return true;
};

const canHover = (): boolean => !mediaMatches('(hover: none)');

/** The tick of a control. `force` also ignores the switch for these ticks, never the volume. */
export const playUiSound = (kind: UiSoundKind, { force = false }: PlayOptions = {}): boolean => {
  if (!UI_SOUNDS.includes(kind) || volume() === 0) return false;
  if (!force && !uiSoundsOn()) return false;
  if (kind === 'shimmer' && !canHover()) return false;
  return throttleOk(kind, force) && playRecipe(kind);
};

export const playEventSound = (
  kind: EventSoundKind,
  { force = false }: PlayOptions = {},
): boolean => {
  if (!EVENT_SOUNDS.includes(kind) || volume() === 0) return false;
  if (kind === 'lock' && !lockSoundOn()) return false;
  if (!throttleOk(kind, force)) return false;
  const clip = EVENT_CLIPS[kind];
  return (clip !== undefined && playCustomClip(clip)) || playRecipe(kind);
};
