/*
 * Turns the moments of a match script into the chat lines of its room. A cast of guests is drawn
 * first; then each moment is either slept through or given to one guest, whose side and pick,
 * together with the score and minute, decide the topic and sentence. One random stream, seeded by
 * the football's seed and the fixture's id, runs through all these steps, so adding or moving a
 * draw changes the talk that follows.
 */
import { HOUR_MS } from '../../../src/domain/base/time';
import { type Choice, otherSide, type Side } from '../../../src/domain/match/match';
import type { Fixture } from '../fixture';
import type { Football } from '../football';
import { rightChoice } from '../people/choose';
import type { Crowd } from '../people/crowd';
import { ARABIC_SPEAKERS } from '../people/crowd.data';
import { pick, pickWeighted, type Random, randomFor, shuffled } from '../random';
import { isGoal, isShot } from '../records/statistics';
import { type Score, scoreAt } from '../script';
import type { Footballer } from '../squads';
import { minuteAt } from '../state';
import { type Moment, momentsOf } from './moments';
import type { Topic } from './topics';
import { createWording, type Speaker } from './wording';

/** Something that somebody says in a match room. */
export interface ChatLine {
  /** Game time in ms. */
  at: number;
  user: string;
  text: string;
}

interface Guest extends Speaker {
  /** The locked pick. People who picked a winner support that side; others follow their heart. */
  choice?: Choice;
  /**
   * Weight in the draw for the next speaker, from 0.3 to just under 1.3, so even the quietest
   * guest gets a chance.
   */
  talkative: number;
}

const ROOM_SIZE = 22;
/** The share of people who write Arabic, in Egypt's own rooms and elsewhere. */
const EGYPTIAN_SHARE = 0.8;
const USUAL_SHARE = 0.32;
const EGYPTIAN_LEAGUE = 9001;
const EGYPT = 'EGY';
/**
 * A draw has no entry, so whoever picked one has a choice but no side.
 */
const SIDES: { readonly [choice in Choice]?: Side } = { W: 'home', L: 'away' };
/** One in three of those without a pick just likes football. */
const HEARTS: readonly (Side | undefined)[] = ['home', 'away', undefined];

const REPLY_CHANCE = 0.1;
const REPLY_MS = 25_000;
const CLOSING_MINUTE = 80;
const CLOSING_SHARE = 0.5;
const NEUTRAL_SHARE = 0.35;

/** The share of people who are awake from an hour on, by a clock between London's and Cairo's. */
const AWAKE: readonly (readonly [hour: number, share: number])[] = [
  [8, 1],
  [6, 0.4],
  [2, 0.1],
  [1, 0.35],
  [0, 0.7],
];
const CLOCK_AHEAD_MS = HOUR_MS;

/**
 * Takes the first row whose hour is not after the current one, so the rows must run from late to
 * early and end with hour 0. At 04:30 UTC the clock says 5, which falls to the row of hour 2: a
 * share of 0.1.
 */
const awakeAt = (ms: number): number => {
  const hour = new Date(ms + CLOCK_AHEAD_MS).getUTCHours();
  return AWAKE.find(([from]) => hour >= from)![1];
};

/** People who have a pick in the match come first. */
const guestsOf = (random: Random, football: Football, crowd: Crowd, fixture: Fixture): Guest[] => {
  const isEgyptian =
    fixture.leagueId === EGYPTIAN_LEAGUE ||
    [fixture.home, fixture.away].some(id => football.club(id).tla === EGYPT);
  // Of 22 guests, 18 write Arabic in an Egyptian room (17.6 rounded) and 7 elsewhere (7.04
  // rounded).
  const arabic = Math.round(ROOM_SIZE * (isEgyptian ? EGYPTIAN_SHARE : USUAL_SHARE));
  const choices = new Map(crowd.picksOf(fixture).map(({ name, choice }) => [name, choice]));
  // The sort is stable, so people with a pick move to the front while each group keeps its
  // shuffled order. The cuts below then reach people without a pick only when a language runs out
  // of those with one.
  const people = shuffled(random, crowd.people()).sort(
    (a, b) => Number(choices.has(b)) - Number(choices.has(a)),
  );
  const some = (isArabic: boolean, count: number): string[] =>
    people.filter(name => ARABIC_SPEAKERS.has(name) === isArabic).slice(0, count);
  return [...some(true, arabic), ...some(false, ROOM_SIZE - arabic)].map(name => {
    const choice = choices.get(name);
    return {
      name,
      isArabic: ARABIC_SPEAKERS.has(name),
      choice,
      side: choice ? SIDES[choice] : pick(random, HEARTS),
      talkative: 0.3 + random(),
    };
  });
};

/**
 * Seen from the home side, like the picks: 0-2 is 'L'.
 */
const outcomeOf = ({ home, away }: Score): Choice =>
  home === away ? 'D' : home > away ? 'W' : 'L';

/** Everything that is said in the room of a match, in order of time. No sentence comes twice. */
export const talkOf = (football: Football, crowd: Crowd, fixture: Fixture): ChatLine[] => {
  const random = randomFor(football.seed, 'talk', fixture.id);
  const script = football.script(fixture);
  const { plays } = script;
  const guests = guestsOf(random, football, crowd, fixture);
  const wordsFor = createWording(football, random);

  // Late in the match half of the small talk is about how it will end. A guest without a pick
  // can't match the outcome there and so gets 'closing'. Otherwise the lead is counted from the
  // guest's own side: at 2-1 an away supporter has 1 - 2 = -1 and is 'trailing'.
  const smallTalk = ({ side, choice }: Guest, score: Score, minute: number): Topic => {
    if (minute >= CLOSING_MINUTE && random() < CLOSING_SHARE) {
      return choice === outcomeOf(score) ? 'pickHolds' : 'closing';
    }
    if (!side && random() < NEUTRAL_SHARE) return 'neutral';
    if (!side || random() < NEUTRAL_SHARE) return 'watching';
    const lead = score[side] - score[otherSide(side)];
    return lead > 0 ? 'leading' : lead < 0 ? 'trailing' : 'level';
  };

  const topicOf = ({ about }: Moment, guest: Guest, score: Score, minute: number): Topic => {
    const { side, choice } = guest;
    switch (about) {
      case 'ownPick':
        // A choice without a side can only be a draw, which needs sentences of its own.
        return !choice ? 'before' : side ? 'pick' : 'pickDraw';
      case 'pickResult':
        if (!choice) return 'after';
        return choice === rightChoice(football, fixture) ? 'rightPick' : 'wrongPick';
      case 'quiet':
        return smallTalk(guest, score, minute);
      default:
        return about;
    }
  };

  /** The player whom people would name now: the last scorer, else somebody up front. */
  const starAt = (time: number, side: Side = 'home'): Footballer =>
    plays.findLast(play => isGoal(play) && play.kind !== 'og' && play.at <= time)?.who ??
    pick(random, script.sheets[side].starters.slice(7, 11));

  const lines: ChatLine[] = [];
  // Newest first, and in step with the lines: both grow only when a sentence was found.
  const speakers: Guest[] = [];
  for (const moment of momentsOf(random, script)) {
    const { at, play } = moment;
    // With a share of 1 nothing is dropped, as the draw stays below 1; with 0.1 about nine moments
    // in ten pass in silence.
    if (random() > awakeAt(fixture.kickOff + at)) continue;
    const [friend, another] = speakers;
    // The last two speakers weigh nothing, so that the talk moves around the room.
    const guest = pickWeighted(random, guests, one =>
      one === friend || one === another ? 0 : one.talkative,
    );
    const score = scoreAt(plays, at);
    // A reaction keeps the minute of its play even when it comes later. Moments before kick-off
    // have a negative time and count as 0.
    const minute = play?.min ?? minuteAt(script, Math.max(0, at));
    const side = moment.side ?? guest.side;
    // The language check also covers the empty room: without a friend it compares undefined with a
    // boolean and fails, so the last line is read only once there is one.
    const mayReply =
      friend?.isArabic === guest.isArabic &&
      fixture.kickOff + at - lines.at(-1)!.at < REPLY_MS &&
      random() < REPLY_CHANCE;
    const topic = mayReply ? 'reply' : topicOf(moment, guest, score, minute);
    const text = wordsFor(topic, guest, {
      fixture,
      score,
      minute,
      side,
      shots: plays.filter(one => isShot(one) && one.side === side && one.at <= at).length,
      who: play?.who ?? starAt(at, side),
      other: play?.other,
      friend: friend?.name ?? '',
      isPlay: play !== undefined,
    });
    // No unused sentence fits. Leaving before the guest is noted as a speaker keeps the speakers
    // matched to the lines.
    if (!text) continue;
    speakers.unshift(guest);
    lines.push({ at: fixture.kickOff + Math.round(at), user: guest.name, text });
  }
  return lines;
};
