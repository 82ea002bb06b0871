/*
 * Builds what waits on the owner's desk: reported comments, reported profiles and a call for help
 * with a password, along with the phones on record for three accounts. Each builder returns a map
 * from database path to value, with times counted back from `now`. The last function merges these
 * maps, so if two builders used the same path, only the later value would stay. Only the profiles
 * have to be awaited, because a portrait is encoded for them.
 */
import { inboxKey } from '../../src/domain/alerts/inbox';
import { inboxEntry, type PushSubscriptionRecord } from '../../src/domain/alerts/pushPayload';
import { longHash } from '../../src/domain/base/longHash';
import { DAY_MS, HOUR_MS, MINUTE_MS } from '../../src/domain/base/time';
import { OWNER_NAME } from '../../src/domain/people/owner';
import { helpAskedNotice } from '../../src/domain/people/passwordNotices';
import { newMessageKey } from '../../src/domain/rooms/roomWindow';
import { clubOfCode } from '../football/clubs';
import type { Football } from '../football/football';
import { randomFor } from '../football/random';
import { drawPlayer } from '../pictures/portrait';
import { toWebpData } from '../pictures/webp';
import { type Reported, reported } from './reported';

type Writes = Record<string, unknown>;

/** Club and place in its squad: the player whom people argue about, and the one whose face somebody wears. */
const DISCUSSED = ['NEW', 10] as const;
const COPIED = ['LIV', 10] as const;
const FACE_PX = 128;

/** Somebody who can't get into their account. All three have the Android app, which this server can't reach. */
const LOCKED_OUT = 'Hassan99';
const ON_ANDROID = [LOCKED_OUT, 'Yara', 'Tarek_M'];

/**
 * The place is an index from 0, so 10 means the eleventh in the squad. The `!` promises that the
 * squad is that long; with a shorter one, callers would get undefined.
 */
const playerOf = (football: Football, [tla, place]: readonly [string, number]) =>
  football.squad(clubOfCode(tla).id)[place]!;

/** Comments on one player, each with what became of the reports. */
const comments = (football: Football, now: number): Writes => {
  const { id } = playerOf(football, DISCUSSED);
  const path = `app_data/social/players/${id}`;
  // One generator serves all the cases in their order, so a case put in front shifts the draws for
  // those behind it.
  const random = randomFor(football.seed, 'decided');
  const cases: readonly (Pick<Reported, 'owner' | 'reason' | 'by' | 'status'> & {
    text: string;
  })[] = [
    {
      owner: 'OffsideOli',
      text: 'Whoever picked him should never be let near a phone again.',
      reason: 'harassment',
      by: ['Nour', 'Sofia'],
      status: 'hidden',
    },
    {
      owner: 'SundayLeague',
      text: 'He runs like my grandmother. She is very fast.',
      reason: 'other',
      by: ['Jonas', 'Ines', 'KopEnd'],
      status: 'cleared',
    },
    {
      owner: 'TopBins',
      text: 'FREE POINTS, just send me your password 🔑',
      by: ['Layla', 'Samir', 'Hana', 'Elsa'],
      status: 'removed',
    },
  ];
  return Object.assign(
    {},
    ...cases.map(({ text, ...report }, place) => {
      // The cases lie 2, 3 and 4 days back: place 0 gives `now - 2 * DAY_MS`. The same time goes
      // into the key, the comment and the report.
      const ts = now - (place + 2) * DAY_MS;
      const key = newMessageKey(ts, random);
      // A removed comment is not written to the player's page, but its reports and the copy of its
      // text in the report are. Spreading `false` adds nothing.
      const stands = report.status !== 'removed';
      return {
        ...(stands && { [`${path}/comments/${key}`]: { user: report.owner, text, ts } }),
        [`${path}/reports/${key}`]: Object.fromEntries(report.by.map(name => [name, true])),
        ...reported({ ...report, text, parts: [String(id), key], ts }),
      };
    }),
  );
};

/** People who are reported for their profiles. */
const people = async (football: Football, now: number): Promise<Writes> => {
  const player = playerOf(football, COPIED);
  // The encoded picture serves twice: it is stored as the profile photo and hashed for the report.
  // Both must come from this one value, or the report would be about another picture.
  const face = await toWebpData(drawPlayer(player, clubOfCode(COPIED[0])), FACE_PX);
  // One string for the profile and for the report's `text` and `about`, so that the report quotes
  // exactly what the profile says.
  const bio = 'Match tips that never lose. Write to me, first one free 💸';
  return {
    'app_data/profileblobs/RedCardRick': face,
    'app_data/profiles/RedCardRick/avatar': { type: 'photo' },
    ...reported({
      type: 'avatar',
      parts: ['RedCardRick'],
      owner: 'RedCardRick',
      about: longHash(face),
      reason: 'fake',
      by: ['Yara', 'Jonas', 'Layla'],
      ts: now - 2 * HOUR_MS,
    }),
    'app_data/profiles/ParkTheBus/bio': bio,
    ...reported({
      type: 'bio',
      parts: ['ParkTheBus'],
      owner: 'ParkTheBus',
      text: bio,
      about: bio,
      by: ['Ines'],
      ts: now - 5 * HOUR_MS,
    }),
    ...reported({
      type: 'user',
      parts: ['VARwatcher'],
      owner: 'VARwatcher',
      reason: 'harassment',
      by: ['Dalia', 'Pelle'],
      ts: now - 26 * HOUR_MS,
    }),
  };
};

const phones = (now: number): Writes =>
  Object.fromEntries(
    ON_ANDROID.map(name => {
      // Lower case is for the id, and so for the endpoint and the token. The path keeps the
      // account's own spelling: AbC is stored under AbC/android-abc.
      const id = `android-${name.toLowerCase()}`;
      const phone: PushSubscriptionRecord = {
        endpoint: `fcm://android/${id}`,
        fcm: `token-of-${id}`,
        platform: 'android',
        ua: 'Trovalo · Android',
        ts: now - 9 * DAY_MS,
        qpv: 1,
        chv: 1,
      };
      return [`app_data/push/${name}/${id}`, phone];
    }),
  );

const helpAsked = (now: number): Writes => {
  // The inbox path is made from the notice's own tag, and it lies with the owner, not with the
  // person who is locked out.
  const notice = helpAskedNotice(LOCKED_OUT);
  return {
    [`app_data/users/${OWNER_NAME}/inbox/${inboxKey(notice.tag)}`]: inboxEntry(
      notice,
      now - 12 * MINUTE_MS,
    ),
  };
};

/** Everything that waits for the owner at the season's first moment, by path. */
export const deskAtOpening = async (football: Football, now: number): Promise<Writes> => ({
  ...comments(football, now),
  ...(await people(football, now)),
  ...phones(now),
  ...helpAsked(now),
});
