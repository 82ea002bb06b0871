import { isRecord } from '../base/isRecord';
import { toList } from '../base/toList';
import type { Choice } from '../match/match';

/** One pick. It is chosen, then locked, then settled; each stage adds its fields. */
export interface PredictionRecord {
  choice?: Choice;
  leagueId?: number;

  confirmed?: boolean;
  /** Times of the lock; `lockedAt` is the server's and wins. */
  ts?: number;
  lockedAt?: number;
  homeTeamId?: number | string;
  awayTeamId?: number | string;
  homeName?: string;
  awayName?: string;
  awayWin?: boolean | null;
  isDerby?: boolean | null;
  /** The player follows teams of their own in this league, so the pick earns no points. */
  fan?: boolean | null;

  result?: 'correct' | 'wrong';
  score?: string;
  ppEarned?: number;

  /** On a screen alone, never stored: the lock is on its way to the server. */
  isSending?: true;
  /** On a screen alone, too: the last try to lock it failed. */
  lockFailed?: true;

  /** Bonus flags and power-ups of picks from older versions of the app; nothing sets them any more. */
  isUnderdog?: boolean;
  earlyBird?: boolean;
  isImportant?: boolean;
  banked?: boolean;
  tripled?: boolean;
  doubled?: boolean;
}

export type Predictions = Record<string, PredictionRecord>;

export interface InboxEntry {
  title: string;
  body: string;
  url: string;
  image?: string;
  ts: number;
  tag: string;
  /** When it stops being of use to anybody. */
  until?: number;
}

export interface NotificationPrefs {
  upcomingMatches?: boolean;
  results?: boolean;
  achievements?: boolean;
  matchweek?: boolean;
  monthly?: boolean;
  friends?: boolean;
  clubAlerts?: boolean;
  reminders?: boolean;
  missed?: boolean;
  level?: 'fewer' | 'important' | 'none';
  pausedUntil?: number;
  /** Minutes of the day; `tz` in minutes east of UTC. */
  quiet?: { on: boolean; from: number; to: number; tz: number };
}

export interface ClubFollow {
  goals?: boolean;
  /** Kick-off alerts. */
  trovalo?: boolean;
  fulltime?: boolean;
}

/** The account at `app_data/users/<name>`. The database keeps no empty field, so every field may be missing. */
export interface UserRecord {
  username?: string;
  email?: string;
  joinedAt?: number;
  leagues?: number[];
  /** Own teams of a league: league id -> team ids. */
  myTeams?: Record<string, number[]>;
  fixLeagues?: number[];
  follows?: Record<string, ClubFollow>;
  predictions?: Predictions;
  notifPrefs?: NotificationPrefs;
  /** Quiet hours of followed clubs, whole hours; `tz` in minutes east of UTC. */
  quiet?: { from: number; to: number; tz: number };
  inbox?: Record<string, InboxEntry>;
  lastCheck?: number;
  bonusPP?: number;
  loyaltyPoints?: number;
  lpLog?: { amount: number; reason: string; ts: number }[];
  isBanned?: boolean;
  secureAt?: number;
  passwordHash?: string;
  passwordSalt?: string;
  passwordAlgo?: string;
  passwordIter?: number;
  /** The person chose it, or got it from the owner: a restart leaves it alone. */
  ownPassword?: boolean;
  twoFaEnabled?: boolean;
  twoFaToken?: string | null;
  twoFaExpiry?: number | null;
  referredBy?: string | null;
  [field: string]: unknown;
}

/** Fields of an account that hold lists. */
export const USER_LIST_FIELDS = [
  'leagues',
  'friends',
  'friendRequests',
  'achievements',
  'rivals',
  'blocked',
  'purchases',
  'ownedItems',
  'lpLog',
  'activityLog',
  'monthlyPPHistory',
  'cupHistory',
  'seasonHistory',
  'predHistory',
  'onboardingDone',
  'newsPrefs',
] as const;

/** Turns the list fields that came back from the database as keyed records into lists again. */
export const normalizeUser = (record: UserRecord): UserRecord => {
  const user: Record<string, unknown> = { ...record };
  for (const field of USER_LIST_FIELDS) {
    if (isRecord(user[field])) user[field] = toList(user[field]);
  }
  if (isRecord(user.myTeams)) {
    user.myTeams = Object.fromEntries(
      Object.entries(user.myTeams).map(([league, teams]) => [league, toList<number>(teams)]),
    );
  }
  return user as UserRecord;
};
