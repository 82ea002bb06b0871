/*
 * Fills the pages of players with ratings and comments, and adds one reported comment and one
 * reported room message. Goals are counted first, from finished matches, because they decide both
 * which scorers get a page and what the comments say. One seeded generator is passed all the way
 * down, so an extra draw anywhere changes what comes after it. The result is a map from database
 * path to value.
 */
import { DAY_MS, HOUR_MS } from '../../src/domain/base/time';
import { newMessageKey } from '../../src/domain/rooms/roomWindow';
import { arabicSurname, joinArabic } from '../football/arabicNames';
import { openingMatch } from '../football/calendar/opening.data';
import { clubOfCode } from '../football/clubs';
import type { SeasonView } from '../football/nodes';
import { ARABIC_SPEAKERS, CROWD } from '../football/people/crowd.data';
import { between, type Random, randomFor, shuffled } from '../football/random';
import { scorersOf } from '../football/records/scorers';
import type { Footballer } from '../football/squads';
import { isOver } from '../football/state';
import { ARABIC_COMMENTS, ENGLISH_COMMENTS, REPORTED_COMMENT, REPORTED_MESSAGE } from './fans.data';
import { BANNED, DEMO_PLAYERS } from './named.data';
import { reported } from './reported';

type Writes = Record<string, unknown>;

const KNOWN_LEAGUES = [2021, 2014, 9001];
const KNOWN_SCORERS = 4;
/** For the first player whom `demo` follows. */
const STAR_RATINGS = [5, 4, 4];
const REPORTERS = ['Nour', 'Adel', 'Lina'];

/**
 * The star's reported comment and the room message share this one object, so it must not be
 * changed for either.
 */
const marks = Object.fromEntries(REPORTERS.map(name => [name, true]));

/**
 * The family name is all that follows the first space: "Ab Cd Ef" gives "Cd Ef". Without a space
 * `indexOf` gives -1, the slice starts at 0 and the whole name stays.
 */
const commentText = (text: string, { name, shirtNumber }: Footballer, goals: number): string =>
  text
    .replace('{who}', name.slice(name.indexOf(' ') + 1))
    .replace('{goals}', String(goals))
    .replace('{shirt}', String(shirtNumber));

/** People comment in their own language, and nobody repeats somebody else. */
const createComments = (random: Random) => {
  const english = shuffled(random, ENGLISH_COMMENTS);
  const arabic = shuffled(random, ARABIC_COMMENTS);
  return (user: string, player: Footballer, goals: number): string => {
    const isArabic = ARABIC_SPEAKERS.has(user);
    const list = isArabic ? arabic : english;
    // Taken from the end and put back in front, the texts go round: one returns only after all the
    // others in its language, and the list never runs empty.
    const text = list.pop()!;
    list.unshift(text);
    // The Arabic name goes in first, so `commentText` finds no {who} left to fill from `name`.
    return isArabic
      ? joinArabic(commentText(text.replace('{who}', arabicSurname(player)), player, goals))
      : commentText(text, player, goals);
  };
};

/** The one message in the first room that nobody wanted to read. */
const reportedMessage = (room: number, now: number): Writes => {
  const ts = now - HOUR_MS / 6;
  const key = newMessageKey(ts, randomFor(room, 'reported'));
  const text = REPORTED_MESSAGE;
  return {
    [`app_data/matchchat/${room}/${key}`]: { user: BANNED, text, ts, rep: marks },
    ...reported({ parts: [`m${room}`, key], owner: BANNED, text, by: REPORTERS, ts }),
  };
};

/** What people think of the scorers that everybody knows, and of those whom `demo` follows. */
export const fansAtOpening = ({ football, fixtures, tallyOf }: SeasonView, now: number): Writes => {
  const random = randomFor(football.seed, 'fans');
  const commentOf = createComments(random);
  const goals = new Map<number, number>();
  for (const leagueId of KNOWN_LEAGUES) {
    const finished = fixtures.filter(
      fixture => fixture.leagueId === leagueId && isOver(football, fixture, now),
    );
    const scorers = scorersOf(football, tallyOf(finished)).slice(0, KNOWN_SCORERS);
    for (const { playerId, goals: count } of scorers) goals.set(Number(playerId), count);
  }
  const followed = DEMO_PLAYERS.map(([tla, place]) => football.squad(clubOfCode(tla).id)[place]!);
  const known = [...football.squads.values()].flat().filter(({ id }) => goals.has(id));
  const writes: Writes = {};

  // Followed players come first. The Set handles a footballer object that is in both lists only
  // once.
  for (const player of new Set([...followed, ...known])) {
    const path = `app_data/social/players/${player.id}`;
    const people = shuffled(random, CROWD);
    const ratings =
      player === followed[0]
        ? STAR_RATINGS
        : Array.from({ length: between(random, 5, 16) }, () => between(random, 3, 5));
    // Rating and rater share an index, so each rating goes to the next person in the shuffled
    // crowd. The comments below are from the front of that same list.
    for (const [place, rating] of ratings.entries()) {
      writes[`${path}/ratings/${people[place]}`] = rating;
    }
    for (const user of people.slice(0, between(random, 2, 4))) {
      const ts = now - between(random, 1, 9 * 24) * HOUR_MS;
      // A followed player who is not among the top scorers has no count, so a text with {goals}
      // says 6 for him.
      const text = commentOf(user, player, goals.get(player.id) ?? 6);
      writes[`${path}/comments/${newMessageKey(ts, random)}`] = { user, text, ts };
    }
  }

  const star = followed[0]!;
  const ts = now - 2 * DAY_MS;
  // The same key names the comment, its reports and the `parts` of the report, which is how they
  // belong together.
  const key = newMessageKey(ts, random);
  const text = commentText(REPORTED_COMMENT, star, 0);
  writes[`app_data/social/players/${star.id}/comments/${key}`] = { user: BANNED, text, ts };
  writes[`app_data/social/players/${star.id}/reports/${key}`] = marks;
  // When there is no such match, the room message is left out and the rest is written all the
  // same.
  const running = openingMatch(fixtures);
  return {
    ...writes,
    ...reported({ parts: [String(star.id), key], owner: BANNED, text, by: REPORTERS, ts }),
    ...(running ? reportedMessage(running.id, now) : {}),
  };
};
