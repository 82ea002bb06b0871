/*
 * Offers two buttons that report a player's picture and shows how the sending went. The state
 * moves from idle to sending and then to done or error. After done the thanks replace the buttons;
 * after error they stay, so another press sends again.
 */
import { useState } from 'preact/hooks';
import type { Services } from '../../core/services';
import { isAllowedPhotoUrl } from '../../domain/clubs/photoLinks';
import type { SquadPlayer } from '../../domain/clubs/squads';
import styles from './PhotoReport.module.css';

interface Props {
  photoFlags: Pick<Services['photoFlags'], 'report'>;
  me: string;
  player: SquadPlayer;
  /** The club's name. */
  club?: string;
}

/** Tells the photo desk that a provider's picture is not right. */
export function PhotoReport({ photoFlags, me, player, club }: Props) {
  const [state, setState] = useState<'idle' | 'sending' | 'done' | 'error'>('idle');
  // Stays below useState, because a hook must run in each render, also when the player has no
  // photo that can be reported.
  if (!isAllowedPhotoUrl(player.photo)) return null;

  const report = async (reason: 'wrong' | 'outdated'): Promise<void> => {
    setState('sending');
    try {
      await photoFlags.report(me, player, club, reason);
      setState('done');
    } catch {
      setState('error');
    }
  };
  // Both buttons share one state, so while one report is being sent neither can start another.
  const button = (label: string, reason: 'wrong' | 'outdated') => (
    <button
      type="button"
      class="link-btn"
      disabled={state === 'sending'}
      onClick={() => void report(reason)}
    >
      {label}
    </button>
  );

  return (
    <p class={styles.report} role="status">
      {state === 'done' ? (
        'Thanks. The admin will check this picture.'
      ) : (
        <>
          {button('Report wrong photo', 'wrong')}
          {' · '}
          {button('Photo is outdated (old kit)', 'outdated')}
          {state === 'error' && <span class="error-text"> Could not send. Try again.</span>}
        </>
      )}
    </p>
  );
}
