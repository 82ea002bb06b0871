import { readRecord, writeText } from '../../core/device/deviceStorage';
import type { Match } from '../../domain/match/match';
import { matchTime } from '../../domain/match/matchStates';

/**
 * A page's first date takes as long as drawing a card. So the device keeps how it writes the next kick-offs,
 * and the first card of a visit needs none.
 */
const KEY = 'zq_kick_offs';
const MOST = 20;

let format: Intl.DateTimeFormat | undefined;
let kept: Record<string, unknown> | undefined;

const write = (time: number): string => {
  format ??= new Intl.DateTimeFormat(undefined, {
    weekday: 'short',
    month: 'short',
    day: 'numeric',
    hour: 'numeric',
    minute: '2-digit',
  });
  return format.format(time);
};

/** In another country or language, the same moment is written in another way. */
const keyOf = (time: number): string =>
  `${time}/${new Date(time).getTimezoneOffset()}/${navigator.language}`;

export const kickOffText = (match: Match): string => {
  const time = matchTime(match);
  if (Number.isNaN(time)) return '';
  kept ??= readRecord(KEY) ?? {};
  const text = kept[keyOf(time)];
  return typeof text === 'string' ? text : write(time);
};

/** To be called in a quiet moment, with the matches that the next visit may begin with. */
export const keepKickOffs = (matches: readonly Match[], now: number): void => {
  const next = matches
    .map(matchTime)
    .filter(time => time > now)
    .sort((a, b) => a - b)
    .slice(0, MOST);
  writeText(KEY, JSON.stringify(Object.fromEntries(next.map(time => [keyOf(time), write(time)]))));
};
