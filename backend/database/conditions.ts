import { isRecord } from '../../src/domain/base/isRecord';
import type { Json } from '../../src/domain/base/jsonTree';
import { isSecureLink } from '../../src/domain/base/links';
import { pictureSize } from '../../src/domain/base/pictureSize';
import { sameJson } from '../../src/domain/base/sameJson';
import { DAY_MS, MINUTE_MS } from '../../src/domain/base/time';
import { toList } from '../../src/domain/base/toList';
import { cleanComment } from '../../src/domain/clubs/playerComments';
import { leagueById } from '../../src/domain/match/leagues';
import type { Match } from '../../src/domain/match/match';
import { canPredict } from '../../src/domain/match/matchStates';
import {
  isLeagueCode,
  isNewLeague,
  MAX_LEAGUE_MEMBERS,
} from '../../src/domain/people/friendLeagues';
import { isAvatarPhoto, normalizeProfile } from '../../src/domain/people/profile';
import { cleanReportText, reportKey } from '../../src/domain/rooms/communityReports';
import { shownInProfile } from '../../src/domain/rooms/reportCase';
import {
  checkRoomMessage,
  isMutedNow,
  messageKeyTime,
  ROOM_MAX_LEN,
  roomWindow,
} from '../../src/domain/rooms/roomWindow';
import type { KnownPictures } from './knownPictures';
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
  pictures: KnownPictures;
  /** Number of children, without reading them. */
  count(path: string): number;
}
export type Condition = (attempt: Attempt) => boolean;

/** The room, and the player, at which the app's own check writes something and removes it. */
export const TEST = '__check';
/** The room of a game's table, and where the tables of each game lie. */
const TABLE_ROOM = /^g-(domino|demo)-(.+)$/;
const TABLES = { domino: 'game_domino/rooms', demo: 'app_data/games/demo/tables' } as const;
const CLOCK_TOLERANCE_MS = MINUTE_MS;
/** Some feeds put two letters before their numbers. */
const CLUB_ID = /^[a-z]{0,2}\d{1,10}$/;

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

/** Of a footballer whom the app shows somewhere. */
const isAboutPlayer = ({ at, pictures }: Attempt): boolean =>
  at.player === TEST || pictures.photosOf(at.player ?? '') !== null;

/** A picture that the app shows of the player: from a squad, from the statistics, or one that an editor chose. */
const showsPlayer = ({ at, pictures, read }: Attempt, photo: unknown): boolean =>
  at.player === TEST ||
  pictures.photosOf(at.player ?? '')?.includes(photo) ||
  read(`cache_v2/fplstats/data/${at.player}/photo`) === photo ||
  Object.values(record(read('app_data/playerphotos'))).some(entry => record(entry).url === photo);

export const removes: Condition = ({ after }) => after === null;
const isMark: Condition = ({ after }) => after === null || after === true;
/** Everybody's browser draws it, so its size must be known. */
export const isPhoto: Condition = ({ after }) =>
  after === null || (isAvatarPhoto(after) && pictureSize(after) !== null);

/** The links to pictures in a record, however deep they lie. */
const pictureLinks = (value: unknown): string[] =>
  Object.entries(typeof value === 'object' && value ? value : {}).flatMap(([key, child]) =>
    typeof child !== 'string'
      ? pictureLinks(child)
      : ['crest', 'photo'].includes(key) && child
        ? [child]
        : [],
  );

/**
 * Whoever looks at a person loads these pictures. From a machine of that person's own, one could be so large that it
 * stops the visitor's phone, and each would tell who comes.
 */
const showsKnownPictures: Condition = ({ before, after, pictures }) => {
  const old = pictureLinks(before);
  return pictureLinks(after).every(link => old.includes(link) || pictures.isKnown(link));
};

export const savesProfile: Condition = attempt =>
  changes('profile')(attempt) && showsKnownPictures(attempt);

export const followsPlayer: Condition = attempt =>
  removes(attempt) ||
  (is('followedPlayer')(attempt) && isAboutPlayer(attempt) && showsKnownPictures(attempt));

export const isFan: Condition = attempt =>
  removes(attempt) || (isMark(attempt) && isAboutPlayer(attempt));

export const rates: Condition = attempt =>
  removes(attempt) || ([1, 2, 3, 4, 5].includes(attempt.after as number) && isAboutPlayer(attempt));

export const followsClub: Condition = attempt =>
  removes(attempt) || (is('follow')(attempt) && CLUB_ID.test(attempt.at.club ?? ''));

const isLeague = (id: unknown): boolean => String(leagueById(id)?.id) === String(id);

/** What was chosen once may have left the game since. */
export const choosesLeagues: Condition = attempt => {
  const old = toList(attempt.before);
  return (
    is('leagues')(attempt) &&
    toList(attempt.after).every(league => old.includes(league) || isLeague(league))
  );
};

export const choosesTeams: Condition = attempt => {
  const old = record(attempt.before);
  const isTeam = (id: unknown): boolean => attempt.count(`cache_v2/teams/${id}`) > 0;
  return (
    is('ownTeams')(attempt) &&
    Object.entries(record(attempt.after)).every(
      ([league, teams]) =>
        (Object.hasOwn(old, league) || isLeague(league)) &&
        toList(teams).every(team => toList(old[league]).includes(team) || isTeam(team)),
    )
  );
};

export const prefers: Condition = ({ at, after }) =>
  after === null || SHAPES.preferences({ [at.key ?? '']: after });

export const marksLeague: Condition = attempt =>
  removes(attempt) || (isMark(attempt) && isLeagueCode(attempt.at.code ?? ''));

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

/** Comments are sorted by the time they name: one from the future would stand first for ever. */
export const newComment: Condition = attempt =>
  speaksAsOneself(attempt) &&
  isAboutPlayer(attempt) &&
  Number(record(attempt.after).ts) <= attempt.now + DAY_MS;

export const marksComment: Condition = ({ at, after, read }) =>
  after === null ||
  (after === true &&
    read(`app_data/social/players/${at.player}/comments/${at.comment}/user`) !== null);

export const removesOwn: Condition = ({ name, before, after }) =>
  after === null && record(before).user === name;

/** Game tables have no kick-off to go by. */
const isRoomOpen = ({ at, now, read, count, match: find }: Attempt): boolean => {
  const room = at.room ?? '';
  if (read(`app_data/roomcontrol/${room}/closed`) === true) return false;
  if (room === TEST) return true;
  const [, game, table] = TABLE_ROOM.exec(room) ?? [];
  if (game) return count(`${TABLES[game as keyof typeof TABLES]}/${table}`) > 0;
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
  const { text, ts } = record(after);
  const message = checkRoomMessage(text);
  return (
    speaksAsOneself(attempt) &&
    message.ok &&
    message.text === text &&
    isNow(Number(ts)) &&
    (at.room === TEST || isNow(messageKeyTime(at.message ?? ''))) &&
    !isMutedNow(record(read(`app_data/roommutes/${name}`)), now) &&
    isRoomOpen(attempt)
  );
};

export const marksMessage: Condition = attempt =>
  isMark(attempt) &&
  attempt.read(`app_data/matchchat/${attempt.at.room}/${attempt.at.message}/text`) !== null;

export const newLeague: Condition = ({ name, at, before, after }) =>
  before === null && isLeagueCode(at.code ?? '') && isNewLeague(after, name);

export const joinsLeague: Condition = ({ at, before, after, read, count }) => {
  if (after === null) return true;
  const league = `app_data/friendleagues/${at.code}`;
  if (typeof after !== 'number' || read(`${league}/owner`) === null) return false;
  return before !== null || count(`${league}/members`) < MAX_LEAGUE_MEMBERS;
};

const isReportKey = (key = ''): boolean => {
  const [type = '', ...parts] = key.split(':');
  return reportKey(type, ...parts) === key;
};

/** Whom a report is about, and the words that it may quote; null for nobody. */
const reported = ({ at, read }: Attempt): { person: Json; words?: string } | null => {
  const [type, first = '', comment] = (at.report ?? '').split(':');
  if (type === 'comment') {
    if (first === TEST) return { person: '' };
    const isMessage = first.startsWith('m');
    const list = isMessage
      ? `app_data/matchchat/${first.slice(1)}`
      : `app_data/social/players/${first}/comments`;
    const { user = null, text } = record(read(`${list}/${comment}`));
    // What people see of a comment has no links.
    const words = isMessage ? text : cleanComment(text);
    return user === null ? null : { person: user as Json, words: cleanReportText(words) };
  }
  const person = read(`app_data/users/${first}/username`);
  if (person === null) return null;
  const { bio } = normalizeProfile(type === 'bio' ? read(`app_data/profiles/${first}`) : null);
  return { person, words: cleanReportText(bio) };
};

/** The owner of the app goes by the name and the words in it: they can't be somebody else's, nor made up. */
export const opensReport: Condition = attempt => {
  if (attempt.before !== null || !isReportKey(attempt.at.report)) return false;
  const found = reported(attempt);
  const { owner = '', text = '' } = record(attempt.after);
  return (
    found !== null &&
    ['', found.person].includes(owner as string) &&
    ['', found.words].includes(text as string) &&
    is('reportMeta')(attempt)
  );
};

/** A vote about a bio or photo means the one that is there. */
const meansWhatIsShown = ({ at, after, read }: Attempt): boolean => {
  const { about } = record(after);
  const [type = '', person = ''] = (at.report ?? '').split(':');
  return (
    about === undefined ||
    about ===
      shownInProfile(
        type,
        read(`app_data/profiles/${person}`),
        read(`app_data/profileblobs/${person}`),
      )
  );
};

export const reportsSomebodyElse: Condition = attempt =>
  removes(attempt) ||
  (isReportKey(attempt.at.report) &&
    ![undefined, attempt.name].includes(reported(attempt)?.person as string) &&
    is('reportVote')(attempt) &&
    meansWhatIsShown(attempt));

/** Joins the reporters of a picture. What was decided about the same picture stays decided. */
export const filesPhotoReport: Condition = attempt => {
  const { name } = attempt;
  const before = record(attempt.before);
  const after = record(attempt.after);
  const samePhoto = before.photo === after.photo;
  const earlier = samePhoto ? without(before.by, name) : {};
  return (
    is('photoReport')(attempt) &&
    isAboutPlayer(attempt) &&
    isSecureLink(after.photo) &&
    // Any other would open on the desk, in place of the one that people have reported.
    (samePhoto || showsPlayer(attempt, after.photo)) &&
    typeof record(after.by)[name] === 'number' &&
    sameJson(without(after.by, name), earlier) &&
    after.status === (samePhoto && before.status === 'kept' ? 'kept' : 'open') &&
    (after.resolvedBy === undefined || after.resolvedBy === before.resolvedBy) &&
    upTo(20_000)(attempt)
  );
};
