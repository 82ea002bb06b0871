import { describeLiveEvent } from '../match/describeLiveEvent';
import { type LiveEvent, teamLabel } from '../match/liveEvents';
import type { Match } from '../match/match';
import { matchLeagueId } from '../match/matchStates';
import { followAllows, inFollowQuietHours, normalizeFollows } from '../people/follows';
import type { UserRecord } from '../people/user';
import type { PushPayload, PushSubscriptionRecord } from './pushPayload';

/** One message to one device. */
export interface PlannedPush {
  name: string;
  subId: string;
  subscription: PushSubscriptionRecord;
  payload: PushPayload;
}

/** Why somebody gets nothing; `name` is "-" when it concerns nobody in particular. */
export interface AlertTrace {
  key: string;
  name: string;
  why: string;
}

export interface AlertNews {
  events?: readonly LiveEvent[];
  /** Matches that start within the hour. */
  reminders?: readonly Match[];
  /** Matches whose room has just opened. */
  roomOpens?: readonly Match[];
  /** User name -> that person's devices by id. */
  subs?: Readonly<Record<string, Readonly<Record<string, PushSubscriptionRecord>>>>;
  users?: Readonly<Record<string, Pick<UserRecord, 'follows' | 'quiet'>>>;
  /** Keys of what was told before. */
  sent?: Readonly<Record<string, unknown>>;
  /** Match id -> people who want every alert of that match. */
  watchers?: Readonly<Record<string, Readonly<Record<string, unknown>>>>;
  /** League id -> its rooms are switched off. */
  roomOffLeagues?: Readonly<Record<string, unknown>>;
  now?: number;
  trace?: AlertTrace[];
}

interface Item {
  key: string;
  type: LiveEvent['type'];
  match: Match;
  /** Missing for a reminder, which has words of its own. */
  event?: LiveEvent;
}

const SENT_TYPES: readonly LiveEvent['type'][] = [
  'trovalo',
  'goal',
  'halftime',
  'fulltime',
  'card',
  'roomopen',
];

/** Whether phones ring for it at all. */
export const isAlert = (type: LiveEvent['type']): boolean => SENT_TYPES.includes(type);

const itemsOf = ({ events = [], roomOpens = [], reminders = [] }: AlertNews): Item[] => [
  ...events
    .filter(({ type }) => isAlert(type))
    .map(event => ({ key: `ev:${event.key}`, type: event.type, match: event.match, event })),
  ...roomOpens.map((match): Item => {
    const key = `room:${match.id}`;
    return { key, type: 'roomopen', match, event: { type: 'roomopen', key, match } };
  }),
  ...reminders.map((match): Item => ({ key: `rem:${match.id}`, type: 'trovalo', match })),
];

const textOf = ({ key, type, match, event }: Item): Omit<PushPayload, 'url'> => {
  const home = teamLabel(match.homeTeam);
  const away = teamLabel(match.awayTeam);
  if (!event) {
    const body = `${home} vs ${away} starts within the hour. Make your prediction!`;
    return { title: 'Kick-off soon', body, tag: key };
  }
  const { title, line, sub } = describeLiveEvent(event);
  const body = sub ? `${line} · ${sub}` : line;
  return {
    title,
    body,
    tag: key,
    ...(type === 'roomopen'
      ? {}
      : { group: String(match.id), head: `${home} – ${away}`, line: `${title} · ${body}` }),
    ...(type === 'goal' && event.photo ? { image: event.photo } : {}),
  };
};

const roomLink = (match: Match): string => {
  const leagueId = matchLeagueId(match);
  return leagueId ? `/#/room/${leagueId}/${match.id}` : '/';
};

const holds = (record: object | undefined, key: string): boolean =>
  record !== undefined && Object.hasOwn(record, key);

/**
 * Who is told what: followers of a club by the kinds that they chose, and everybody who watches a match
 * from its room. Answers a message for each device, and the keys of all that these tell.
 */
export const planAlerts = (news: AlertNews): { messages: PlannedPush[]; keys: string[] } => {
  const { subs = {}, users = {}, sent, watchers, roomOffLeagues, now = Date.now(), trace } = news;
  const messages: PlannedPush[] = [];
  const keys: string[] = [];

  const tell = (item: Item): void => {
    const { key, type, match, event } = item;
    const isYellow = event?.card?.kind === 'yellow';
    const text = textOf(item);
    const teams = [match.homeTeam?.id, match.awayTeam?.id].map(String);
    for (const [name, devices] of Object.entries(subs)) {
      const user = holds(users, name) ? users[name] : undefined;
      const follows = normalizeFollows(user);
      const explain = (why: string): void => void trace?.push({ key, name, why });
      if (inFollowQuietHours(user, now)) {
        if (Object.keys(follows).length) explain('quiet hours');
        continue;
      }
      const club = teams.find(id => Object.hasOwn(follows, id));
      const isFollower =
        club !== undefined && !isYellow && followAllows(follows, { type, match }, 'mine');
      if (!isFollower && !holds(watchers?.[match.id], name)) {
        if (club !== undefined) explain('follow settings turn this alert off');
        continue;
      }
      const url = isFollower && type !== 'roomopen' ? `/#/clubs/${club}` : roomLink(match);
      for (const [subId, subscription] of Object.entries(devices)) {
        if (!subscription?.endpoint) continue;
        messages.push({ name, subId, subscription, payload: { ...text, url } });
      }
    }
  };

  for (const item of itemsOf(news)) {
    const { key, type, match } = item;
    if (sent?.[key]) continue;
    keys.push(key);
    if (type === 'roomopen' && roomOffLeagues?.[matchLeagueId(match)]) continue;
    const [toldBefore, tracedBefore] = [messages.length, trace?.length];
    tell(item);
    if (messages.length === toldBefore && trace?.length === tracedBefore) {
      const why = 'nobody follows these clubs (or nobody has an alert subscription)';
      trace?.push({ key, name: '-', why });
    }
  }
  return { messages, keys };
};
