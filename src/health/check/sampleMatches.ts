import { HOUR_MS } from '../../domain/base/time';
import type { Match, TeamRef } from '../../domain/match/match';
import type { ChannelVideo } from '../../providers/matchVideos';

/** Made-up matches and videos that prove the rules for videos. */

export const VIDEO_ID = 'abcdefghijk';

interface Sample extends Partial<Omit<Match, 'homeTeam' | 'awayTeam'>> {
  utcDate: string;
  home: string | TeamRef;
  away: string | TeamRef;
}

const teamOf = (team: string | TeamRef, id: number): TeamRef =>
  typeof team === 'string' ? { id, name: team } : team;

/** Teams given only by name get ids of their own. */
export const sampleMatch = ({ home, away, id = 1, ...facts }: Sample): Match => ({
  id,
  leagueId: 0,
  status: 'FINISHED',
  homeTeam: teamOf(home, Number(id) * 10),
  awayTeam: teamOf(away, Number(id) * 10 + 1),
  ...facts,
});

export const videoAfter = (
  { utcDate }: Match,
  hours: number,
  title: string,
  facts: Partial<ChannelVideo> = {},
): ChannelVideo => ({
  id: VIDEO_ID,
  title,
  ts: Date.parse(utcDate) + hours * HOUR_MS,
  ...facts,
});
