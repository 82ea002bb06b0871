/*
 * Tells the newest timeline item twice: in words, as a caption with the player's picture, and on
 * the drawn pitch below. Both parts read the same `last` item, and a celebration picture is laid
 * beside the pitch when there is one.
 */
import { PlayerPhoto } from '../../core/ui/PlayerPhoto';
import type { Match } from '../../domain/match/match';
import { LivePitch } from '../replay/LivePitch';
import type { TimelineItem } from '../timeline';
import styles from './LastAction.module.css';

interface Props {
  match: Match;
  last: TimelineItem;
  /**
   * Goes to the caption, where it shows only if the action names a player, and to the pitch as
   * well.
   */
  photo?: string;
  /** A picture of the scorer, celebrating. */
  celebration: string | null;
}

/** What happened last, told as a broadcast's lower third over a drawn pitch. */
export function LastAction({ match, last, photo, celebration }: Props) {
  // The caption is marked with the scoring side first and the acting side only when there is none.
  const { icon, title, minText, text, who, side, scoringSide } = last;
  return (
    <>
      <div class={styles.lower} data-side={scoringSide ?? side}>
        {who && <PlayerPhoto src={photo} name={who} size={52} />}
        <div>
          <span class="kicker">🎯 Last action</span>
          <b>
            {icon} {title}
            {minText && ` · ${minText}`}
          </b>
          <p>{text}</p>
        </div>
      </div>
      <div class={styles.pitch}>
        <LivePitch match={match} last={last} photo={photo} />
        {celebration && <img data-side={side} src={celebration} alt={`${who} celebrates`} />}
      </div>
      <p class={styles.note}>
        Schematic: shows which side acted, not the exact position. Tap ▶ on a goal or card below to
        replay it.
      </p>
    </>
  );
}
