import { useState } from 'preact/hooks';
import { ClubBadge } from '../../../core/ui/ClubBadge';
import { useClubColor } from '../../../football/useClubColors';
import { OwnStarPicture } from './OwnStarPicture';
import { StarCandidates } from './StarCandidates';
import styles from './StarCard.module.css';
import { StarPhotoBox } from './StarPhotoBox';
import { type StarCase, statusOf } from './starCases';

const PHOTO_PX = 260;

export const starText = ({ star, shown }: StarCase): string => {
  const name = shown?.name || star?.name || 'none yet';
  const goals = shown?.goals ?? star?.goals;
  return goals ? `${name} · ${goals} goals` : name;
};

export const statusText = (one: StarCase): string => {
  const status = statusOf(one);
  return status === 'todo' ? 'to review' : status;
};

interface Props extends StarCase {
  /** Something is being stored. */
  busy: boolean;
  /** Both return whether it was stored. */
  onUrl(link: string, playerName: string): Promise<boolean>;
  onFile(file: File, playerName: string, removeWhite: boolean): Promise<boolean>;
}

/** One club's cover player in full, large enough to read the shirt, with other pictures to take. */
export function StarCard({ busy, onUrl, onFile, ...one }: Props) {
  const { club, star, shown, outdated, cands } = one;
  const [player, setPlayer] = useState(shown?.name || star?.name || cands?.name || '');
  const color = useClubColor(club);
  return (
    <article class={`card ${styles.card}`} aria-label={club.name} style={{ '--club': color }}>
      <div class={styles.stage}>
        <StarPhotoBox photo={shown?.photo} trusted={shown?.trusted} height={PHOTO_PX} />
        <span class={styles.crest} aria-hidden="true">
          <ClubBadge src={club.crest} id={club.id} name={club.name} size={62} />
        </span>
        <span class={`pill ${styles.status}`}>{statusText(one)}</span>
      </div>
      <div class={styles.text}>
        <h3>{club.name}</h3>
        <p>Current star: {starText(one)}</p>
        {outdated && (
          <p class={styles.outdated}>
            ⚠ Maybe outdated: {outdated}. Check the kit and press "Looks right" again if it is fine.
          </p>
        )}
        {cands?.list && cands.list.length > 0 && (
          <StarCandidates
            cands={cands.list}
            isBusy={busy}
            onUse={link => onUrl(link, star?.name || player)}
          />
        )}
        <OwnStarPicture
          club={club.name}
          player={player}
          onPlayer={setPlayer}
          isBusy={busy}
          onUrl={link => onUrl(link, player)}
          onFile={(file, removeWhite) => onFile(file, player, removeWhite)}
        />
      </div>
    </article>
  );
}
