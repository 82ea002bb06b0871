import { useEffect, useRef, useState } from 'preact/hooks';
import { roomRemindersOn } from '../../core/device/deviceSwitches';
import { pageNow } from '../../core/page/pageClock';
import type { Services } from '../../core/services';
import { PageLink } from '../../core/ui/PageLink';
import { useHashRoute } from '../../core/ui/useHashRoute';
import { ROOM_REMINDER_MS } from '../../domain/match/liveEvents';
import type { Match } from '../../domain/match/match';
import { matchLeagueId, matchTime } from '../../domain/match/matchStates';
import { teamShortName } from '../../domain/match/teamShortName';
import { normalizeFollows } from '../../domain/people/follows';
import type { UserRecord } from '../../domain/people/user';
import { formatCountdown, ROOM_OPENS_BEFORE_MS } from '../../domain/rooms/roomWindow';
import styles from './RoomReminders.module.css';
import { type RoomReminderKind, roomReminderState } from './roomReminderState';
import { createToastStack } from './toastStack';

interface Props {
  matchesRepo: Pick<Services['matches'], 'subscribeLive'>;
  user: UserRecord;
  /** Something more important needs the space: reminders come once it has gone. */
  isWaiting: boolean;
}

interface Reminder {
  key: string;
  kind: RoomReminderKind;
  match: Match;
}

const MOST_REMINDERS = 2;
const CHECK_MS = 30_000;

const roomOf = (match: Match): string => `room/${matchLeagueId(match)}/${match.id}`;

/** Tells the followers of a club that a match's room opens, and leads them there. */
export function RoomReminders({ matchesRepo, user, isWaiting }: Props) {
  const [reminders, setReminders] = useState<readonly Reminder[]>([]);
  const followed = useRef<readonly string[]>([]);
  followed.current = Object.keys(normalizeFollows(user));
  const close = useRef<((key: string) => void) | null>(null);
  const mustWait = useRef(isWaiting);
  mustWait.current = isWaiting;

  useEffect(() => {
    const stack = createToastStack(MOST_REMINDERS, ROOM_REMINDER_MS, setReminders);
    close.current = stack.close;
    const seen = new Set<string>();
    let matches: readonly Match[] = [];
    const check = (): void => {
      if (!roomRemindersOn() || !followed.current.length || mustWait.current) return;
      const news = matches.flatMap((match): Reminder[] => {
        const kind = roomReminderState(match, followed.current, pageNow());
        const key = `${match.id}:${kind}`;
        return kind && !seen.has(key) ? [{ key, kind, match }] : [];
      });
      for (const { key } of news) seen.add(key);
      if (news.length) stack.add(...news);
    };
    const stop = matchesRepo.subscribeLive(list => {
      matches = list;
      check();
    });
    const timer = setInterval(check, CHECK_MS);
    return () => {
      stop();
      clearInterval(timer);
      stack.stop();
    };
  }, [matchesRepo]);

  // Somebody who is in the room needs no link to it.
  const [route] = useHashRoute();
  const shown = reminders.filter(({ match }) => roomOf(match) !== route);
  if (!shown.length || isWaiting) return null;
  return (
    <section class={styles.stack} aria-label="Match room reminders" aria-live="polite">
      {shown.map(reminder => (
        <ReminderLink
          key={reminder.key}
          reminder={reminder}
          onGo={() => close.current?.(reminder.key)}
        />
      ))}
    </section>
  );
}

function ReminderLink({ reminder, onGo }: { reminder: Reminder; onGo(): void }) {
  const { kind, match } = reminder;
  // Taken once: a toast isn't a clock.
  const [left] = useState(() =>
    formatCountdown(matchTime(match) - ROOM_OPENS_BEFORE_MS - pageNow()),
  );
  return (
    <PageLink to={roomOf(match)} class={styles.reminder} onClick={onGo}>
      <i aria-hidden="true">💬</i>
      <b>{kind === 'open' ? 'Match room is open' : `Match room opens in ${left}`}</b>
      <span>
        {teamShortName(match.homeTeam)} v {teamShortName(match.awayTeam)}
      </span>
      <small>Tap to join</small>
    </PageLink>
  );
}
