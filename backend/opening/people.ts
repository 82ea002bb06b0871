/*
 * Builds, as plain records keyed by database path, everything that people own at the season's
 * first moment, and separately hands out passwords through Accounts. peopleAtOpening is the hub:
 * the helpers above it each return a part, and it merges the parts without storing anything
 * itself. Within that merge order matters, because a later value for the same path replaces an
 * earlier one. Times are counted back from opening.now, not from the clock.
 */
import { DAY_MS, HOUR_MS, MINUTE_MS, WEEK_MS } from '../../src/domain/base/time';
import { encodeNameKey } from '../../src/domain/people/roleKey';
import type { UserRecord } from '../../src/domain/people/user';
import type { Accounts } from '../accounts/accounts';
import { newPassword } from '../accounts/passwords';
import { ROLE_LISTS } from '../database/caller';
import { clubOfCode } from '../football/clubs';
import { crowdAccounts, crowdProfiles } from '../football/people/crowd';
import { calledDerby, demoPicks, type Opening, olderPicks } from './histories';
import {
  BANNED,
  DEMO,
  DEMO_FOLLOWS,
  DEMO_PLAYERS,
  DEMO_TEAMS,
  FORGED,
  FRIENDS_LEAGUES,
  MUTED,
  NAMED,
  NEWCOMER,
  TWO_STEP,
} from './named.data';

/** The share of the older matches that a named person has picked. */
const HELPERS_APPETITE = 0.2;

/**
 * One row of what renewPasswords answers, in the order of NAMED, since Promise.all keeps the order
 * of its input.
 */
export interface SignIn {
  name: string;
  /** Empty when the person has chosen one. */
  password: string;
  /**
   * Copied unchanged from the entry in NAMED.
   */
  shows: string;
}

/** Gives each of the named accounts a new password, and answers the only copy of it. Signs nobody out. */
export const renewPasswords = (accounts: Accounts): Promise<SignIn[]> =>
  Promise.all(
    NAMED.map(async ({ name, shows, email = `${name.toLowerCase()}@trovalo.example` }) => {
      // This check has to come before ensure, or a password that the person has chosen would be
      // passed over for a new one. The row is still answered, with an empty password, so nobody is
      // missing from the list.
      if (accounts.hasOwnPassword(name)) return { name, password: '', shows };
      const password = newPassword();
      await accounts.ensure(name, { password, email });
      return { name, password, shows };
    }),
  );

/**
 * Turns the space-separated club codes of the data file into club ids: lists of ids per league in
 * myTeams, and keys in follows. A code that stands twice in DEMO_FOLLOWS gives only one follow.
 */
const demoFields = (): Partial<UserRecord> => ({
  myTeams: Object.fromEntries(
    Object.entries(DEMO_TEAMS).map(([league, teams]) => [
      league,
      teams.split(' ').map(tla => clubOfCode(tla).id),
    ]),
  ),
  follows: Object.fromEntries(
    DEMO_FOLLOWS.split(' ').map(tla => [
      clubOfCode(tla).id,
      { goals: true, trovalo: true, fulltime: true },
    ]),
  ),
});

/**
 * The fixtures must hold an Arsenal home match against Chelsea that kicks off after now, because
 * next.id is read below without a check.
 */
const inbox = (opening: Opening): UserRecord['inbox'] => {
  const { football, fixtures, now } = opening;
  const derby = calledDerby(opening);
  const next = fixtures.find(
    ({ home, away, kickOff }) =>
      home === clubOfCode('ARS').id && away === clubOfCode('CHE').id && kickOff > now,
  )!;
  // The length is added to the kick-off below, so the full-time message carries the moment at
  // which the derby ended.
  const { fullTime, length } = football.result(derby);
  const [home, away] = [derby.home, derby.away].map(id => football.club(id).short);
  const entries = [
    {
      tag: 'ev_welcome_fulltime',
      title: `🏁 Full time · ${home} ${fullTime.home}–${fullTime.away} ${away}`,
      body: 'You called it: the away win in the derby pays a bonus.',
      url: '/#/history',
      ts: derby.kickOff + length,
    },
    {
      // The reminder that the first tick sends takes this one's place.
      tag: `rem:${next.id}`,
      title: 'Kick-off soon',
      body: 'Arsenal vs Chelsea starts within the hour. Make your prediction!',
      url: '/#/predict',
      ts: now - 10 * MINUTE_MS,
    },
    {
      tag: 'msg_welcome',
      title: 'Welcome back',
      body: 'A new week of football is on. Good luck!',
      url: '/#/home',
      ts: now - 3 * DAY_MS,
    },
  ];
  // Keyed by tag, so a later entry with the same tag takes the place of the earlier one.
  return Object.fromEntries(entries.map(entry => [entry.tag, entry]));
};

/**
 * The newcomer gets no profile. The others differ only in avatar and bio; favPlayers is built
 * once, and all of them share that one array.
 */
const profiles = ({ football, links, now }: Opening): Record<string, object> => {
  // Each place is an index into the club's squad and must exist there, since the player is taken
  // apart at once.
  const favPlayers = DEMO_PLAYERS.map(([tla, place]) => {
    const club = clubOfCode(tla);
    const { id, name } = football.squad(club.id)[place]!;
    return { id: String(id), name, club: club.short, photo: links.player(id) };
  });
  return Object.fromEntries(
    NAMED.filter(({ name }) => name !== NEWCOMER).map(({ name, avatar = 'p2', bio = '' }) => [
      name,
      {
        avatar: { type: 'preset', id: avatar },
        bio,
        interests: ['predictions', 'derbies', 'tactics'],
        favClubs: DEMO_FOLLOWS.split(' ').map(tla => {
          const { id, short } = clubOfCode(tla);
          return { id: String(id), name: short, crest: links.crest(id) };
        }),
        favPlayers,
        ts: now - 9 * DAY_MS,
      },
    ]),
  );
};

/**
 * Writes each follow from both sides: the details under the follower, and a bare true under the
 * player. The two paths name the same pair in opposite order, so a change to one needs the same
 * change to the other.
 */
const playerFollows = ({ football, links, now }: Opening): Record<string, unknown> =>
  Object.fromEntries(
    DEMO_PLAYERS.flatMap(([tla, place]) => {
      const club = clubOfCode(tla);
      const { id, name } = football.squad(club.id)[place]!;
      const follow = {
        name,
        club: club.short,
        clubId: String(club.id),
        photo: links.player(id),
        ts: now - 5 * DAY_MS,
      };
      return [
        [`app_data/playerfollows/${DEMO}/${id}`, follow],
        [`app_data/playerfans/${id}/${DEMO}`, true],
      ];
    }),
  );

/**
 * Stores each league once under its code and once more under each member. The owner is not added
 * to the members, so he must also stand in the members string to get an entry there.
 */
const friendsLeagues = (now: number): Record<string, unknown> =>
  Object.fromEntries(
    FRIENDS_LEAGUES.flatMap(({ code, name, owner, members }, place) => {
      // The first league is 30 days old, the second 31, and so on.
      const created = now - (30 + place) * DAY_MS;
      const names = members.split(' ');
      // Members join an hour apart in the order of the string: the first at the moment of
      // creation, the third two hours later.
      const joined = Object.fromEntries(names.map((member, n) => [member, created + n * HOUR_MS]));
      return [
        [`app_data/friendleagues/${code}`, { name, owner, created, members: joined }],
        ...names.map(member => [`app_data/myleagues/${member}/${code}`, true]),
      ];
    }),
  );

/**
 * People without a role yield an empty list, which flatMap drops. The key holds the encoded name
 * and the value the plain one.
 */
const roles = (): Record<string, string> =>
  Object.fromEntries(
    NAMED.flatMap(({ name, role }) =>
      role ? [[`${ROLE_LISTS[role]}/${encodeNameKey(name)}`, name]] : [],
    ),
  );

/** Everybody's account and history at the season's first moment, by path. */
export const peopleAtOpening = (opening: Opening): Record<string, unknown> => {
  const { now } = opening;
  const writes: Record<string, unknown> = {};
  // Writes one path per field, so a second call for the same person replaces only the fields it
  // names and leaves the rest.
  const write = (name: string, fields: Partial<UserRecord>): void => {
    for (const [field, value] of Object.entries(fields)) {
      writes[`app_data/users/${name}/${field}`] = value;
    }
  };
  for (const [name, account] of Object.entries(crowdAccounts(opening.football.seed, now))) {
    writes[`app_data/users/${name}`] = account;
  }
  for (const { name, leagues = [] } of NAMED) {
    // Built before the picks, because both pick makers take these fields as an argument.
    const fields = { leagues: [...leagues], ...(name === DEMO ? demoFields() : {}) };
    const predictions =
      name === DEMO
        ? demoPicks(opening, fields)
        : olderPicks(opening, name, fields, HELPERS_APPETITE);
    // The newcomer joins at this very moment, everybody else 90 days before it.
    write(name, { ...fields, predictions, joinedAt: now - (name === NEWCOMER ? 0 : 90 * DAY_MS) });
  }
  write(DEMO, { inbox: inbox(opening) });
  // Comes after the loop so that the fields in FORGED win over those the loop wrote for the same
  // person.
  write(BANNED, FORGED);
  write(TWO_STEP, { twoFaEnabled: true });
  // A named person's profile is spread after the crowd's and wins if both have the same name.
  return {
    ...writes,
    ...Object.fromEntries(
      Object.entries({ ...crowdProfiles(now), ...profiles(opening) }).map(([name, profile]) => [
        `app_data/profiles/${name}`,
        profile,
      ]),
    ),
    ...playerFollows(opening),
    ...friendsLeagues(now),
    ...roles(),
    'app_data/banned': [BANNED],
    [`app_data/roommutes/${MUTED}`]: { until: now + WEEK_MS, by: 'Salma', ts: now - HOUR_MS },
  };
};
