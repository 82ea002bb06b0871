import { useEffect } from 'preact/hooks';
import { ClubBadge } from '../../core/ui/ClubBadge';
import { PlayerPhoto } from '../../core/ui/PlayerPhoto';
import { noteChange } from '../../core/ui/strayTap';
import { scoreOf } from '../../domain/match/liveEvents';
import { teamShortName } from '../../domain/match/teamShortName';
import { useClubColors } from '../../football/useClubColors';
import type { LiveToast } from './alertDesk';
import styles from './GoalFlash.module.css';

interface Props {
  t: LiveToast;
  onClose(): void;
}

/** A goal fills the screen for a moment. It takes no focus, so that people can go on typing. */
export function GoalFlash({ t, onClose }: Props) {
  const { match, player, pic, face, sub, side } = t;
  const { homeTeam, awayTeam } = match;
  const { h, a } = scoreOf(match);
  const { home, away } = useClubColors(match);
  useEffect(() => () => noteChange(), []);
  const [by, other] = side === 'away' ? [away, home] : [home, away];
  return (
    <button
      type="button"
      class={styles.flash}
      data-side={side}
      style={{ '--by': by, '--other': other }}
      aria-label={`Goal! ${player}. Tap to close`}
      onMouseDown={event => event.preventDefault()}
      onClick={onClose}
    >
      <span class={styles.word}>GOAL!</span>
      {pic ? (
        <img class={styles.face} src={pic} alt="" width={140} height={140} />
      ) : (
        <span class={styles.face}>
          <PlayerPhoto src={face} name={player} size={140} />
        </span>
      )}
      <b class={styles.who}>{player}</b>
      {sub && <span class={styles.sub}>{sub}</span>}
      <span class={styles.score}>
        <ClubBadge src={homeTeam.crest} id={homeTeam.id} name={teamShortName(homeTeam)} size={34} />
        {h ?? '-'} – {a ?? '-'}
        <ClubBadge src={awayTeam.crest} id={awayTeam.id} name={teamShortName(awayTeam)} size={34} />
      </span>
      {side && <span class={styles.club}>{teamShortName(match[`${side}Team`])}</span>}
    </button>
  );
}
