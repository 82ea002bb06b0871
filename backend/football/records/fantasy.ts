import type { FplStats } from '../../../src/domain/clubs/footballRecords';
import type { Side } from '../../../src/domain/match/match';
import { type Club, clubsOf } from '../clubs';
import { otherSide } from '../draft';
import type { Fixture } from '../fixture';
import type { Football } from '../football';
import { injuriesOf } from '../injuries';
import { between, randomFor } from '../random';
import { creditedSide, type Script } from '../script';
import { type Footballer, type Line, MATCH_SQUAD } from '../squads';
import { earlierRounds } from './earlierRounds';
import type { Links } from './links';
import { isBorrowed } from './photoGaps';
import { isGoal } from './statistics';
import { hasPhoto } from './teams';

/** The league whose fantasy game everybody plays. */
export const FANTASY_LEAGUE = 2021;

type Figures = Required<Omit<FplStats, 'points' | 'news' | 'photo'>>;

const MATCH_MINUTES = 90;
/** A clean sheet counts for whoever played so long. */
const LONG_ENOUGH = 60;
const ELEVEN = 11;

const GOAL_POINTS: Readonly<Record<Line, number>> = { GK: 10, DEF: 6, MID: 5, FWD: 4 };
const CLEAN_SHEET_POINTS: Readonly<Record<Line, number>> = { GK: 4, DEF: 4, MID: 1, FWD: 0 };

const pointsOf = (line: Line, figures: Figures): number =>
  2 * figures.starts +
  GOAL_POINTS[line] * figures.goals +
  3 * figures.assists +
  CLEAN_SHEET_POINTS[line] * figures.cleanSheets +
  Math.floor(figures.saves / 3) -
  figures.yellow -
  3 * figures.red;

/** What a player had done before the calendar's first match: whoever starts most often has the most. */
const earlierFigures = (football: Football, club: Club, player: Footballer): Figures => {
  const random = randomFor(football.seed, 'fantasy', player.id);
  const { sums, cleanSheets, scorers } = earlierRounds(football, FANTASY_LEAGUE).get(club.id)!;
  const rounds = sums.playedGames;
  const place = football.squad(club.id).indexOf(player);
  const starts =
    place < ELEVEN
      ? rounds - between(random, 0, 4)
      : place < MATCH_SQUAD && player.line !== 'GK'
        ? between(random, 1, 5)
        : 0;
  const { goals = 0, assists = 0 } = scorers.get(player) ?? {};
  return {
    minutes: starts * between(random, 78, 90),
    starts,
    goals,
    assists,
    cleanSheets: rounds ? Math.floor((cleanSheets * starts) / rounds) : 0,
    yellow: Math.floor(random() * (starts / 3)),
    red: starts > ELEVEN && random() < 0.05 ? 1 : 0,
    saves: player.line === 'GK' ? starts * between(random, 2, 4) : 0,
  };
};

/** Who was on the pitch, and for how long. */
const minutesOf = (
  script: Script,
  side: Side,
  squad: readonly Footballer[],
): Map<Footballer, number> => {
  const minutes = new Map(squad.slice(0, ELEVEN).map(player => [player, MATCH_MINUTES]));
  for (const { kind, side: own, who, other, min } of script.plays) {
    if (own !== side || (kind !== 'sub' && kind !== 'red')) continue;
    const left = MATCH_MINUTES - min;
    const leaving = kind === 'sub' ? other! : who;
    minutes.set(leaving, (minutes.get(leaving) ?? 0) - left);
    if (kind === 'sub') minutes.set(who, left);
  }
  return minutes;
};

const addMatch = (
  football: Football,
  fixture: Fixture,
  side: Side,
  figuresOf: (player: Footballer) => Figures,
): void => {
  const script = football.script(fixture);
  const squad = football.squad(fixture[side]);
  const isClean = !script.plays.some(play => isGoal(play) && creditedSide(play) !== side);
  for (const [player, minutes] of minutesOf(script, side, squad)) {
    const figures = figuresOf(player);
    figures.minutes += minutes;
    if (squad.indexOf(player) < ELEVEN) figures.starts += 1;
    if (isClean && minutes >= LONG_ENOUGH) figures.cleanSheets += 1;
  }
  for (const play of script.plays) {
    const { kind, who, other } = play;
    if (kind === 'save' && play.side === otherSide(side)) figuresOf(squad[0]!).saves += 1;
    if (play.side !== side) continue;
    if (kind === 'yellow' || kind === 'red') figuresOf(who)[kind] += 1;
    if (!isGoal(play) || kind === 'og') continue;
    figuresOf(who).goals += 1;
    if (other) figuresOf(other).assists += 1;
  }
};

/** The fantasy game's figures by player id, after these finished matches. */
export const fantasyFigures = (
  football: Football,
  finished: readonly Fixture[],
  now: number,
  links: Links,
): Record<string, FplStats> => {
  const clubs = clubsOf(FANTASY_LEAGUE);
  const figures = new Map<Footballer, Figures>();
  for (const club of clubs) {
    for (const player of football.squad(club.id)) {
      figures.set(player, earlierFigures(football, club, player));
    }
  }
  for (const fixture of finished) {
    for (const side of ['home', 'away'] as const) {
      addMatch(football, fixture, side, player => figures.get(player)!);
    }
  }
  const notes = new Map(
    clubs.flatMap(club =>
      injuriesOf(football, club, now).map(({ player, note }) => [player, note] as const),
    ),
  );
  return Object.fromEntries(
    [...figures].map(([player, own]) => [
      player.id,
      {
        ...own,
        points: pointsOf(player.line, own),
        ...(notes.has(player) ? { news: notes.get(player) } : {}),
        // The game has pictures of some whom the clubs' source shows without a face.
        ...(isBorrowed(player) || (!hasPhoto(player) && player.id % 2)
          ? { photo: links.player(player.id) }
          : {}),
      },
    ]),
  );
};
