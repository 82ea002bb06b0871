import { createHash } from 'node:crypto';
import { aliasesForTeam } from '../../../src/domain/names/lookups';
import { channelKey } from '../../../src/providers/channelLinks';
import type { Club } from '../clubs';
import { COMPLETE_CLUBS } from '../clubs.data';
import type { Fixture } from '../fixture';
import type { Football } from '../football';
import { scoreAt } from '../script';
import { isGoal } from './statistics';

const MINUTE_MS = 60_000;
const HOUR_MS = 60 * MINUTE_MS;

export interface Video {
  id: string;
  title: string;
  ts: number;
}

interface Channel {
  address: string;
  label: string;
  lang: string;
  /** Leagues whose matches it shows. */
  leagues: readonly number[];
  /** Its videos play on the site alone. */
  embeddable?: false;
  error?: string;
}

const CHANNELS: readonly Channel[] = [
  {
    address: 'https://www.youtube.com/@SkySportsFootball',
    label: 'Sky Sports Football',
    lang: 'en',
    leagues: [2021, 2002, 2019],
  },
  {
    address: 'https://www.youtube.com/@ONTimeSports',
    label: 'ON Time Sports',
    lang: 'ar',
    leagues: [9001],
  },
  {
    address: 'https://www.youtube.com/@LaLiga',
    label: 'LaLiga',
    lang: 'es',
    leagues: [2014],
    embeddable: false,
  },
  {
    address: 'https://www.youtube.com/@DAZNFootball',
    label: 'DAZN Football',
    lang: 'en',
    leagues: [],
    error: 'HTTP 404',
  },
];

const MOST_VIDEOS = 20;
/** Highlights are online a few minutes after the last whistle. */
const UPLOAD_MS = 2 * MINUTE_MS;

/** The video site's ids have 11 characters; ours follow from what the video shows. */
const videoId = (about: string): string =>
  createHash('sha1').update(about).digest('base64url').slice(0, 11);

const arabicName = (club: Club): string => aliasesForTeam(club.name)[0]?.[1][0] ?? club.short;

const uploadedAt = (football: Football, fixture: Fixture): number =>
  fixture.kickOff + football.script(fixture).length + UPLOAD_MS;

const highlightsOf = (football: Football, fixture: Fixture, lang: string): Video => {
  const script = football.script(fixture);
  const { home, away } = scoreAt(script.plays, script.length);
  const [one, other] = [football.club(fixture.home), football.club(fixture.away)];
  return {
    id: videoId(`highlights ${fixture.id}`),
    title:
      lang === 'ar'
        ? `ملخص مباراة ${arabicName(one)} و${arabicName(other)}`
        : `HIGHLIGHTS | ${one.short} ${home}-${away} ${other.short}`,
    ts: uploadedAt(football, fixture),
  };
};

/** The latest goal of these matches, told by scorer and minute. */
const goalClip = (football: Football, matches: readonly Fixture[]): Video[] => {
  const match = matches.find(fixture => football.script(fixture).plays.some(isGoal));
  if (!match) return [];
  const goal = football.script(match).plays.filter(isGoal).at(-1)!;
  const [home, away] = [football.club(match.home).short, football.club(match.away).short];
  return [
    {
      id: videoId(`goal ${match.id}`),
      title: `GOAL! ${goal.who.name} ${goal.min}' | ${home} v ${away}`,
      ts: uploadedAt(football, match),
    },
  ];
};

/** The channels' records by their key. `finished`: matches that are over. */
export const channelRecords = (
  football: Football,
  finished: readonly Fixture[],
  now: number,
): Record<string, object> => {
  const newest = finished
    .filter(fixture => uploadedAt(football, fixture) <= now)
    .sort((a, b) => b.kickOff - a.kickOff);
  return Object.fromEntries(
    CHANNELS.map(({ address, label, lang, leagues, embeddable, error }) => {
      const matches = newest.filter(({ leagueId }) => leagues.includes(leagueId));
      const items = [
        ...(lang === 'en' ? goalClip(football, matches) : []),
        ...matches.slice(0, MOST_VIDEOS).map(match => highlightsOf(football, match, lang)),
      ];
      const record = {
        label,
        lang,
        items,
        found: items.length,
        ...(embeddable === false ? { emb: false } : {}),
        ...(error ? { error, errTs: now - HOUR_MS } : {}),
      };
      return [channelKey(address)!, record];
    }),
  );
};

const CLUB_VIDEOS = [
  'Behind the scenes: matchday with {club}',
  'Training ground: {player} and the squad get ready',
  '{player} answers your questions',
  'Tunnel cam | {club} at home',
];

/** What a club shows on its own channel; null for clubs without one. */
export const clubVideos = (football: Football, club: Club, now: number): Video[] | null => {
  if (!COMPLETE_CLUBS.includes(club.tla)) return null;
  const day = Math.floor(now / (24 * HOUR_MS));
  return CLUB_VIDEOS.map((text, place) => ({
    id: videoId(`club ${club.id} ${day} ${place}`),
    title: text
      .replace('{club}', club.short)
      .replace('{player}', football.squad(club.id)[7 + place]!.name),
    ts: day * 24 * HOUR_MS - place * 30 * HOUR_MS,
  }));
};
