import { unmarkedName } from '../roomSeats';
import type { RoomEvent } from '../types';
import { DominoBanter } from './catalogue';
import { dblName, numWord, tileName } from './naming';

const NAME_LENGTH = 14;

/** A player as lines name them: without a bot's mark, and not too long. */
export const calledName = (seatName: string): string =>
  unmarkedName(seatName).slice(0, NAME_LENGTH);

/**
 * What a room event says: its line with names and numbers filled in, and with the flavours around it.
 * `text` is the line as the text tables have it, `addressee` the name by which the other seat is called.
 */
export const spokenLine = (
  lang: string,
  event: Extract<RoomEvent, { k: 'emote' }>,
  text: string,
  addressee = '',
): string => {
  const { n, seat, a, b } = event;
  const { id, p, s } = DominoBanter.split(event.id);
  const narrated = /^[nt][fsx]/.test(id);
  /** Numbers on tiles have names; points, passes and wins are counted. */
  const onTiles = narrated || /^[fsx][pq]/.test(id);
  const inWords = (value?: number): string => {
    if (value === undefined) return '';
    return onTiles ? numWord(lang, value) : String(value);
  };
  const values: Record<string, string> = {
    name: addressee,
    n: inWords(a),
    m: inWords(b),
    d: narrated && a !== undefined ? dblName(lang, a) : '',
    t: narrated && a !== undefined && b !== undefined ? tileName(lang, a, b) : '',
    v: DominoBanter.vocative(lang, n, seat),
  };
  const filled = text.replace(/\{(\w+)\}/g, (whole, key) => values[key] ?? whole);
  // "blank" may open an English line
  const line = lang === 'ar' ? filled : filled.replace(/^\p{Ll}/u, first => first.toUpperCase());
  return DominoBanter.compose(lang, DominoBanter.tierOf(id), line, p, s);
};
