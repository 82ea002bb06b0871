import { reportKey } from '../../src/domain/communityReports';
import { isRecord } from '../../src/domain/isRecord';
import type { Json } from '../../src/domain/jsonTree';
import { isSecureLink } from '../../src/domain/links';
import type { Match } from '../../src/domain/match';
import { canPredict } from '../../src/domain/matchStates';
import { isAvatarPhoto } from '../../src/domain/profile';
import { isMutedNow, ROOM_MAX_LEN, roomWindow } from '../../src/domain/roomWindow';
import { sameJson } from '../../src/domain/sameJson';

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
}
export type Condition = (attempt: Attempt) => boolean;

const MAX_MEMBERS = 30;
const MAX_LEAGUES = 10;
const LEAGUE_CODE = /^[A-HJ-NP-Z2-9]{6}$/;
const PUSH_ID = /^[A-Za-z0-9_-]{8,64}$/;
const TABLE_ROOM = /^(__check$|g-)/;
const CLOCK_TOLERANCE_MS = 60_000;

const record = (value: unknown): Record<string, unknown> => (isRecord(value) ? value : {});

const isText = (value: unknown, max: number): boolean =>
  typeof value === 'string' && value.length > 0 && value.length <= max;

const without = (value: unknown, key: string): Record<string, unknown> => {
  const { [key]: _, ...rest } = record(value);
  return rest;
};

export const upTo =
  (characters: number): Condition =>
  ({ after }) =>
    JSON.stringify(after).length <= characters;

export const removes: Condition = ({ after }) => after === null;
export const isMark: Condition = ({ after }) => after === null || after === true;
export const isSwitch: Condition = ({ after }) => after === null || typeof after === 'boolean';
export const isPhoto: Condition = ({ after }) => after === null || isAvatarPhoto(after);
export const isRating: Condition = ({ after }) =>
  after === null || [1, 2, 3, 4, 5].includes(after as number);

export const isDevice: Condition = attempt =>
  PUSH_ID.test(attempt.at.id ?? '') && upTo(4000)(attempt);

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

export const newComment: Condition = speaksAsOneself;

export const removesOwn: Condition = ({ name, before, after }) =>
  after === null && record(before).user === name;

/** Game tables have no kick-off to go by. */
const isRoomOpen = ({ at, now, read, match: find }: Attempt): boolean => {
  const room = at.room ?? '';
  if (read(`app_data/roomcontrol/${room}/closed`) === true) return false;
  if (TABLE_ROOM.test(room)) return true;
  const match = find(room);
  return (
    match !== null &&
    read(`app_data/roomleagues/${match.leagueId}/off`) !== true &&
    roomWindow(match, now).state === 'open'
  );
};

export const newMessage: Condition = attempt => {
  const { name, after, now, read } = attempt;
  return (
    speaksAsOneself(attempt) &&
    Math.abs(Number(record(after).ts) - now) <= CLOCK_TOLERANCE_MS &&
    !isMutedNow(record(read(`app_data/roommutes/${name}`)), now) &&
    isRoomOpen(attempt)
  );
};

export const marksMessage: Condition = attempt =>
  isMark(attempt) &&
  attempt.read(`app_data/matchchat/${attempt.at.room}/${attempt.at.message}/text`) !== null;

export const newLeague: Condition = ({ name, at, before, after }) => {
  const league = record(after);
  return (
    before === null &&
    LEAGUE_CODE.test(at.code ?? '') &&
    isText(league.name, 30) &&
    league.owner === name &&
    typeof league.created === 'number' &&
    sameJson(Object.keys(record(league.members)), [name])
  );
};

export const joinsLeague: Condition = ({ name, at, after, read }) => {
  if (after === null) return true;
  const league = record(read(`app_data/friendleagues/${at.code}`));
  return (
    typeof after === 'number' &&
    isText(league.owner, 40) &&
    Object.keys(without(league.members, name)).length < MAX_MEMBERS
  );
};

export const keepsFewLeagues: Condition = attempt => {
  const { name, at, after, read } = attempt;
  const others = without(read(`app_data/myleagues/${name}`), at.code ?? '');
  return isMark(attempt) && (after === null || Object.keys(others).length < MAX_LEAGUES);
};

const isReportKey = (key = ''): boolean => {
  const [type = '', ...parts] = key.split(':');
  return reportKey(type, ...parts) === key;
};

export const opensReport: Condition = attempt =>
  attempt.before === null && isReportKey(attempt.at.key) && upTo(600)(attempt);

/** A report of a person names him in its key, one of a comment in its description. */
export const reportsSomebodyElse: Condition = attempt => {
  const { name, at, read } = attempt;
  const [type, person] = (at.key ?? '').split(':');
  const aboutOneself =
    (type !== 'comment' && person === name) ||
    read(`app_data/reports/${at.key}/meta/owner`) === name;
  return removes(attempt) || (isReportKey(at.key) && !aboutOneself && upTo(200)(attempt));
};

/** Joins the reporters of a picture. What was decided about the same picture stays decided. */
export const filesPhotoReport: Condition = attempt => {
  const { name } = attempt;
  const before = record(attempt.before);
  const after = record(attempt.after);
  const samePhoto = before.photo === after.photo;
  const earlier = samePhoto ? without(before.by, name) : {};
  return (
    isSecureLink(after.photo) &&
    typeof record(after.by)[name] === 'number' &&
    sameJson(without(after.by, name), earlier) &&
    after.status === (samePhoto && before.status === 'kept' ? 'kept' : 'open') &&
    (after.resolvedBy === undefined || after.resolvedBy === before.resolvedBy) &&
    upTo(20_000)(attempt)
  );
};
