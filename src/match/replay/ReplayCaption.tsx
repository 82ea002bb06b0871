import { ClubBadge } from '../../core/ui/ClubBadge';
import type { Side, TeamRef } from '../../domain/match/match';
import styles from './ReplayPlayer.module.css';
import type { ReplaySample } from './sample';
import type { ReplayScene } from './scene';
import type { ReplayStoryboard } from './storyboard';

interface Props {
  scene: ReplayScene;
  story: ReplayStoryboard;
  sample: ReplaySample;
  /** The side of the player named; its colour is behind the words. */
  side: Side;
  club?: TeamRef | undefined;
}

/** What is said once the scene has ended. */
const endingOf = (scene: ReplayScene, { assist }: ReplayStoryboard): string => {
  if (assist) return `assist ${assist}`;
  return scene.kind === 'goal' && !scene.own ? 'no assist recorded' : '';
};

/** A lower third, at the end of the pitch that the play moves away from. */
export function ReplayCaption({ scene, story, sample, side, club }: Props) {
  const ending = sample.done && endingOf(scene, story);
  const kit = scene.actors.find(actor => actor.side === side && actor.role !== 'keeper')?.kit;
  return (
    <p
      class={styles.caption}
      data-at={scene.goal && scene.goal.x < 50 ? 'right' : 'left'}
      style={{ '--by': kit?.shirt }}
    >
      {club && <ClubBadge src={club.crest ?? null} id={club.id} name={club.name} size={24} />}
      <span role="status">
        {sample.caption}
        {ending && (
          <>
            <i class="visually-hidden"> · </i>
            <small>{ending}</small>
          </>
        )}
      </span>
    </p>
  );
}
