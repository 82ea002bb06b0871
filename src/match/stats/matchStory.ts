/*
 * Puts a match's figures into words. The rows are grouped first, then three sentences are tried in
 * order of weight: possession, shots, fouls. Each yields null when its figure is missing or not
 * telling enough, and the first two that remain are joined.
 */
import type { StatLine } from '../../domain/clubs/footballRecords';
import type { Match } from '../../domain/match/match';
import { teamShortName } from '../../domain/match/teamShortName';
import {
  findStat,
  type GroupedStats,
  groupMatchStats,
  KEY_STAT_PATTERNS,
  statValue,
} from './statGroups';

const CLEAR_POSSESSION = 12;
const CLEAR_SHOTS = 3;
const MANY_ON_TARGET = 4;
const MANY_FOULS = 24;
const SENTENCES = 2;

interface Names {
  home: string;
  away: string;
}

/**
 * Taken by position, with the gap skipping corners, so the order of KEY_STAT_PATTERNS must not
 * change without this line.
 */
const [ON_TARGET, TOTAL_SHOTS, , FOULS] = KEY_STAT_PATTERNS;

/** A row's values, those of the side with the larger one first. */
const led = (row: StatLine, names: Names) => {
  // Values are compared as numbers but returned as the original texts, so "57%" keeps its sign. A
  // tie counts as home's lead, by 0.
  const [home, away] = [statValue(row.home), statValue(row.away)];
  const isHome = home >= away;
  return {
    by: Math.abs(home - away),
    side: isHome ? ('home' as const) : ('away' as const),
    leader: isHome ? names.home : names.away,
    most: isHome ? row.home : row.away,
    least: isHome ? row.away : row.home,
  };
};

const possessionSentence = ({ possession }: GroupedStats, names: Names): string | null => {
  if (!possession) return null;
  const { homeText, awayText } = possession;
  const { by, leader, most } = led({ label: '', home: homeText, away: awayText }, names);
  // 43% against 57% differ by 14 and are told; 55% against 45% differ by 10 and are not.
  return by >= CLEAR_POSSESSION ? `${leader} are controlling the ball (${most}).` : null;
};

const shotsSentence = (stats: GroupedStats, names: Names): string | null => {
  const shots = findStat(stats, TOTAL_SHOTS);
  const onTarget = findStat(stats, ON_TARGET);
  const lead = shots && led(shots, names);
  if (lead && lead.by >= CLEAR_SHOTS) {
    const hits = onTarget ? `, ${onTarget[lead.side]} on target` : '';
    return `${lead.leader} lead the shots ${lead.most}–${lead.least}${hits}.`;
  }
  // Reached when total shots are missing or too close, as with 10 and 8. Shots on target are then
  // told if both sides together have at least 4; a missing row counts as 0.
  const [home, away] = [statValue(onTarget?.home), statValue(onTarget?.away)];
  if (home + away < MANY_ON_TARGET) return null;
  return `${home} shots on target for ${names.home}, ${away} for ${names.away}.`;
};

const foulsSentence = (stats: GroupedStats): string | null => {
  const fouls = findStat(stats, FOULS);
  const total = statValue(fouls?.home) + statValue(fouls?.away);
  return total >= MANY_FOULS ? `A scrappy game: ${total} fouls.` : null;
};

/** What the figures say of the match, in two sentences at most. */
export const matchStory = (
  match: Pick<Match, 'homeTeam' | 'awayTeam'>,
  rows: readonly StatLine[] | null | undefined,
): string | null => {
  const stats = groupMatchStats(rows);
  const names = { home: teamShortName(match.homeTeam), away: teamShortName(match.awayTeam) };
  const sentences = [
    possessionSentence(stats, names),
    shotsSentence(stats, names),
    foulsSentence(stats),
  ].filter(Boolean);
  // With all three sentences present, fouls are the one dropped. An empty result becomes null.
  return sentences.slice(0, SENTENCES).join(' ') || null;
};
