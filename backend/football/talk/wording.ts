import { otherSide, type Side } from '../../../src/domain/match/match';
import { arabicClub, arabicSurname, joinArabic } from '../arabicNames';
import type { Fixture } from '../fixture';
import type { Football } from '../football';
import { WOMEN } from '../people/crowd.data';
import { type Random, shuffled } from '../random';
import type { Score } from '../script';
import type { Footballer } from '../squads';
import { ARABIC } from './arabic.data';
import { ENGLISH } from './english.data';
import type { Topic } from './topics';

/** Marks where a woman's words about herself get an extra ending. */
const FEMININE = '~';
/** How often people speak up for their side when there is anything to say for it. */
const PARTISAN_SHARE = 0.7;
/** With fewer shots or minutes, the figures are not worth talking about. */
const ENOUGH_SHOTS = 5;
const ENOUGH_MINUTES = 15;

export interface Speaker {
  name: string;
  isArabic: boolean;
  side?: Side;
}

/** What a sentence can say about the match. */
export interface Facts {
  fixture: Fixture;
  score: Score;
  minute: number;
  /** The side that it is about. */
  side?: Side;
  shots: number;
  who: Footballer;
  /** Who went off. */
  other?: Footballer;
  /** Whoever spoke last. */
  friend: string;
  /** Whether the minute is that of a play, and so always worth a word. */
  isPlay: boolean;
}

const fillIn = (
  football: Football,
  text: string,
  { name: speaker, isArabic }: Speaker,
  facts: Facts,
): string => {
  const { fixture, score, minute, side = 'home', shots, who, other, friend } = facts;
  const club = (id: number): string =>
    isArabic ? arabicClub(football.club(id)) : football.club(id).short;
  const surname = (player: Footballer): string =>
    isArabic ? arabicSurname(player) : player.name.slice(player.name.indexOf(' ') + 1);
  const gaps: Readonly<Record<string, string | number>> = {
    home: club(fixture.home),
    away: club(fixture.away),
    team: club(fixture[side]),
    rival: club(fixture[otherSide(side)]),
    who: surname(who),
    other: other ? surname(other) : '',
    min: minute,
    score: isArabic ? `${score.home}-${score.away}` : `${score.home}–${score.away}`,
    shots,
    friend,
  };
  const words = text.replace(/\{(\w+)\}/g, (_, gap: string) => String(gaps[gap]));
  return isArabic ? joinArabic(words.replaceAll(FEMININE, WOMEN.has(speaker) ? 'ة' : '')) : words;
};

/** Finds words that nobody has used in this room yet; null when there are none left. */
export const createWording = (football: Football, random: Random) => {
  const said = new Set<string>();

  return (topic: Topic, speaker: Speaker, facts: Facts): string | null => {
    const { side, shots, minute, isPlay } = facts;
    const { ours = [], theirs = [], all = [] } = (speaker.isArabic ? ARABIC : ENGLISH)[topic];
    const own = speaker.side && side ? (speaker.side === side ? ours : theirs) : [];
    const [first, second] = random() < PARTISAN_SHARE ? [own, all] : [all, own];
    const text = [...shuffled(random, first), ...shuffled(random, second)].find(
      text =>
        !said.has(text) &&
        (shots >= ENOUGH_SHOTS || !text.includes('{shots}')) &&
        (isPlay || minute >= ENOUGH_MINUTES || !text.includes('{min}')),
    );
    if (!text) return null;
    said.add(text);
    return fillIn(football, text, speaker, facts);
  };
};
