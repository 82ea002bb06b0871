import {
  type AlertNews,
  type AlertTrace,
  isAlert,
  planAlerts,
} from '../../src/domain/alerts/alertPlanner';
import { explainSkippedAlert } from '../../src/domain/alerts/explainSkippedAlert';
import type { PushPayload } from '../../src/domain/alerts/pushPayload';
import { asNumber } from '../../src/domain/base/asNumber';
import { isRecord } from '../../src/domain/base/isRecord';
import { HOUR_MS, MINUTE_MS } from '../../src/domain/base/time';
import { toList } from '../../src/domain/base/toList';
import { type LiveEvent, teamLabel } from '../../src/domain/match/liveEvents';
import type { Match } from '../../src/domain/match/match';
import {
  isCalledOff,
  matchLeagueId,
  matchTime,
  SCHEDULED_STATUSES,
} from '../../src/domain/match/matchStates';
import { normalizeMatches } from '../../src/domain/match/normalizeMatch';
import { fanFilter, inFollowQuietHours } from '../../src/domain/people/follows';
import { type RoomLeagueSwitches, roomOffFor } from '../../src/domain/rooms/roomWindow';
import { breathe } from '../base/breathe';
import type { Database } from '../database/database';
import { createAudience, type Listener } from './audience';
import { kindOfTag, logPushes } from './log';
import { createMatchNews } from './matchNews';
import { offerAlert } from './offers';
import type { Message, Push } from './push';
import { createTold } from './told';

/** Tells people what the season brings. */
export interface Alerts {
  /** To be called after each tick. The inboxes have everything when it resolves, the phones soon after. */
  tell(now: number): Promise<void>;
}

/** When an alert is due, in minutes after kick-off. A server that comes too late for it leaves it out. */
const DUE = {
  reminder: [-60, -30],
  offer: [-45, -1],
  room: [-30, 0],
  missed: [0, 5],
} as const;

/** The planner answers a message for each device; here each person counts as one. */
const ANY_DEVICE = { any: { endpoint: 'any' } };

/** How many people are gone through without a pause. */
const PORTION = 200;

type People = ReadonlyMap<string, Listener>;

const isDue = (kind: keyof typeof DUE, match: Match, now: number): boolean => {
  const [from, until] = DUE[kind];
  const minutes = (now - matchTime(match)) / MINUTE_MS;
  return minutes >= from && minutes < until;
};

export const createAlerts = (database: Database, push: Push): Alerts => {
  const audience = createAudience(database);
  const newsOf = createMatchNews(database);
  const told = createTold(database);

  /** Leaves out those whose settings are against it, and logs why. */
  const send = async (
    tag: string,
    match: Match,
    messages: readonly Message[],
    people: People,
    now: number,
    skipped: readonly AlertTrace[],
  ): Promise<void> => {
    const about = `${teamLabel(match.homeTeam)} – ${teamLabel(match.awayTeam)}`;
    const wanted: Message[] = [];
    const held = skipped.filter(({ name }) => name !== '-').map(({ name, why }) => ({ name, why }));
    for (const message of messages) {
      const why = explainSkippedAlert(people.get(message.name)?.notifPrefs, tag, now);
      if (why) held.push({ name: message.name, why });
      else wanted.push(message);
    }
    const type = kindOfTag(tag);
    await logPushes(
      database,
      held.map(({ name, why }) => ({ ts: now, type, match: about, who: name, why })),
    );
    // An alert from before kick-off is of use until kick-off, a later one for an hour.
    const until = now < matchTime(match) ? matchTime(match) : now + HOUR_MS;
    await push.deliver(wanted, { until, match: about });
  };

  /** News for followers and for those who watch the match from its room. */
  const tellFollowers = async (
    tag: string,
    match: Match,
    news: AlertNews,
    now: number,
  ): Promise<void> => {
    if (!(await told.begin(tag, now))) return;
    const watching = database.read(`app_data/roomwatch/${match.id}`);
    const watchers = isRecord(watching) ? watching : {};
    const teams = [match.homeTeam.id, match.awayTeam.id];
    const isYellow = news.events?.[0]?.card?.kind === 'yellow';
    const people = await audience.people();
    const concerned = [...people].filter(
      ([name, { follows }]) =>
        Object.hasOwn(watchers, name) ||
        (follows && !isYellow && teams.some(id => Object.hasOwn(follows, id))),
    );
    const messages: Message[] = [];
    const trace: AlertTrace[] = [];
    for (let start = 0; start < concerned.length; start += PORTION) {
      await breathe();
      const portion = concerned.slice(start, start + PORTION);
      const planned = planAlerts({
        ...news,
        subs: Object.fromEntries(portion.map(([name]) => [name, ANY_DEVICE])),
        users: Object.fromEntries(portion),
        watchers: { [match.id]: watchers },
        now,
        trace,
      });
      messages.push(...planned.messages);
    }
    await send(tag, match, messages, people, now, trace);
  };

  /** People who play in the match's league and have not locked a pick on it. */
  const tellUndecided = async (
    tag: string,
    match: Match,
    payloadFor: (name: string) => PushPayload,
    now: number,
  ): Promise<void> => {
    if (!(await told.begin(tag, now))) return;
    const people = await audience.people();
    const messages: Message[] = [];
    const trace: AlertTrace[] = [];
    for (const [name, person] of people) {
      await breathe();
      const plays =
        toList(person.leagues).map(asNumber).includes(matchLeagueId(match)) &&
        fanFilter(person, match);
      const pick = `app_data/users/${name}/predictions/${match.id}/confirmed`;
      if (!plays || database.read(pick) === true) continue;
      if (inFollowQuietHours(person, now)) trace.push({ key: tag, name, why: 'quiet hours' });
      else messages.push({ name, payload: payloadFor(name) });
    }
    await send(tag, match, messages, people, now, trace);
  };

  const tellEvent = async (event: LiveEvent, now: number): Promise<void> => {
    const { type, key, match } = event;
    if (type === 'correction') await told.forgetGoals(match);
    if (!isAlert(type)) return;
    await tellFollowers(`ev:${key}`, match, { events: [event] }, now);
  };

  const tellOfStart = async (match: Match, now: number): Promise<void> => {
    const { id } = match;
    if (isDue('missed', match, now)) {
      const teams = `${teamLabel(match.homeTeam)} v ${teamLabel(match.awayTeam)}`;
      const body = `${teams} started without your prediction.`;
      const payload = { title: 'You missed a pick', body, tag: `miss:${id}`, url: '/#/predict' };
      await tellUndecided(payload.tag, match, () => payload, now);
    }
    if (!SCHEDULED_STATUSES.includes(match.status)) return;
    if (isDue('reminder', match, now)) {
      await tellFollowers(`rem:${id}`, match, { reminders: [match] }, now);
    }
    if (isDue('offer', match, now)) {
      const payload = offerAlert(match, now);
      const payloadFor = (name: string) => ({ ...payload, qp: push.offers.make(name, match) });
      await tellUndecided(payload.tag, match, payloadFor, now);
    }
    const switches = database.read('app_data/roomleagues') as RoomLeagueSwitches | null;
    const isClosed =
      roomOffFor(switches, match.leagueId) ||
      database.read(`app_data/roomcontrol/${id}/closed`) === true;
    if (isDue('room', match, now) && !isClosed) {
      await tellFollowers(`room:${id}`, match, { roomOpens: [match] }, now);
    }
  };

  return {
    tell: async now => {
      const matches = normalizeMatches(toList(database.read('cache_v2/live/matches')));
      for (const event of newsOf(matches, now)) await tellEvent(event, now);
      for (const match of matches) if (!isCalledOff(match)) await tellOfStart(match, now);
    },
  };
};
