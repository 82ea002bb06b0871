import { newRound } from './round';
import { isTeams, withDefaults } from './rulesConfig';
import type { GigaVote, Rng, RoundResult, RoundState, SessionState, TableWishes } from './types';

/** How many points a standoff is played to. */
export const GIGA_TARGETS = { short: 350, long: 500 };

export const newSession = (cfg?: TableWishes): SessionState => {
  const rules = withDefaults(cfg);
  const teams = isTeams(rules);
  const sides = teams ? 2 : rules.seats;
  const zeros = () => new Array<number>(sides).fill(0);
  return {
    cfg: rules,
    sides,
    twoSided: sides === 2,
    ticketsOn: teams,
    phase: 'playing',
    matchNo: 1,
    gameNo: 1,
    target: rules.targets.game,
    isGiga: false,
    scores: zeros(),
    wins: zeros(),
    matchWins: zeros(),
    tickets: zeros(),
    gigaWins: zeros(),
    roundNo: 1,
    firstRound: true,
    nextStarter: null,
    winnerSide: null,
    gamesLog: [],
  };
};

/** The highest double opens a game; later rounds are opened by the last winner, or their partner. */
export const sessionRound = (session: SessionState, rng: Rng): RoundState =>
  newRound(session.cfg, rng, {
    first: session.firstRound,
    starter: session.nextStarter ?? 0,
    round: session.roundNo,
    chooser: isTeams(session.cfg) ? session.nextStarter : null,
  });

const plus = (list: number[], side: number, amount = 1): number[] =>
  list.map((value, index) => (index === side ? value + amount : value));

/** What winning a game brings a side. */
const gameWon = (session: SessionState, side: number): SessionState => {
  if (session.isGiga) {
    return { ...session, gigaWins: plus(session.gigaWins, side), phase: 'gigaOver' };
  }
  const wins = session.twoSided ? plus(session.wins, side) : session.wins;
  if (session.twoSided && wins[side]! < session.cfg.matchWins) {
    return { ...session, wins, phase: 'gameOver' };
  }
  const tickets = session.ticketsOn ? plus(session.tickets, side) : session.tickets;
  const mayVote = session.ticketsOn && tickets.every(held => held > 0);
  return {
    ...session,
    wins,
    matchWins: plus(session.matchWins, side),
    tickets,
    phase: mayVote ? 'gigaVote' : 'matchOver',
  };
};

/** A tie changes nothing: the same opening is dealt again. */
export const sessionOnRoundEnd = (session: SessionState, result: RoundResult): SessionState => {
  const next = { ...session, roundNo: session.roundNo + 1 };
  const { side, winner } = result;
  if (result.tie || side === null) return next;

  const scores = plus(session.scores, side, result.points);
  const scored = { ...next, scores, firstRound: false, nextStarter: winner };
  if (scores[side]! < session.target) return scored;

  const finished = {
    match: session.matchNo,
    game: session.gameNo,
    giga: session.isGiga,
    target: session.target,
    scores: [...scores],
    winnerSide: side,
  };
  return gameWon({ ...scored, winnerSide: side, gamesLog: [...session.gamesLog, finished] }, side);
};

const newGame = (session: SessionState, target: number): SessionState => ({
  ...session,
  target,
  scores: session.scores.map(() => 0),
  firstRound: true,
  nextStarter: null,
  winnerSide: null,
  phase: 'playing',
});

/** After a finished game, match or standoff. */
export const sessionAdvance = (session: SessionState): SessionState => {
  const { game, decider } = session.cfg.targets;
  switch (session.phase) {
    case 'gameOver': {
      const oneAll = session.twoSided && session.wins.every(won => won === 1);
      return newGame({ ...session, gameNo: session.gameNo + 1 }, oneAll ? decider : game);
    }
    case 'matchOver':
    case 'gigaOver': {
      const wins = session.wins.map(() => 0);
      const matchNo = session.matchNo + 1;
      return newGame({ ...session, matchNo, gameNo: 1, wins, isGiga: false }, game);
    }
    default:
      return { ...session };
  }
};

/** A standoff is played when everybody wants it, and costs each side a ticket. */
export const sessionGigaVote = (
  session: SessionState,
  votes: readonly GigaVote[],
): SessionState => {
  if (session.phase !== 'gigaVote') return { ...session };
  if (!votes.length || votes.some(vote => vote.choice !== 'play')) {
    return { ...session, phase: 'matchOver' };
  }
  const long = votes.every(vote => vote.target === GIGA_TARGETS.long);
  const staked = {
    ...session,
    isGiga: true,
    gameNo: 1,
    wins: session.wins.map(() => 0),
    tickets: session.tickets.map(held => held - 1),
  };
  return newGame(staked, long ? GIGA_TARGETS.long : GIGA_TARGETS.short);
};

/** Names a team, whatever seats its players take. */
export const teamKey = (players: readonly string[]): string => [...players].sort().join('+');

/** Names two teams that meet, in whichever order they are given. */
export const ticketKey = (teamA: readonly string[], teamB: readonly string[]): string =>
  [teamKey(teamA), teamKey(teamB)].sort().join('|');

/** Tells one game of a session from every other. */
export const gameKey = ({ matchNo, gameNo, isGiga }: SessionState): string =>
  `${matchNo}:${gameNo}${isGiga ? 'g' : ''}`;
