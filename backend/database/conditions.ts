import { childrenOf } from '../../src/domain/base/childrenOf';
import { isRecord } from '../../src/domain/base/isRecord';
import type { Json } from '../../src/domain/base/jsonTree';
import { isSecureLink } from '../../src/domain/base/links';
import { sameJson } from '../../src/domain/base/sameJson';
import { DAY_MS, MINUTE_MS } from '../../src/domain/base/time';
import type { Match } from '../../src/domain/match/match';
import { canPredict } from '../../src/domain/match/matchStates';
import {
  isLeagueCode,
  isNewLeague,
  MAX_LEAGUE_MEMBERS,
  MAX_LEAGUES_PER_USER,
} from '../../src/domain/people/friendLeagues';
import { isAvatarPhoto } from '../../src/domain/people/profile';
import { reportKey } from '../../src/domain/rooms/communityReports';
import {
  isMutedNow,
  messageKeyTime,
  ROOM_MAX_LEN,
  roomWindow,
} from '../../src/domain/rooms/roomWindow';
import { SHAPES, type Shape } from './shapes';

/** A write that asks for leave. `before` and `after` are the values at the rule's own place. */
export interface Attempt {
  name: string;
  /** The steps that the rule's place leaves open, by name. */
  at: Readonly<Record<string, string>>;
  before: Json;
  after: Json;
  now: number;
  read(path: string): Json;
  match(id: string): Match | null;
  /** Number of children, without reading them. */
  count(path: string): number;
  /** Number of friends' leagues that the writer is in. */
  leagues(): number;
}
export type Condition = (attempt: Attempt) => boolean;

/** Entries of one person in one list. */
const MAX_OWN = 1000;
const MAX_DEVICES = 50;
/** Comments of one person on one player, and pictures that one person reports: others read all of them. */
const MAX_SAID = 200;
/** Where the app's own check writes a message and removes it. */
const TEST_ROOM = '__check';
const TABLE_ROOM = /^g-/;
const CLOCK_TOLERANCE_MS = MINUTE_MS;

const record = (value: unknown): Record<string, unknown> => (isRecord(value) ? value : {});

const isText = (value: unknown, max: number): boolean =>
  typeof value === 'string' && value.length > 0 && value.length <= max;

const without = (value: unknown, key: string): Record<string, unknown> => {
  const { [key]: _, ...rest } = record(value);
  return rest;
};

const upTo =
  (characters: number): Condition =>
  ({ after }) =>
    JSON.stringify(after).length <= characters;

/** Has the shape of its kind, or goes. */
export const is = (kind: keyof typeof SHAPES): Condition => {
  const fits: Shape = SHAPES[kind];
  return ({ after }) => after === null || fits(after);
};

/** The same for a node with many things in it: what stays as it was is not looked at. */
export const changes =
  (kind: keyof typeof SHAPES): Condition =>
  attempt => {
    const { before, after } = attempt;
    if (!isRecord(after)) return after === null;
    const old = record(before);
    const changed = Object.entries(after).filter(([key, value]) => !sameJson(value, old[key]));
    return is(kind)({ ...attempt, after: Object.fromEntries(changed) as Json });
  };

/** One more entry in a list of one's own, while the list is not full. */
const joins = ({ before, count }: Attempt, list: string, most: number): boolean =>
  before !== null || count(list) < most;

export const follows: Condition = attempt =>
  is('follow')(attempt) && joins(attempt, `app_data/users/${attempt.name}/follows`, MAX_OWN);

export const isPreference: Condition = attempt =>
  is('preference')(attempt) && joins(attempt, `app_data/users/${attempt.name}/notifPrefs`, 40);

export const followsPlayer: Condition = attempt =>
  is('followedPlayer')(attempt) &&
  joins(attempt, `app_data/playerfollows/${attempt.name}`, MAX_OWN);

export const removes: Condition = ({ after }) => after === null;
export const isMark: Condition = ({ after }) => after === null || after === true;
export const isPhoto: Condition = ({ after }) => after === null || isAvatarPhoto(after);
export const isRating: Condition = ({ after }) =>
  after === null || [1, 2, 3, 4, 5].includes(after as number);

export const isDevice: Condition = attempt =>
  upTo(4000)(attempt) && joins(attempt, `app_data/push/${attempt.name}`, MAX_DEVICES);

/** Of a match that there is. */
export const watchesRoom: Condition = ({ at, after, match: find }) =>
  after === null || (after === true && find(at.match ?? '') !== null);

/** At a table that there is: what a page leaves behind for the end of its line may come after the table's own. */
export const sitsAtTable: Condition = ({ at, after, read }) =>
  after === null ||
  (typeof after === 'boolean' && read(`game_domino/rooms/${at.room}/pub`) !== null);

/** The match of a pick that can still be changed. */
const openMatch = ({ name, at, now, read, match: find }: Attempt): Match | null => {
  const match = find(at.match ?? '');
  const pick = record(read(`app_data/users/${name}/predictions/${at.match}`));
  return match && canPredict(match, pick, now) ? match : null;
};

export const choosesInTime: Condition = attempt =>
  openMatch(attempt) !== null && [null, 'W', 'D', 'L'].includes(attempt.after as string | null);

export const namesItsLeague: Condition = attempt => {
  const match = openMatch(attempt);
  return match !== null && (attempt.after === null || attempt.after === match.leagueId);
};

const speaksAsOneself = ({ name, before, after }: Attempt): boolean => {
  const { user, text, ts, ...more } = record(after);
  return (
    before === null &&
    user === name &&
    isText(text, ROOM_MAX_LEN) &&
    typeof ts === 'number' &&
    Object.keys(more).length === 0
  );
};

/** Whether few enough entries of a list that everybody reads are this person's. */
const saysLittle = ({ read }: Attempt, list: string, isOwn: (entry: unknown) => boolean): boolean =>
  childrenOf(read(list)).filter(([, entry]) => isOwn(entry)).length < MAX_SAID;

/** Comments are sorted by the time they name: one from the future would stand first for ever. */
export const newComment: Condition = attempt => {
  const { name, at, after, now } = attempt;
  const list = `app_data/social/players/${at.player}/comments`;
  return (
    speaksAsOneself(attempt) &&
    Number(record(after).ts) <= now + DAY_MS &&
    saysLittle(attempt, list, comment => record(comment).user === name)
  );
};

export const marksComment: Condition = ({ at, after, read }) =>
  after === null ||
  (after === true &&
    read(`app_data/social/players/${at.player}/comments/${at.comment}/user`) !== null);

export const removesOwn: Condition = ({ name, before, after }) =>
  after === null && record(before).user === name;

/** Game tables have no kick-off to go by. */
const isRoomOpen = ({ at, now, read, match: find }: Attempt): boolean => {
  const room = at.room ?? '';
  if (read(`app_data/roomcontrol/${room}/closed`) === true) return false;
  if (room === TEST_ROOM || TABLE_ROOM.test(room)) return true;
  const match = find(room);
  return (
    match !== null &&
    read(`app_data/roomleagues/${match.leagueId}/off`) !== true &&
    roomWindow(match, now).state === 'open'
  );
};

/** Rooms show the highest ids: one from the future would stay the newest for ever. */
export const newMessage: Condition = attempt => {
  const { name, at, after, now, read } = attempt;
  const isNow = (ms: number): boolean => Math.abs(ms - now) <= CLOCK_TOLERANCE_MS;
  return (
    speaksAsOneself(attempt) &&
    isNow(Number(record(after).ts)) &&
    (at.room === TEST_ROOM || isNow(messageKeyTime(at.message ?? ''))) &&
    !isMutedNow(record(read(`app_data/roommutes/${name}`)), now) &&
    isRoomOpen(attempt)
  );
};

export const marksMessage: Condition = attempt =>
  isMark(attempt) &&
  attempt.read(`app_data/matchchat/${attempt.at.room}/${attempt.at.message}/text`) !== null;

export const newLeague: Condition = ({ name, at, before, after, leagues }) =>
  before === null &&
  isLeagueCode(at.code ?? '') &&
  isNewLeague(after, name) &&
  leagues() < MAX_LEAGUES_PER_USER;

export const joinsLeague: Condition = ({ at, before, after, read, count, leagues }) => {
  if (after === null) return true;
  const league = `app_data/friendleagues/${at.code}`;
  if (typeof after !== 'number' || read(`${league}/owner`) === null) return false;
  return (
    before !== null ||
    (count(`${league}/members`) < MAX_LEAGUE_MEMBERS && leagues() < MAX_LEAGUES_PER_USER)
  );
};

export const keepsFewLeagues: Condition = attempt =>
  isMark(attempt) &&
  (attempt.after === null ||
    joins(attempt, `app_data/myleagues/${attempt.name}`, MAX_LEAGUES_PER_USER));

const isReportKey = (key = ''): boolean => {
  const [type = '', ...parts] = key.split(':');
  return reportKey(type, ...parts) === key;
};

/** Whom a report is about: the person in its key, or whoever wrote the comment that it names; null for nobody. */
const reportedPerson = ({ at, read }: Attempt): Json => {
  const [type, first = '', comment] = (at.report ?? '').split(':');
  if (type !== 'comment') return read(`app_data/users/${first}/username`);
  if (first === TEST_ROOM) return '';
  const list = first.startsWith('m')
    ? `app_data/matchchat/${first.slice(1)}`
    : `app_data/social/players/${first}/comments`;
  return read(`${list}/${comment}/user`);
};

/** The owner of the app goes by the name in it: it can't be somebody who has nothing to do with it. */
export const opensReport: Condition = attempt => {
  if (attempt.before !== null || !isReportKey(attempt.at.report)) return false;
  const person = reportedPerson(attempt);
  const { owner = '' } = record(attempt.after);
  return person !== null && ['', person].includes(owner as string) && is('reportMeta')(attempt);
};

export const reportsSomebodyElse: Condition = attempt =>
  removes(attempt) ||
  (isReportKey(attempt.at.report) &&
    ![null, attempt.name].includes(reportedPerson(attempt) as string) &&
    is('reportVote')(attempt));

/** Joins the reporters of a picture. What was decided about the same picture stays decided. */
export const filesPhotoReport: Condition = attempt => {
  const { name } = attempt;
  const before = record(attempt.before);
  const after = record(attempt.after);
  const samePhoto = before.photo === after.photo;
  const earlier = samePhoto ? without(before.by, name) : {};
  const isReporter = (report: unknown): boolean => Object.hasOwn(record(record(report).by), name);
  return (
    is('photoReport')(attempt) &&
    (isReporter(before) || saysLittle(attempt, 'app_data/photoreports', isReporter)) &&
    isSecureLink(after.photo) &&
    typeof record(after.by)[name] === 'number' &&
    sameJson(without(after.by, name), earlier) &&
    after.status === (samePhoto && before.status === 'kept' ? 'kept' : 'open') &&
    (after.resolvedBy === undefined || after.resolvedBy === before.resolvedBy) &&
    upTo(20_000)(attempt)
  );
};
