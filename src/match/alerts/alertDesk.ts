import {
  alertScope,
  goalBurstOn,
  goalSoundOn,
  liveAlertsOn,
} from '../../core/device/deviceSwitches';
import type { Services } from '../../core/services';
import { squadPhotoMatcher } from '../../domain/clubs/names/squadPhotos';
import { describeLiveEvent, type LiveEventText } from '../../domain/match/describeLiveEvent';
import {
  diffLiveMatches,
  isTakenBack,
  type LiveSnapshots,
} from '../../domain/match/diffLiveMatches';
import { LIVE_TOAST_MS, type LiveEvent } from '../../domain/match/liveEvents';
import type { Match, MatchMark } from '../../domain/match/match';
import { matchLeagueId } from '../../domain/match/matchStates';
import { isFollowedPlayer } from '../../domain/people/followedPlayers';
import { type FollowSettings, followAllows } from '../../domain/people/follows';
import type { CelebrationIndex } from '../../domain/rooms/celebrations';
import {
  type GoalScorerInfo,
  type GoalsByMatch,
  listedGoal,
  resolveGoalScorer,
  type SquadLookup,
} from './resolveGoalScorer';
import { createToastStack } from './toastStack';

const MOST_TOASTS = 3;
const MOST_HELD = 30;
/** The goal list follows the score by a few seconds. */
const HELD_CHECK_MS = 3000;
const ENRICH_MS = 50;
const GOAL_FLASH_MS = 3800;

export interface LiveToast extends LiveEventText, Partial<Omit<GoalScorerInfo, 'title' | 'sub'>> {
  key: string;
  match: Match;
  side: LiveEvent['side'];
}

export interface ShownAlerts {
  toasts: readonly LiveToast[];
  /** The goal that fills the screen for a moment. */
  flash: LiveToast | null;
}

interface AlertSources {
  matches: Pick<Services['matches'], 'subscribeLive' | 'subscribeEvents'> &
    Partial<Pick<Services['matches'], 'fetchTeam'>>;
  celebrations?: Pick<Services['celebrations'], 'fetchIndex' | 'fetchPicture'> | null;
  /** The clubs and players whom the person follows, as they are now. */
  follows(): FollowSettings;
  players(): readonly { name?: string }[];
  /** Plays the sound of a slot; a goal's depends on its league. */
  play(slot: string, leagueId?: number): void;
}

const toastOf = (event: LiveEvent): LiveToast => ({
  ...describeLiveEvent(event),
  key: event.key,
  match: event.match,
  side: event.side ?? null,
});

const lookupIn = (fetchTeam: Services['matches']['fetchTeam'] | undefined): SquadLookup => {
  type PhotoOf = ReturnType<typeof squadPhotoMatcher>;
  const squads = new Map<string, Promise<PhotoOf>>();
  return async (match, side, player) => {
    const id = match[`${side}Team`]?.id;
    if (!fetchTeam || !id) return null;
    const key = String(id);
    const photoOf =
      squads.get(key) ??
      fetchTeam(id).then(
        team => squadPhotoMatcher(team?.squad),
        () => () => null,
      );
    squads.set(key, photoOf);
    return (await photoOf)(player);
  };
};

/**
 * Watches all matches and tells what happens in those that matter to the person: first the club that
 * scored, then, once the server names one, the player. Answers what the screen can ask of it.
 */
export const openAlertDesk = (sources: AlertSources, onChange: (shown: ShownAlerts) => void) => {
  const { matches, celebrations, follows, players, play } = sources;
  const lookup = lookupIn(matches.fetchTeam);
  const seen = new Set<string>();
  const flashed = new Set<string>();
  const timers = new Set<ReturnType<typeof setTimeout>>();
  let snapshots: LiveSnapshots | null = null;
  let goals: GoalsByMatch = {};
  let index: Promise<CelebrationIndex> | undefined;
  /** Goals in matches that the person doesn't follow: a player whom they follow may have scored. */
  let held: readonly LiveEvent[] = [];
  let flash: LiveToast | null = null;
  let flashTimer: ReturnType<typeof setTimeout> | undefined;
  let isOpen = true;

  const later = (ms: number, act: () => unknown): void => {
    const timer = setTimeout(() => {
      timers.delete(timer);
      act();
    }, ms);
    timers.add(timer);
  };

  const setFlash = (next: LiveToast | null): void => {
    clearTimeout(flashTimer);
    flash = next;
    if (next) flashTimer = setTimeout(closeFlash, GOAL_FLASH_MS);
  };
  const closeFlash = (): void => {
    setFlash(null);
    onChange({ toasts: stack.all(), flash });
  };
  const stack = createToastStack<LiveToast>(MOST_TOASTS, LIVE_TOAST_MS, toasts => {
    const goal = toasts.find(toast => toast.player && !flashed.has(toast.key));
    if (goal) {
      flashed.add(goal.key);
      if (goalBurstOn()) setFlash(goal);
    }
    onChange({ toasts, flash });
  });

  const scorerOf = async (goal: Pick<LiveEvent, 'type' | 'match' | 'side'>) => {
    index ??= celebrations?.fetchIndex().catch(() => ({})) ?? Promise.resolve({});
    return resolveGoalScorer(goal, goals, await index, celebrations, Math.random, lookup);
  };

  const isStar = (name: string, kind: MatchMark['kind']): boolean =>
    kind !== 'og' && isFollowedPlayer(players(), name);

  const starred = (info: GoalScorerInfo): GoalScorerInfo =>
    isStar(info.player, info.kind) ? { ...info, title: `⭐ ${info.player} scored!` } : info;

  const nameScorers = async (): Promise<void> => {
    const nameless = stack.all().filter(({ type, player }) => type === 'goal' && !player);
    await Promise.all(
      nameless.map(async ({ key, match, side }) => {
        const info = await scorerOf({ type: 'goal', match, side });
        const isNameless = stack.all().some(toast => toast.key === key && !toast.player);
        if (isOpen && info && isNameless) stack.patch(key, starred(info));
      }),
    );
  };

  const checkHeld = async (): Promise<void> => {
    if (!players().length || !liveAlertsOn()) return;
    const named = held.flatMap(event => {
      const goal = listedGoal(event, goals);
      return goal ? [{ event, goal }] : [];
    });
    held = held.filter(event => !named.some(one => one.event === event));
    for (const { event, goal } of named) {
      // Only a followed player's pictures are worth loading.
      if (!isStar(goal.name, goal.kind) || seen.has(event.key)) continue;
      seen.add(event.key);
      const info = await scorerOf(event);
      if (!isOpen || !info) continue;
      if (goalSoundOn()) play('goal', matchLeagueId(event.match));
      stack.add({ ...toastOf(event), ...starred(info) });
    }
  };

  /** The next goal may bring the same score, and is news again. */
  const forgetGoals = (match: Match): void => {
    for (const key of seen) {
      if (!isTakenBack(key, match)) continue;
      seen.delete(key);
      flashed.delete(key);
      stack.close(key);
    }
    held = held.filter(({ key }) => !isTakenBack(key, match));
  };

  const playBatch = (events: readonly LiveEvent[]): void => {
    const goal = events.find(({ type }) => type === 'goal');
    const slot = ['trovalo', 'fulltime'].find(type => events.some(event => event.type === type));
    if (goal) play('goal', matchLeagueId(goal.match));
    else if (slot) play(slot);
  };

  const stopLive = matches.subscribeLive(list => {
    const { events, next } = diffLiveMatches(snapshots, list);
    snapshots = next;
    for (const { type, match } of events) if (type === 'correction') forgetGoals(match);
    if (!liveAlertsOn()) return;
    const news = events.filter(({ key }) => !seen.has(key));
    const shown = news.filter(event => followAllows(follows(), event, alertScope()));
    const others = news.filter(
      event => event.type === 'goal' && event.side && !shown.includes(event),
    );
    held = [...held, ...others].slice(-MOST_HELD);
    if (held.length) later(HELD_CHECK_MS, checkHeld);
    if (!shown.length) return;
    for (const { key } of shown) seen.add(key);
    if (goalSoundOn()) playBatch(shown);
    stack.add(...shown.map(toastOf));
    later(ENRICH_MS, nameScorers);
  });
  const stopGoals = matches.subscribeEvents(list => {
    goals = list;
    void nameScorers();
    void checkHeld();
  });

  return {
    close: stack.close,
    closeFlash,
    stop(): void {
      isOpen = false;
      stopLive();
      stopGoals();
      stack.stop();
      clearTimeout(flashTimer);
      for (const timer of timers) clearTimeout(timer);
    },
  };
};
