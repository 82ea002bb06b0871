import { DAY_MS, HOUR_MS, MINUTE_MS } from '../../../src/domain/base/time';
import type { Match } from '../../../src/domain/match/match';
import { findDerby, specialMatch } from '../../../src/domain/match/rivalries';
import type { FeedVideo } from '../../../src/providers/youtube';
import { arabicClub } from '../arabicNames';
import { type Club, clubById, clubOfCode } from '../clubs';
import { COMPLETE_CLUBS } from '../clubs.data';
import type { Fixture } from '../fixture';
import type { Football } from '../football';
import { pick, randomFor } from '../random';
import { NAME_DELAY_MS } from '../records/events';
import { isGoal } from '../records/statistics';
import { type Play, type Score, scoreAt } from '../script';
import { isOver } from '../state';
import { CHANNELS, type Channel, REFUSED } from './channels.data';
import { readVideoId, type VideoKey, videoId } from './videoIds';

/** What a video shows, for its picture and its page. */
export interface ShownVideo {
  title: string;
  club: Club;
  rival?: Club;
  score?: Score;
  /** Why the video does not play on other pages. */
  refused?: 'embedding' | 'country';
}

const isBig = (football: Football, { home, away, leagueId, stage }: Fixture): boolean => {
  const match = { leagueId, stage, homeTeam: football.club(home), awayTeam: football.club(away) };
  return Boolean(findDerby(match as Partial<Match>) ?? specialMatch(match as Partial<Match>));
};

const shows = (channel: Channel, football: Football, fixture: Fixture): boolean => {
  const { leagues, bigLeagues, club } = channel;
  if (club && ![fixture.home, fixture.away].includes(clubOfCode(club).id)) return false;
  return (
    leagues.includes(fixture.leagueId) ||
    (bigLeagues.includes(fixture.leagueId) && isBig(football, fixture))
  );
};

const highlightsTitle = (football: Football, fixture: Fixture, { lang }: Channel): string => {
  const [home, away] = [football.club(fixture.home), football.club(fixture.away)];
  const score = football.result(fixture).fullTime;
  if (lang === 'ar') return `ملخص مباراة ${arabicClub(home)} و${arabicClub(away)}`;
  const title = `${home.short} ${score.home}-${score.away} ${away.short}`;
  return lang === 'es' ? `${title} | Resumen y goles` : `HIGHLIGHTS | ${title}`;
};

const goalTitle = (football: Football, { home, away }: Fixture, { who, min }: Play): string =>
  `GOAL! ${who.name} ${min}' | ${football.club(home).short} v ${football.club(away).short}`;

/** The clip of one goal, the last one unless another is named. */
const goalClip = (
  football: Football,
  fixture: Fixture,
  channel: Channel,
  ts: number,
  goal = football.script(fixture).plays.findLast(isGoal),
): FeedVideo | null =>
  goal
    ? {
        id: videoId({
          kind: 'goal',
          place: CHANNELS.indexOf(channel),
          of: fixture.id,
          part: football.script(fixture).plays.indexOf(goal),
        }),
        title: goalTitle(football, fixture, goal),
        ts,
      }
    : null;

/** Nobody looks for older videos. */
const LISTED_MS = 30 * DAY_MS;

/** What a channel has put online by then, the newest first. */
export const uploadsOf = (
  football: Football,
  fixtures: readonly Fixture[],
  channel: Channel,
  now: number,
): FeedVideo[] =>
  fixtures
    .filter(
      fixture =>
        fixture.kickOff > now - LISTED_MS &&
        isOver(football, fixture, now) &&
        shows(channel, football, fixture),
    )
    .flatMap((fixture): FeedVideo[] => {
      const ts = fixture.kickOff + football.result(fixture).length + channel.delay * MINUTE_MS;
      if (ts > now) return [];
      const clip = channel.goals && goalClip(football, fixture, channel, ts);
      if (channel.goals) return clip ? [clip] : [];
      const place = CHANNELS.indexOf(channel);
      return [
        {
          id: videoId({ kind: 'highlights', place, of: fixture.id, part: 0 }),
          title: highlightsTitle(football, fixture, channel),
          ts,
        },
      ];
    })
    .sort((a, b) => b.ts! - a.ts!);

/** The latest recent goal whose clip nobody has seen yet. */
export const nextClip = (
  football: Football,
  fixtures: readonly Fixture[],
  isKnown: (id: string) => boolean,
  now: number,
): FeedVideo | null => {
  const channel = CHANNELS[0]!;
  const shown = CHANNELS.filter(({ goals }) => goals)
    .flatMap(other => uploadsOf(football, fixtures, other, now))
    .map(({ title }) => title);
  const goals = fixtures
    .filter(({ kickOff }) => kickOff <= now && kickOff > now - DAY_MS)
    .filter(fixture => shows(channel, football, fixture))
    .flatMap(fixture =>
      football
        .script(fixture)
        .plays.filter(isGoal)
        .map(goal => ({ fixture, goal, at: fixture.kickOff + goal.at })),
    )
    .filter(({ at }) => at + NAME_DELAY_MS <= now)
    .sort((a, b) => b.at - a.at);
  for (const { fixture, goal } of goals) {
    const clip = goalClip(football, fixture, channel, now, goal)!;
    if (!isKnown(clip.id) && !shown.includes(clip.title)) return clip;
  }
  return null;
};

/** Clubs show these in turns. */
const CLUB_VIDEOS = [
  'Tunnel cam | {club} at home',
  '{player} answers your questions',
  'Training ground: {player} and the squad get ready',
  'Behind the scenes: matchday with {club}',
] as const;
const CLUB_VIDEO_EVERY_MS = 30 * HOUR_MS;
/** Only players who get to play are shown. */
const GUESTS = 14;

const clubTitle = (football: Football, club: Club, turn: number): string =>
  CLUB_VIDEOS[turn % CLUB_VIDEOS.length]!.replace('{club}', club.short).replace(
    '{player}',
    pick(randomFor(football.seed, 'guest', club.id, turn), football.squad(club.id).slice(0, GUESTS))
      .name,
  );

/** What a club shows on its own channel, the newest first; null for clubs without one. */
export const clubVideos = (football: Football, club: Club, now: number): FeedVideo[] | null => {
  if (!COMPLETE_CLUBS.includes(club.tla)) return null;
  const latest = Math.floor(now / CLUB_VIDEO_EVERY_MS);
  return CLUB_VIDEOS.map((_, place) => {
    const turn = latest - place;
    return {
      id: videoId({ kind: 'club', place: 0, of: club.id, part: turn }),
      title: clubTitle(football, club, turn),
      ts: turn * CLUB_VIDEO_EVERY_MS,
    };
  });
};

const shownMatch = (
  football: Football,
  fixture: Fixture,
  { kind, place, part }: VideoKey,
  now: number,
): ShownVideo | null => {
  const channel = CHANNELS[place];
  const script = football.script(fixture);
  const goal = script.plays[part];
  const end = kind === 'goal' ? (goal?.at ?? Number.NaN) : script.length;
  if (!channel || !(fixture.kickOff + end <= now) || (kind === 'goal' && !isGoal(goal!))) {
    return null;
  }
  const [club, rival] = [football.club(fixture.home), football.club(fixture.away)];
  const refused =
    channel.embeddable === false
      ? 'embedding'
      : place === 0 && kind === 'highlights'
        ? REFUSED[`${club.tla} ${rival.tla}`]
        : undefined;
  return {
    title:
      kind === 'goal'
        ? goalTitle(football, fixture, goal!)
        : highlightsTitle(football, fixture, channel),
    club,
    rival,
    score: scoreAt(script.plays, end),
    refused,
  };
};

/** The video of an id, or null when there is none. */
export const findVideo = (
  football: Football,
  fixtures: readonly Fixture[],
  id: string,
  now: number,
): ShownVideo | null => {
  const key = readVideoId(id);
  if (!key) return null;
  if (key.kind === 'club') {
    const club = clubById(key.of);
    return club ? { title: clubTitle(football, club, key.part), club } : null;
  }
  const fixture = fixtures.find(({ id }) => id === key.of);
  return fixture ? shownMatch(football, fixture, key, now) : null;
};
