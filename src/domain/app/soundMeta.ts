import { clamp } from '../base/clamp';
import { isRecord } from '../base/isRecord';
import { ACTIVE_LEAGUES } from '../match/leagues';

/** An app sound that the owner can replace with a clip. */
export interface SoundSlot {
  key: string;
  label: string;
  hint: string;
}

/** The Egyptian Premier League has a goal sound of its own whatever its weight. */
const HOME_LEAGUE_ID = 9001;

const goalSlots: SoundSlot[] = ACTIVE_LEAGUES.filter(
  ({ id, nations, weight }) => !nations && ((weight ?? 1) >= 2 || id === HOME_LEAGUE_ID),
).map(({ id, name }) => ({
  key: `goal-${id}`,
  label: `🎙️ Goal · ${name}`,
  hint: `Plays for goals in the ${name} (otherwise the general goal sound)`,
}));

export const SOUND_SLOTS: readonly SoundSlot[] = [
  { key: 'goal', label: 'Goal', hint: 'Plays when a goal goes in' },
  { key: 'trovalo', label: 'Kick-off whistle', hint: 'Plays when a match starts' },
  { key: 'fulltime', label: 'Full-time whistle', hint: 'Plays when a match ends' },
  {
    key: 'lock-strike',
    label: '⚡ Lock-in: lightning strike',
    hint: 'Plays when the lightning cracks the card on a special match (thunder, crack...)',
  },
  {
    key: 'lock-slam',
    label: '🔒 Lock-in: closing slam',
    hint: 'Plays when the two halves of the card snap shut',
  },
  {
    key: 'card-hum',
    label: '🔊 Charged card: electric hum',
    hint: 'Loops while you hover (or hold a finger on) a charged card',
  },
  {
    key: 'card-zap',
    label: '⚡ Charged card: zap crackle',
    hint: 'A short crackle that fires now and then while a card is charged',
  },
  {
    key: 'pass',
    label: '⚽ Goal replay: ball pass',
    hint: 'A short pass (leather thump) in the goal replay',
  },
  {
    key: 'shot',
    label: '⚽ Goal replay: ball shot',
    hint: 'The hard strike and net in the goal replay',
  },
  {
    key: 'missed',
    label: '⏰ Missed prediction',
    hint: 'Reminder sound for matches you forgot to predict',
  },
  ...goalSlots,
];

export const SOUND_KEYS: readonly string[] = SOUND_SLOTS.map(({ key }) => key);

export const SOUND_MAX_SECONDS = 6;
/** Hz of every stored clip. */
export const SOUND_SAMPLE_RATE = 16000;
/** The longest stored clip, in characters of its data URL. */
export const SOUND_MAX_CHARS = 330000;

const MAX_NAME = 40;
const MIN_VOLUME = 0.05;

export interface SoundEntry {
  on: true;
  /** Time of the save in ms: a new clip has a new version. */
  v: number;
  vol: number;
  name: string;
}

/** Which slots carry a clip of the owner's. */
export type SoundMeta = Record<string, SoundEntry>;

export const normalizeSoundMeta = (raw: unknown): SoundMeta => {
  const stored = isRecord(raw) ? raw : {};
  const meta: SoundMeta = {};
  for (const key of SOUND_KEYS) {
    const entry = stored[key];
    if (!isRecord(entry) || entry.on !== true) continue;
    meta[key] = {
      on: true,
      v: Number(entry.v) || 1,
      vol: clamp(Number(entry.vol) || 1, MIN_VOLUME, 1),
      name: String(entry.name ?? '')
        .replace(/[<>"]/g, '')
        .slice(0, MAX_NAME),
    };
  }
  return meta;
};

/** Whether a text is a stored clip: nothing else is saved, played or read. */
export const isWavDataUrl = (value: unknown): value is string =>
  typeof value === 'string' &&
  value.length <= SOUND_MAX_CHARS &&
  /^data:audio\/wav;base64,[A-Za-z0-9+/=]+$/.test(value);
