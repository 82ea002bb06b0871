import { DAY_MS, HOUR_MS, WEEK_MS } from '../../../src/domain/base/time';
import type { NewsItem } from '../../../src/domain/clubs/playerNews';
import { leagueById } from '../../../src/domain/match/leagues';
import { creditedSide } from '../../../src/domain/match/match';
import { arabicClub, arabicName, joinArabic } from '../arabicNames';
import { type Club, clubsOf } from '../clubs';
import { COMPLETE_CLUBS } from '../clubs.data';
import { type Fixture, isDrawn } from '../fixture';
import type { Football } from '../football';
import { injuriesOf } from '../injuries';
import { pick, randomFor, shuffled } from '../random';
import type { Play } from '../script';
import { type Footballer, INTERNATIONAL } from '../squads';
import { isOn, isOver } from '../state';
import type { Links } from './links';
import { ARABIC, ARABIC_TITLES, ENGLISH, type HeadlineSet, STAR_HEADLINES } from './news.data';
import { isGoal } from './statistics';
import { titlesAt } from './titles';

/** How long a result is news, and how long before kick-off the next match is. */
const RESULT_MS = 5 * DAY_MS;
const PREVIEW_MS = 3 * DAY_MS;

const USUAL_COUNT = 5;
const COMPLETE_COUNT = 8;
/** However little happens, somebody writes something about a club this often. */
const USUAL_EVERY_MS = 15 * HOUR_MS;
/** Papers write about those who play. */
const REGULARS = 14;
const EGYPTIAN_LEAGUE = 9001;
const BIG_WIN = 3;

interface World {
  football: Football;
  fixtures: readonly Fixture[];
  links: Links;
}

/** A headline that still has gaps. It reads the same each day, whatever is beside it. */
interface Story {
  kind: keyof Omit<HeadlineSet, 'sources'>;
  /** Makes its link. */
  about: string;
  /** Chooses its words, its language and who wrote it. */
  turn: number;
  ts: number;
  /** On a day like any other, the players take turns. */
  who?: Footballer;
  rival?: Club;
  score?: string;
  /** The competition that was won. */
  leagueId?: number;
}

const lastMatch = ({ football, fixtures }: World, { id }: Club, now: number): Fixture | undefined =>
  fixtures
    .filter(
      ({ home, away, kickOff }) =>
        kickOff <= now && kickOff > now - RESULT_MS && (home === id || away === id),
    )
    .sort((a, b) => b.kickOff - a.kickOff)
    .find(fixture => isOver(football, fixture, now));

const resultStory = (world: World, club: Club, now: number): Story[] => {
  const fixture = lastMatch(world, club, now);
  if (!fixture) return [];
  const { football } = world;
  const { plays, length } = football.script(fixture);
  const [side, rival] = fixture.home === club.id ? ['home', fixture.away] : ['away', fixture.home];
  const { home, away } = football.result(fixture).fullTime;
  const [own, other] = side === 'home' ? [home, away] : [away, home];
  const isOwn = (play: Play): boolean =>
    isGoal(play) && play.kind !== 'og' && creditedSide(play) === side;
  const kind =
    own > other
      ? own - other >= BIG_WIN
        ? 'wonBig'
        : 'won'
      : own < other
        ? 'lost'
        : own
          ? 'drew'
          : 'goalless';
  return [
    {
      kind,
      about: `result-${fixture.id}`,
      turn: fixture.id,
      ts: fixture.kickOff + length,
      who: plays.findLast(isOwn)?.who ?? football.squad(club.id)[0]!,
      rival: football.club(rival as number),
      score: `${own}-${other}`,
    },
  ];
};

/** The club's titles of these two weeks. */
const titleStories = ({ football, fixtures }: World, club: Club, now: number): Story[] =>
  titlesAt(football, fixtures, now)
    .filter(({ winner }) => winner === club.id)
    .map(({ leagueId, last }) => {
      const { fullTime, length } = football.result(last);
      const { home, away } = fullTime;
      const isFinal = last.stage === 'FINAL';
      return {
        kind: isFinal ? 'wonFinal' : 'champions',
        about: `title-${last.id}`,
        turn: last.id,
        ts: last.kickOff + length,
        who: pick(
          randomFor(football.seed, 'captain', last.id),
          football.squad(club.id).slice(1, 11),
        ),
        leagueId,
        ...(isFinal
          ? {
              rival: football.club(last.home === club.id ? last.away : last.home),
              score: `${Math.max(home, away)}-${Math.min(home, away)}`,
            }
          : {}),
      };
    });

const nextStory = (world: World, club: Club, now: number): Story[] => {
  const { football, fixtures } = world;
  const next = fixtures
    .filter(
      fixture =>
        fixture.kickOff > now &&
        fixture.kickOff <= now + PREVIEW_MS &&
        (fixture.home === club.id || fixture.away === club.id) &&
        isDrawn(fixture, now),
    )
    .sort((a, b) => a.kickOff - b.kickOff)[0];
  if (!next || !isOn(next, now)) return [];
  const random = randomFor(football.seed, 'preview', club.id, next.id);
  const last = lastMatch(world, club, now);
  // Nobody looks ahead before the match before it is over.
  const free = last ? last.kickOff + football.result(last).length : 0;
  return [
    {
      kind: 'next',
      about: `next-${next.id}`,
      turn: next.id,
      ts: Math.max(next.kickOff - PREVIEW_MS, free),
      who: pick(random, football.squad(club.id).slice(5, 11)),
      rival: football.club(next.home === club.id ? next.away : next.home),
    },
  ];
};

const injuryStories = ({ football }: World, club: Club, now: number): Story[] =>
  injuriesOf(football, club, now)
    .filter(({ since }) => since > now - WEEK_MS)
    .map(({ player, note, since }) => ({
      kind: note.includes('chance') ? 'doubtful' : 'missing',
      about: `${player.id}-${since / WEEK_MS}`,
      turn: player.id + since / WEEK_MS,
      ts: since,
      who: player,
    }));

const usualStories = ({ football }: World, club: Club, now: number): Story[] => {
  const latest = Math.floor(now / USUAL_EVERY_MS);
  return Array.from({ length: COMPLETE_COUNT }, (_, place) => {
    const turn = latest - place;
    const random = randomFor(football.seed, 'news', club.id, turn);
    return {
      kind: 'usual',
      about: `usual-${turn}`,
      turn,
      ts: turn * USUAL_EVERY_MS - Math.floor(random() * 5) * HOUR_MS,
    };
  });
};

/** Clubs that Egyptian papers follow. */
const isEgyptian = (club: Club): boolean =>
  club.tla === INTERNATIONAL.country || clubsOf(EGYPTIAN_LEAGUE).includes(club);

const arabicSide = (club: Club): string =>
  club.national ? `منتخب ${arabicClub(club)}` : arabicClub(club);

const write = (
  { rival, score, leagueId }: Story,
  text: string,
  club: Club,
  who: Footballer,
  inArabic: boolean,
): string => {
  const nameOf = (one: Club): string => (inArabic ? arabicSide(one) : one.short);
  const won = leagueId ? (inArabic ? ARABIC_TITLES[leagueId] : leagueById(leagueId)?.name) : '';
  const title = text
    .replace('{who}', (inArabic && arabicName(who)) || who.name)
    .replace('{club}', nameOf(club))
    .replace('{rival}', rival ? nameOf(rival) : '')
    .replace('{score}', score ?? '')
    .replace('{title}', won ?? '');
  return inArabic ? joinArabic(title) : title;
};

/** A club's own order of the texts of one kind: each comes again only after all others. */
const wording = (seed: number, club: Club, texts: readonly string[], turn: number): string =>
  shuffled(randomFor(seed, 'headlines', club.id), texts)[turn % texts.length]!;

/** The player who has not been in such a text for the longest time. */
const regularOf = (
  { seed, squad }: Football,
  club: Club,
  texts: readonly string[],
  turn: number,
): Footballer => {
  const regulars = shuffled(
    randomFor(seed, 'regulars', club.id),
    squad(club.id).slice(0, REGULARS),
  );
  return regulars[(Math.floor(turn / texts.length) + (turn % texts.length)) % regulars.length]!;
};

/** The player who plays for club and country is in the news of both. */
const starNews = ({ football, links }: World, club: Club, now: number): NewsItem[] => {
  if (![INTERNATIONAL.club, INTERNATIONAL.country].some(tla => tla === club.tla)) return [];
  const week = Math.floor(now / WEEK_MS);
  const star = football.squad(club.id)[INTERNATIONAL.place]!;
  const title = STAR_HEADLINES[week % STAR_HEADLINES.length]!.replace('{who}', star.name);
  return [
    { title, link: links.news(`star-${week}`), source: ENGLISH.sources[0]!, ts: week * WEEK_MS },
  ];
};

/** The headlines about a club, the newest first: its matches, its injured, and what else fills a page. */
export const newsOf = (world: World, club: Club, now: number): NewsItem[] => {
  const { football, links } = world;
  const titles = titleStories(world, club, now);
  const stories = [
    ...titles,
    // One headline about a final that was won is enough.
    ...resultStory(world, club, now).filter(({ turn }) => !titles.some(one => one.turn === turn)),
    ...nextStory(world, club, now),
    ...injuryStories(world, club, now),
    ...usualStories(world, club, now),
  ];
  const isBig = COMPLETE_CLUBS.includes(club.tla) || club.tla === INTERNATIONAL.country;
  const star = starNews(world, club, now);
  const items = stories
    .slice(0, (isBig ? COMPLETE_COUNT : USUAL_COUNT) - star.length)
    .map((story): NewsItem => {
      // Every other one is in Arabic, and each language uses all its texts in turn.
      const languages = isEgyptian(club) ? 2 : 1;
      const isTold = !story.leagueId || story.leagueId in ARABIC_TITLES;
      const inArabic = languages === 2 && story.turn % 2 === 0 && isTold;
      const turn = Math.floor(story.turn / languages);
      const { [story.kind]: texts, sources } = inArabic ? ARABIC : ENGLISH;
      const text = wording(football.seed, club, texts, turn);
      const who = story.who ?? regularOf(football, club, texts, turn);
      return {
        title: write(story, text, club, who, inArabic),
        link: links.news(`${club.id}-${story.about}`),
        source: sources[(club.id + turn) % sources.length]!,
        ts: story.ts,
      };
    });
  return [...star, ...items].sort((a, b) => b.ts! - a.ts!);
};
