import { toList } from '../../src/domain/base/toList';
import { isNameTaken } from '../../src/domain/people/accounts';
import { removalOf } from '../accounts/removal';
import { breathe } from '../base/breathe';
import { isBanned } from '../database/caller';
import type { Database } from '../database/database';
import { FULL_LEAGUES } from '../football/calendar/leagues';
import type { Fixture } from '../football/fixture';
import { type Crowd, crowdAccount, crowdProfile } from '../football/people/crowd';
import { CROWD, CROWD_NAMES } from '../football/people/crowd.data';

/** Who is on this season's board, seat by seat, and which season that is. */
const SEATS = 'server_private/season/crowd';
/** One in this many leaves when a new season begins. */
const STAYS = 2;

/** When the leagues of each season begin, by its number. */
const beginnings = (fixtures: readonly Fixture[]): Map<number, number> => {
  const begins = new Map<number, number>();
  for (const { season, leagueId, kickOff } of fixtures) {
    if (!FULL_LEAGUES.includes(leagueId)) continue;
    begins.set(season, Math.min(kickOff, begins.get(season) ?? kickOff));
  }
  return begins;
};

/** Somebody new takes over what the person before had in the app: the seat, and the place among friends. */
const replace = (
  database: Database,
  seed: number,
  seat: number,
  [before, name]: readonly [string, string],
  joined: number,
): Record<string, unknown> => {
  const leagues = database.keys(`app_data/myleagues/${before}`);
  return {
    ...removalOf(database, before),
    [`app_data/users/${name}`]: crowdAccount(seed, name, seat, joined),
    [`app_data/profiles/${name}`]: crowdProfile(seat, joined),
    ...Object.fromEntries(
      leagues.flatMap(code => [
        [`app_data/friendleagues/${code}/members/${name}`, joined],
        [`app_data/myleagues/${name}/${code}`, true],
      ]),
    ),
  };
};

/**
 * With each new season, some of the crowd leave the board and others begin at 0, so that late joiners can climb, too.
 */
export const createNewcomers = (
  database: Database,
  seed: number,
  crowd: Crowd,
  fixtures: readonly Fixture[],
): ((now: number) => Promise<void>) => {
  const stored = toList<string>(database.read(`${SEATS}/people`));
  if (stored.length) crowd.seat(stored);

  const welcome = async (season: number, joined: number): Promise<void> => {
    const people = [...crowd.people()];
    const from = (season * people.length) / STAYS;
    const waiting = CROWD_NAMES.map((_, n) => CROWD_NAMES[(from + n) % CROWD_NAMES.length]!);
    for (const [seat, before] of people.entries()) {
      // When a start was cut short, some of them may already be there.
      const isNew = Number(database.read(`app_data/users/${before}/joinedAt`)) >= joined;
      if (isNew || (seat + season) % STAYS) continue;
      await breathe();
      const taken = database.keys('app_data/users');
      const name = waiting.find(one => !isNameTaken(one, taken) && !isBanned(database, one));
      if (!name) break;
      people[seat] = name;
      await database.writeAll({
        ...replace(database, seed, seat, [before, name], joined),
        [`${SEATS}/people`]: people,
      });
    }
    await database.write(`${SEATS}/season`, season);
    crowd.seat(people);
  };

  return async now => {
    const begins = [...beginnings(fixtures)].filter(([, at]) => at <= now);
    const latest = Math.max(0, ...begins.map(([season]) => season));
    const known = Number(database.read(`${SEATS}/season`));
    if (!known) {
      await database.writeAll({ [`${SEATS}/season`]: latest, [`${SEATS}/people`]: CROWD });
      return;
    }
    for (const [season, at] of begins) if (season > known) await welcome(season, at);
  };
};
