import type { StandingRow } from '../../../src/domain/clubs/footballRecords';
import { clubsOf } from '../clubs';
import type { Football } from '../football';
import { pickWeighted, type Random, randomFor } from '../random';
import type { Footballer } from '../squads';
import { pastScore } from './pastScore';

/** What a table adds up for a club. */
export type Sums = Pick<
  StandingRow,
  'playedGames' | 'won' | 'draw' | 'lost' | 'goalsFor' | 'goalsAgainst'
>;

/** What a club and its players had done before the first match of the calendar. */
export interface EarlierForm {
  sums: Sums;
  cleanSheets: number;
  scorers: Map<Footballer, { goals: number; assists: number; penalties: number }>;
}

/** Rounds that were played before, by league; a league that isn't here begins with the calendar. */
const ROUNDS: Readonly<Record<number, number>> = {
  2021: 17,
  2014: 17,
  2002: 8,
  2019: 8,
  9001: 9,
  2001: 5,
};

/** So many of a squad, its first, have played often enough to score. */
const REGULARS = 14;
const SCORER_WEIGHT = { GK: 0, DEF: 0.6, MID: 2, FWD: 6 } as const;
const ASSIST_WEIGHT = { GK: 0.1, DEF: 2, MID: 5, FWD: 4 } as const;
const PENALTY_SHARE = 0.1;
const ASSISTED_SHARE = 0.7;

type Forms = ReadonlyMap<number, EarlierForm>;

const newForm = (): EarlierForm => ({
  sums: { playedGames: 0, won: 0, draw: 0, lost: 0, goalsFor: 0, goalsAgainst: 0 },
  cleanSheets: 0,
  scorers: new Map(),
});

const scoreGoals = (
  random: Random,
  form: EarlierForm,
  squad: readonly Footballer[],
  goals: number,
): void => {
  const entryOf = (player: Footballer) => {
    const entry = form.scorers.get(player) ?? { goals: 0, assists: 0, penalties: 0 };
    form.scorers.set(player, entry);
    return entry;
  };
  for (let n = 0; n < goals; n++) {
    const scorer = entryOf(pickWeighted(random, squad, player => SCORER_WEIGHT[player.line]));
    scorer.goals += 1;
    if (random() < PENALTY_SHARE) scorer.penalties += 1;
    else if (random() < ASSISTED_SHARE) {
      entryOf(pickWeighted(random, squad, player => ASSIST_WEIGHT[player.line])).assists += 1;
    }
  }
};

export const addMatch = (sums: Sums, scored: number, conceded: number): void => {
  sums.playedGames += 1;
  sums.goalsFor += scored;
  sums.goalsAgainst += conceded;
  if (scored > conceded) sums.won += 1;
  else if (scored < conceded) sums.lost += 1;
  else sums.draw += 1;
};

const playRounds = (football: Football, leagueId: number): Forms => {
  const clubs = clubsOf(leagueId);
  const forms = new Map(clubs.map(club => [club.id, newForm()]));
  const random = randomFor(football.seed, 'earlier', leagueId);
  for (let round = 0; round < (ROUNDS[leagueId] ?? 0); round++) {
    // One club stays in its place and the others go round: each round brings new pairs.
    const [first, ...others] = clubs;
    const turned = [...others.slice(round), ...others.slice(0, round)];
    const order = [first!, ...turned];
    for (let place = 0; place < order.length / 2; place++) {
      const home = order[place]!;
      const away = order[order.length - 1 - place]!;
      const goals = pastScore(random, home, away);
      for (const [side, club] of [home, away].entries()) {
        const form = forms.get(club.id)!;
        addMatch(form.sums, goals[side]!, goals[1 - side]!);
        if (!goals[1 - side]) form.cleanSheets += 1;
        scoreGoals(random, form, football.squad(club.id).slice(0, REGULARS), goals[side]!);
      }
    }
  }
  return forms;
};

const played = new WeakMap<Football, Map<number, Forms>>();

/** The rounds before the calendar, so that the tables open in mid-season. By club id. */
export const earlierRounds = (football: Football, leagueId: number): Forms => {
  const leagues = played.get(football) ?? new Map<number, Forms>();
  played.set(football, leagues);
  const forms = leagues.get(leagueId) ?? playRounds(football, leagueId);
  leagues.set(leagueId, forms);
  return forms;
};
