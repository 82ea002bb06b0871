import { ClubBadge } from '../../core/ui/ClubBadge';
import { PlayerPhoto } from '../../core/ui/PlayerPhoto';
import { fullTimeWinner, LIVE_EVENT_ICONS } from '../../domain/match/liveEvents';
import { teamShortName } from '../../domain/match/teamShortName';
import { useClubColors } from '../../football/useClubColors';
import type { LiveToast } from './alertDesk';
import styles from './LiveToasts.module.css';

interface Props {
  toasts: readonly LiveToast[];
  onClose(key: string): void;
}

export function LiveToasts({ toasts, onClose }: Props) {
  return (
    <section class={styles.stack} aria-label="Live match alerts" aria-live="polite">
      {toasts.map(toast => (
        <Toast key={toast.key} toast={toast} onClose={() => onClose(toast.key)} />
      ))}
    </section>
  );
}

function Toast({ toast, onClose }: { toast: LiveToast; onClose(): void }) {
  const { title, line, sub, type, side, match } = toast;
  const { homeTeam, awayTeam } = match;
  const { home, away } = useClubColors(match);
  return (
    <button
      type="button"
      class={styles.toast}
      data-goal={type === 'goal' || undefined}
      style={{ '--by': side === 'away' ? away : home }}
      aria-label={`${title}. ${line}. Tap to dismiss`}
      onMouseDown={event => event.preventDefault()}
      onClick={onClose}
    >
      <Face {...toast} />
      <span class={styles.text}>
        <b>{title}</b>
        <span>{line}</span>
        {sub && <small>{sub}</small>}
      </span>
      <span class={styles.badges}>
        <ClubBadge src={homeTeam.crest} id={homeTeam.id} name={teamShortName(homeTeam)} size={26} />
        <ClubBadge src={awayTeam.crest} id={awayTeam.id} name={teamShortName(awayTeam)} size={26} />
      </span>
    </button>
  );
}

const ICONS: Readonly<Record<string, string>> = LIVE_EVENT_ICONS;

/** Who or what the alert is about. */
function Face(toast: LiveToast) {
  const { type, player, pic, face } = toast;
  if (pic) return <img class={styles.pic} src={pic} alt="" width={52} height={52} />;
  if (face) return <PlayerPhoto src={face} name={player} size={52} />;
  const winner = fullTimeWinner(toast);
  if (winner) return <ClubBadge src={winner.crest} id={winner.id} name={winner.name} size={46} />;
  return <i class={styles.icon}>{ICONS[type] ?? '•'}</i>;
}
