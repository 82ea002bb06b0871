import { fnv1a } from '../../../src/domain/base/seededRandom';

/** What a video shows. `of` is the id of a match, or of a club for its own videos. */
export interface VideoKey {
  kind: 'highlights' | 'goal' | 'club';
  /** Place of the channel among all, or of the video among the club's. */
  place: number;
  of: number;
  /** Place of the goal among the plays of its match, or the day of a club's video. */
  part: number;
}

const LETTERS = { highlights: 'H', goal: 'G', club: 'C' } as const;
const KINDS = Object.keys(LETTERS) as VideoKey['kind'][];

const digits = (value: number, length: number): string =>
  value.toString(36).padStart(length, '0').slice(-length);

/** Eleven characters, as the video site has them, which tell what the video shows. */
export const videoId = ({ kind, place, of, part }: VideoKey): string => {
  const text = LETTERS[kind] + digits(place, 1) + digits(of, 4) + digits(part, 3);
  return text + digits(fnv1a(text), 2);
};

export const readVideoId = (id: string): VideoKey | null => {
  const kind = KINDS.find(kind => LETTERS[kind] === id[0]);
  const number = (from: number, to: number): number => Number.parseInt(id.slice(from, to), 36);
  const key = kind && { kind, place: number(1, 2), of: number(2, 6), part: number(6, 9) };
  return key && videoId(key) === id ? key : null;
};
