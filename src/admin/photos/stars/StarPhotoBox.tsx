import { isLeaguePlayerPng } from '../../../domain/clubs/photoLinks';
import { CutoutImage } from '../../../effects/pictures/CutoutImage';
import pictures from '../pictures.module.css';
import styles from './StarCard.module.css';

interface Props {
  photo?: string | null;
  /** Known to be clean: shown as it is. */
  trusted?: boolean;
  /** The least height, in px. */
  height?: number;
}

/** A star as shown on the match card. */
export function StarPhotoBox({ photo, trusted = false, height = 190 }: Props) {
  return (
    <div class={`${pictures.stage} ${styles.photo}`} style={{ minHeight: `${height}px` }}>
      {!photo && <p class={styles.nothing}>no photo (crest slot)</p>}
      {photo && (trusted || isLeaguePlayerPng(photo)) && (
        <img referrerPolicy="no-referrer" src={photo} alt="" />
      )}
      {photo && !trusted && !isLeaguePlayerPng(photo) && (
        <CutoutImage
          src={photo}
          pending={null}
          fallback={
            <p class={styles.nothing}>cannot make a cut-out here (the card shows the crest)</p>
          }
        />
      )}
    </div>
  );
}
