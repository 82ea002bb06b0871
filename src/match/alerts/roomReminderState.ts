import { MINUTE_MS } from '../../domain/base/time';
import type { Match } from '../../domain/match/match';
import { isCalledOff, isFinished, matchTime } from '../../domain/match/matchStates';
import { ROOM_OPENS_BEFORE_MS, ROOM_REMINDER_LEAD_MS } from '../../domain/rooms/roomWindow';

export type RoomReminderKind = 'soon' | 'open';

/** How long an open room is still news. */
const NEWS_MS = 15 * MINUTE_MS;

/** Whether followers of either club should be told now that the match's room opens. */
export const roomReminderState = (
  match: Match,
  followed: readonly string[],
  now = Date.now(),
): RoomReminderKind | null => {
  const isFollowed = [match.homeTeam, match.awayTeam].some(
    team => team && followed.includes(String(team.id)),
  );
  if (!isFollowed || isFinished(match) || isCalledOff(match)) return null;
  const sinceOpening = now - (matchTime(match) - ROOM_OPENS_BEFORE_MS);
  if (sinceOpening >= 0 && sinceOpening < NEWS_MS) return 'open';
  return sinceOpening < 0 && sinceOpening >= -ROOM_REMINDER_LEAD_MS ? 'soon' : null;
};
