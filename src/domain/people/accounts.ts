import { withoutTowers } from '../base/accents';
import { BAD_KEY_CHARS } from '../base/idRules';
import { isTreeKey } from '../base/jsonTree';
import { OWNER_NAME } from './owner';
import type { UserRecord } from './user';

const WELCOME_BONUS = 15;

const MIN_NAME = 2;
const MAX_NAME = 24;
const MAX_EMAIL = 254;
const MIN_PASSWORD = 4;
/** Characters that nobody sees, or that turn round the letters after them. The only blank allowed in a name is " ". */
const UNSEEN = /[\p{C}\p{Zl}\p{Zp}\p{Default_Ignorable_Code_Point}\u2800]|(?! )\p{Zs}/u;

/** What is wrong with a new person's name, in the words that the screen shows; null when nothing is. */
export const usernameFault = (name: string): string | null => {
  if (name.length < MIN_NAME || name.length > MAX_NAME) return 'Username must be 2-24 characters.';
  if (BAD_KEY_CHARS.test(name)) return 'Username cannot contain . $ # [ ] / characters.';
  // It joins the parts of report keys: such a person could neither chat nor be reported.
  if (name.includes(':')) return 'Username cannot contain : characters.';
  if (withoutTowers(name) !== name) return 'Username has too many accents on one letter.';
  return UNSEEN.test(name) ? 'Username cannot contain invisible characters.' : null;
};

export const TOO_SHORT = 'Password must be 4+ chars.';
export const isTooShort = (password: string): boolean => password.length < MIN_PASSWORD;

/** The first thing that is wrong with a registration, before anybody looks at who else is there. */
export const registrationFault = (name: string, email: string, password: string): string | null => {
  const fault = usernameFault(name);
  if (fault) return fault;
  // With a line break, more than an address would get into the e-mails.
  if (email.length > MAX_EMAIL || !/^\S*@\S*$/.test(email)) return 'Valid email required.';
  return isTooShort(password) ? TOO_SHORT : null;
};

/** Letter -> what can be taken for it, in the scripts and digits that people use for it. */
const LOOKALIKES: Readonly<Record<string, string>> = {
  a: '4@αаɑᴀ',
  b: '8βвьʙ',
  c: 'сϲᴄ',
  d: 'ԁɗᴅ',
  e: '3εеєᴇ',
  g: '69ɡցɢ',
  h: 'ηнһʜ',
  i: '1l!|ιіıɪ',
  j: 'јϳᴊ',
  k: 'κкᴋ',
  l: '1i!|ιіӏʟ',
  m: 'μмᴍ',
  n: 'ηνпոռɴ',
  o: '0οоօסه۵٥ᴏ',
  p: 'ρрᴘ',
  q: 'ԛզꞯ',
  r: 'гᴦяʀ',
  s: '5$ѕꜱƽ',
  t: '7+τтᴛ',
  u: 'υцսᴜ',
  v: 'νѵᴠ',
  w: 'ωшԝᴡ',
  x: 'χх',
  y: 'γуүʏ',
  z: '2ζᴢ',
};

/** Letters of other scripts, and those Latin ones that the eye can't tell apart. */
const LOOKS_LIKE = new Map([
  ...Object.entries(LOOKALIKES).flatMap(([letter, others]) =>
    [...others].filter(other => other > '\x7f').map((other): [string, string] => [other, letter]),
  ),
  ['I', 'l'],
  ['1', 'l'],
  ['|', 'l'],
  ['0', 'o'],
  // A capital L looks like no small letter.
  ['L', 'L'],
]);
const ACCENTS = /[\u0300-\u036f]/g;

/** What a name looks like at a glance. */
const lookOf = (name: string): string => {
  let look = '';
  for (const letter of name.normalize('NFKD').replace(ACCENTS, '')) {
    const small = letter.toLowerCase();
    look += LOOKS_LIKE.get(letter) ?? LOOKS_LIKE.get(small) ?? small;
  }
  return look;
};

/** Finds out whether somebody has a name already, or one that people would take for it. */
export const isNameTaken = (name: string, names: readonly string[]): boolean => {
  const small = name.toLowerCase();
  const look = lookOf(name);
  return names.some(other => other.toLowerCase() === small || lookOf(other) === look);
};

const letterLike = (letter: string): string =>
  `[${letter}${(LOOKALIKES[letter] ?? '').replace('|', '\\|')}]+`;

const OWNER_LIKE = new RegExp(
  `^\\d*${[...OWNER_NAME.toLowerCase()].map(letterLike).join('')}\\d*$`,
  'iu',
);

/**
 * Whether people would take a name for the owner's: accents, ornaments and numbers don't make another one, and neither
 * does a word beside it, such as "official".
 */
const readsLikeOwner = (name: string): boolean =>
  [name, ...name.split(/[\s_-]+/)].some(part =>
    OWNER_LIKE.test(part.normalize('NFKD').replace(/[^\p{L}\p{N}@$+!|]/gu, '')),
  );

/** Names that nobody can take: the owner's, those of the app's own checks, and what can't be a key. */
export const isReservedName = (name: string): boolean =>
  readsLikeOwner(name) || name.startsWith('__') || !isTreeKey(name);

/** A new account without its password fields. The page and the server build it with this one function. */
export const newUserRecord = (
  name: string,
  email: string,
  referrer: string | null = null,
  now = Date.now(),
): UserRecord => ({
  username: name,
  email,
  joinedAt: now,
  leagues: [],
  predictions: {},
  powerups: {},
  friends: [],
  friendRequests: [],
  achievements: [],
  rivals: [],
  blocked: [],
  avatar: null,
  bio: '',
  bannerColor: '#00e5b4',
  bonusPP: 0,
  cupWins: 0,
  loyaltyPoints: WELCOME_BONUS,
  lpLog: [{ amount: WELCOME_BONUS, reason: 'Welcome bonus', ts: now }],
  purchases: [],
  ownedItems: [],
  derbyWins: 0,
  derbyLosses: 0,
  derbyUpsets: 0,
  cursedDerby: false,
  loginStreak: 0,
  lastLogin: null,
  referrals: 0,
  referredBy: referrer,
  isPublic: true,
  notifPrefs: {
    upcomingMatches: true,
    results: true,
    achievements: true,
    matchweek: true,
    monthly: true,
    friends: true,
  },
  onboardingDone: [],
  favoriteClub: null,
  favoriteClubId: null,
  activityLog: [],
  weeklyReport: null,
  leaguePP: {},
  monthlyPP: 0,
  monthlyPPHistory: [],
  duelRecord: { wins: 0, losses: 0, pending: 0 },
  cupHistory: [],
  seasonHistory: [],
  twoFaEnabled: false,
  twoFaToken: null,
  twoFaExpiry: null,
  newsPrefs: ['premier_league', 'transfers', 'champions_league'],
  scoreGuesses: {},
  predHistory: [],
});
