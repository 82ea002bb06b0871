/*
 * Turns an untyped scoreboard reply into matches, goals and timelines that share one match id.
 * readEspnScoreboard walks the events, skips those it can't identify or date, and hands status,
 * teams and details to the helpers. Nested values go through fieldsOf, listOf and textOf, so a
 * wrong shape becomes an empty record, list or text instead of an exception. Goals and timeline
 * both come from readMarks; they differ in the kinds they keep and in the side of an own goal.
 */
import { isRecord } from '../domain/base/isRecord';
import { leagueById } from '../domain/match/leagues';
import { type MatchMark, type MatchStatus, otherSide, type Side } from '../domain/match/match';

/** Reads ESPN's public scoreboard into the app's own records. */

/** Fields that the reply doesn't fill are null, which the database leaves out. */
interface ScoreboardMatch {
  id: string;
  leagueId: number;
  utcDate: string;
  status: MatchStatus;
  minute: number | null;
  matchday: number | null;
  stage: null;
  venue: string | null;
  competition: { id: number; name: string };
  homeTeam: ScoreboardTeam;
  awayTeam: ScoreboardTeam;
  score: { fullTime: ScoreboardGoals; halfTime: ScoreboardGoals };
}

interface ScoreboardTeam {
  id: string;
  name: string;
  short: string | null;
  crest: string | null;
}

interface ScoreboardGoals {
  home: number | null;
  away: number | null;
}

export type EventMark = Omit<MatchMark, 'extra'> & { extra: number | null };

export interface EspnScoreboard {
  /** By kick-off. */
  matches: ScoreboardMatch[];
  /** Match id -> its goals, each on the side that it counts for. */
  goals: Record<string, EventMark[]>;
  /** Match id -> goals and cards, each on the player's own side. */
  timeline: Record<string, EventMark[]>;
}

type Fields = Readonly<Record<string, unknown>>;

const SOURCE = 'es';
const LOGOS = 'https://a.espncdn.com/i/teamlogos/soccer/500';
const MAX_NAME = 40;
/**
 * For 45'+2' the groups are 45 and 2; for 46' the second group is undefined. A text without digits
 * doesn't match, and readMarks then drops the detail.
 */
const MINUTE = /(\d+)\s*'?(?:\s*\+\s*(\d+))?/;

const fieldsOf = (value: unknown): Fields => (isRecord(value) ? value : {});
const listOf = (value: unknown): Fields[] => (Array.isArray(value) ? value.map(fieldsOf) : []);
const textOf = (value: unknown): string =>
  typeof value === 'string' || typeof value === 'number' ? String(value) : '';

/** Part of a status name -> what it means, whatever the state says; the first one counts. */
const NAMED_STATUSES: readonly (readonly [RegExp, MatchStatus])[] = [
  [/POSTPONED|SUSPENDED|ABANDONED/, 'POSTPONED'],
  [/CANCEL/, 'CANCELLED'],
  [/HALFTIME/, 'PAUSED'],
];
const STATES: Readonly<Record<string, MatchStatus>> = { post: 'FINISHED', in: 'IN_PLAY' };
/**
 * Matches with these statuses get null scores, even if the reply has numbers. Suspended and
 * abandoned ones are included, since they are read as POSTPONED.
 */
const NOT_STARTED: readonly MatchStatus[] = ['SCHEDULED', 'POSTPONED', 'CANCELLED'];

/**
 * The name is tried first because the state is coarser: a match at half-time still has the state
 * "in", which alone would give IN_PLAY. When neither is recognised the match is SCHEDULED.
 */
export const espnStatus = (status: unknown): MatchStatus => {
  const { name, state } = fieldsOf(fieldsOf(status).type);
  return (
    NAMED_STATUSES.find(([pattern]) => pattern.test(textOf(name)))?.[1] ??
    STATES[textOf(state)] ??
    'SCHEDULED'
  );
};

/**
 * parseInt stops at the first character that isn't a digit, so 90'+4' gives 90 without the added
 * time. An empty clock gives NaN and a clock at 0 gives 0; both become null.
 */
const clockMinute = (status: Fields): number | null =>
  Number.parseInt(textOf(status.displayClock), 10) || null;

const scoreOrNull = (score: unknown): number | null => {
  const text = textOf(score).trim();
  // Number('') is 0, so the text is tested as well; otherwise an absent score would read as no
  // goals. The text "0" isn't empty and stays 0.
  const goals = Number(text);
  return text && Number.isFinite(goals) ? goals : null;
};

const nameOf = (detail: Fields): string => {
  const player = listOf(detail.athletesInvolved)[0] ?? {};
  // The first trim keeps leading blanks from using up the 40 characters, the second removes a
  // blank that the cut leaves at the end.
  return (textOf(player.displayName) || textOf(player.fullName))
    .replace(/[<>]/g, '')
    .trim()
    .slice(0, MAX_NAME)
    .trim();
};

/**
 * The order decides when several flags are set: a goal goes before a card, an own goal before a
 * penalty, red before yellow. Null makes readMarks drop the detail.
 */
const kindOf = (detail: Fields): EventMark['kind'] | null => {
  if (detail.scoringPlay) return detail.ownGoal ? 'og' : detail.penaltyKick ? 'pen' : 'goal';
  if (detail.redCard) return 'red';
  return detail.yellowCard ? 'yellow' : null;
};

/** Everything that happened, on the side that the reply names: for an own goal the one it counts for. */
const readMarks = (competition: unknown, homeTeamId: unknown): EventMark[] =>
  listOf(fieldsOf(competition).details)
    .flatMap((detail): EventMark[] => {
      const kind = kindOf(detail);
      const name = nameOf(detail);
      const team = textOf(fieldsOf(detail.team).id);
      const minute = MINUTE.exec(textOf(fieldsOf(detail.clock).displayValue));
      if (!kind || !name || !team || !minute) return [];
      // An id other than the home team's counts as away. Both are compared as text, so the number
      // 1 equals "1".
      const side: Side = team === textOf(homeTeamId) ? 'home' : 'away';
      // Null means no added time. The sort below takes it as 0, so 45 comes before 45+2, and 45+2
      // before 46.
      const extra = minute[2] === undefined ? null : Number(minute[2]);
      return [{ min: Number(minute[1]), extra, side, name, kind }];
    })
    .sort((a, b) => a.min - b.min || (a.extra ?? 0) - (b.extra ?? 0));

const GOAL_KINDS: readonly EventMark['kind'][] = ['goal', 'pen', 'og'];

export const espnGoals = (competition: unknown, homeTeamId: unknown): EventMark[] =>
  readMarks(competition, homeTeamId).filter(({ kind }) => GOAL_KINDS.includes(kind));

/** Here an own goal is on the side of whoever scored it, as match rooms expect. */
export const espnTimeline = (competition: unknown, homeTeamId: unknown): EventMark[] =>
  readMarks(competition, homeTeamId).map(mark =>
    mark.kind === 'og' ? { ...mark, side: otherSide(mark.side) } : mark,
  );

/**
 * With || an empty text falls through to the next choice, which ?? would not allow. The last
 * choice for the crest is built from the id, which the caller has checked is not empty.
 */
const espnTeam = (team: Fields): ScoreboardTeam => {
  const id = textOf(team.id);
  return {
    id: SOURCE + id,
    name: textOf(team.displayName) || textOf(team.name) || textOf(team.shortDisplayName) || '?',
    short: textOf(team.shortDisplayName) || null,
    crest: textOf(team.logo) || textOf(listOf(team.logos)[0]?.href) || `${LOGOS}/${id}.png`,
  };
};

export const readEspnScoreboard = (reply: unknown, leagueId: unknown): EspnScoreboard => {
  const board: EspnScoreboard = { matches: [], goals: {}, timeline: {} };
  const league = leagueById(leagueId);
  if (!league) return board;

  for (const event of listOf(fieldsOf(reply).events)) {
    const competition = listOf(event.competitions)[0] ?? {};
    // An absent side becomes an empty record, whose empty team id makes the check below skip the
    // event.
    const sideOf = (side: Side): Fields =>
      listOf(competition.competitors).find(({ homeAway }) => homeAway === side) ?? {};
    const [home, away] = [sideOf('home'), sideOf('away')];
    const [homeTeam, awayTeam] = [fieldsOf(home.team), fieldsOf(away.team)];
    const kickOff = Date.parse(textOf(event.date));
    if (!textOf(event.id) || !textOf(homeTeam.id) || !textOf(awayTeam.id)) continue;
    // This must stay ahead of toISOString, which throws on an invalid date and would lose the
    // whole board for one bad event.
    if (Number.isNaN(kickOff)) continue;

    const state = fieldsOf(competition.status ?? event.status);
    const status = espnStatus(state);
    // The reply can hold a score of 0 before kick-off; without this test it would look like a real
    // 0-0.
    const hasStarted = !NOT_STARTED.includes(status);
    const week = fieldsOf(event.week).number;
    const id = SOURCE + textOf(event.id);
    board.matches.push({
      id,
      leagueId: league.id,
      utcDate: new Date(kickOff).toISOString(),
      status,
      minute: status === 'IN_PLAY' ? clockMinute(state) : null,
      matchday: typeof week === 'number' ? week : null,
      stage: null,
      venue: textOf(fieldsOf(competition.venue).fullName) || null,
      competition: { id: league.id, name: league.name },
      homeTeam: espnTeam(homeTeam),
      awayTeam: espnTeam(awayTeam),
      score: {
        fullTime: {
          home: hasStarted ? scoreOrNull(home.score) : null,
          away: hasStarted ? scoreOrNull(away.score) : null,
        },
        halfTime: { home: null, away: null },
      },
    });
    const goals = espnGoals(competition, homeTeam.id);
    const timeline = espnTimeline(competition, homeTeam.id);
    // A match without goals gets no key, so whoever reads this record must expect undefined. The
    // timeline works the same way.
    if (goals.length) board.goals[id] = goals;
    if (timeline.length) board.timeline[id] = timeline;
  }
  board.matches.sort((a, b) => Date.parse(a.utcDate) - Date.parse(b.utcDate));
  return board;
};
