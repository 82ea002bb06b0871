import { type LiveEvent, type LiveSnapshot, liveSnapshot, teamLabel } from './liveEvents';
import type { Match } from './match';
import { hasLiveStatus, SCHEDULED_STATUSES } from './matchStates';

/** Match id -> what the last copy of the live list said of it. */
export type LiveSnapshots = ReadonlyMap<string, LiveSnapshot>;

type Change = Pick<LiveEvent, 'type' | 'side' | 'scorer'>;

const BREAKS: readonly string[] = ['PAUSED', 'HALFTIME'];

/** The side that scored; null when a copy was missed in which both did. */
const scoringSide = (old: LiveSnapshot, now: LiveSnapshot): LiveEvent['side'] => {
  if (now.h > old.h && now.a === old.a) return 'home';
  return now.a > old.a && now.h === old.h ? 'away' : null;
};

const scoreChanges = (match: Match, old: LiveSnapshot, now: LiveSnapshot): Change[] => {
  const rise = now.h + now.a - (old.h + old.a);
  if (rise > 0 && (hasLiveStatus(now) || now.status === 'FINISHED')) {
    const side = scoringSide(old, now);
    return [{ type: 'goal', side, scorer: side && (teamLabel(match[`${side}Team`]) || null) }];
  }
  return rise < 0 && hasLiveStatus(now) ? [{ type: 'correction' }] : [];
};

const changesOf = (match: Match, old: LiveSnapshot, now: LiveSnapshot): Change[] => {
  const wasScheduled = SCHEDULED_STATUSES.includes(old.status);
  const changes: Change[] = [];
  if (wasScheduled && now.status === 'IN_PLAY') changes.push({ type: 'trovalo' });
  changes.push(...scoreChanges(match, old, now));
  if (old.status === 'IN_PLAY' && BREAKS.includes(now.status)) changes.push({ type: 'halftime' });
  if (BREAKS.includes(old.status) && now.status === 'IN_PLAY') changes.push({ type: 'secondhalf' });
  if (now.status === 'FINISHED' && (wasScheduled || hasLiveStatus(old))) {
    changes.push({ type: 'fulltime' });
  }
  return changes;
};

/**
 * What happened between two copies of the live list. A match that the last copy didn't have reports
 * nothing yet, so a start brings no old news. The caller keeps `next` for the next copy.
 */
export const diffLiveMatches = (
  previous: LiveSnapshots | null | undefined,
  list: readonly (Match | null | undefined)[] | null | undefined,
): { events: LiveEvent[]; next: LiveSnapshots } => {
  const next = new Map<string, LiveSnapshot>();
  const events: LiveEvent[] = [];
  for (const match of Array.isArray(list) ? (list as readonly Match[]) : []) {
    if (!match?.id) continue;
    const id = String(match.id);
    const now = liveSnapshot(match);
    next.set(id, now);
    const old = previous?.get(id);
    if (!old) continue;
    for (const change of changesOf(match, old, now)) {
      const key = `${id}:${change.type}:${now.h}-${now.a}:${now.status}`;
      events.push({ ...change, key, match });
    }
  }
  return { events, next };
};

/** Whether a goal's key tells of a score that the match no longer has: it was taken back. */
export const isTakenBack = (key: string, match: Match): boolean => {
  const [id, type, score = ''] = key.split(':');
  const [home = 0, away = 0] = score.split('-').map(Number);
  const { h, a } = liveSnapshot(match);
  return id === String(match.id) && type === 'goal' && home + away > h + a;
};
