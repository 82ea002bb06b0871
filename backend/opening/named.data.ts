import type { UserRecord } from '../../src/domain/people/user';
import type { Role } from '../database/caller';

/** Somebody who can sign in from the first start on. */
interface NamedPerson {
  name: string;
  /** What this person can show you: it is printed beside the password. */
  shows: string;
  leagues?: readonly number[];
  role?: Role;
  email?: '';
  bio?: string;
  avatar?: string;
}

const ALL = [2021, 2014, 2001, 9001, 9005];

// biome-ignore format: one person a line
export const NAMED: readonly NamedPerson[] = [
  { name: 'demo', shows: 'a player in mid-season, with a history, followed clubs and friends', leagues: ALL, avatar: 'p1', bio: 'Red half of Merseyside, red half of Cairo.' },
  { name: 'Ostrand', shows: 'the owner: everything, and the Control room', leagues: [2021, 2014, 9001], avatar: 'p17', bio: 'I run this place.' },
  { name: 'fresh', shows: 'a new account: league picker, welcome tour, empty pages' },
  { name: 'Lina', shows: 'a photo editor', leagues: [2021, 2014], role: 'photo', avatar: 'p21', bio: 'Every player deserves a good picture.' },
  { name: 'Karim', shows: 'a rivalry editor', leagues: [2021, 9001], role: 'rivalry', avatar: 'p8', bio: 'Derby days are the best days.' },
  { name: 'Salma', shows: 'a room moderator', leagues: [9001, 2001], role: 'moderator', avatar: 'p18', bio: 'Be kind in the rooms.' },
  { name: 'Farah', shows: 'a game tester: dominoes', leagues: [2014], role: 'gametester', avatar: 'p24', bio: 'Double six, please.' },
  { name: 'Omar', shows: 'a second game tester, to share a table', leagues: [9001], role: 'gametester', avatar: 'p6', bio: 'I never pass.' },
  { name: 'Yusuf', shows: 'no e-mail address, and muted in match rooms', leagues: [2021, 9001], email: '', avatar: 'p13', bio: 'I shout a lot.' },
  { name: 'Bruno', shows: 'a banned account', leagues: [2021], avatar: 'p4' },
  { name: 'Dina', shows: 'two-step sign-in, which the app refuses', leagues: [2021], avatar: 'p11' },
];

export const DEMO = 'demo';
export const BANNED = 'Bruno';
/** Something that no app stores: points out of nowhere, and a result on a pick that was never locked. */
export const FORGED: Partial<UserRecord> = {
  bonusPP: 500,
  predictions: { 1: { choice: 'W', leagueId: 2021, result: 'correct', ppEarned: 3 } },
};
export const TWO_STEP = 'Dina';
export const MUTED = 'Yusuf';
/** Sees every empty text and every welcome. */
export const NEWCOMER = 'fresh';

/** Clubs of `demo`. People who follow teams of their own in a league play there for the fun of it. */
export const DEMO_TEAMS = { 2014: 'BAR SEV' } as const;
export const DEMO_FOLLOWS = 'LIV ARS AHL';
/** Club and place in its squad; one of them now plays for a club that is not followed. */
export const DEMO_PLAYERS = [
  ['LIV', 9],
  ['NEW', 8],
  ['RMA', 9],
] as const;

export const FRIENDS_LEAGUES = [
  {
    code: 'KXR7MA',
    name: 'Thursday five-a-side',
    owner: 'demo',
    members: 'demo Lina Karim Nour Adel Yara',
  },
  {
    code: 'DRB9CA',
    name: 'Cairo derby club',
    owner: 'Salma',
    members: 'Salma demo Omar NileFalcon Hassan99 Tarek_M Layla Fady',
  },
] as const;
