import { readRecord, writeText } from '../../core/device/deviceStorage';
import { afterFirstPicture, quietMoment } from '../../core/loading/firstPicture';
import type { Match } from '../../domain/match/match';
import { matchTime } from '../../domain/match/matchStates';

/**
 * Writing a page's first date takes as long as drawing a card. So the device keeps the next kick-offs as text, and
 * the first card of a visit has none to write.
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

/** In another country or language, the same moment is written differently. */
const keyOf = (time: number): string =>
  `${time}/${new Date(time).getTimezoneOffset()}/${navigator.language}`;

const textOf = (time: number): string => {
  // The kept text may be older than the person's choice of a clock.
  if (format) return write(time);
  kept ??= readRecord(KEY) ?? {};
  const text = kept[keyOf(time)];
  return typeof text === 'string' ? text : write(time);
};

export const kickOffText = (match: Match): string => {
  const time = matchTime(match);
  return Number.isNaN(time) ? '' : textOf(time);
};

/** To be called with the matches that the next visit may begin with. */
export const keepKickOffs = async (matches: readonly Match[], now: () => number): Promise<void> => {
  // Once one date is written, the others take no time, and so are kept even by a short visit.
  await (format ? afterFirstPicture() : quietMoment());
  const from = now();
  const next = [...new Set(matches.map(matchTime))]
    .filter(time => time > from)
    .sort((a, b) => a - b)
    .slice(0, MOST);
  writeText(KEY, JSON.stringify(Object.fromEntries(next.map(time => [keyOf(time), textOf(time)]))));
};
