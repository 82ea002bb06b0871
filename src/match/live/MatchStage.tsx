/*
 * Chooses what stands above the event line: a replay, the last action, or a hint that the pitch
 * shows only during play. A mark picked on the line goes to `setReplay`, and the item comes back
 * as the `replay` prop, so the choice is kept by the parent.
 */
import { pageNow } from '../../core/page/pageClock';
import { isLive } from '../../domain/match/matchStates';
import { isReplayable, isTakenBack, type TimelineItem } from '../timeline';
import { EventStrip } from './EventStrip';
import { LastAction } from './LastAction';
import type { LiveMatchProps } from './liveMatchProps';
import styles from './MatchStage.module.css';
import { Replay } from './Replay';
import { useCelebrationPicture } from './useCelebrationPicture';

interface Props extends LiveMatchProps {
  /** The newest first; not empty. */
  items: readonly TimelineItem[];
  photo?: string;
  /**
   * When set, it wins over both the hint and the last action, so goals can still be replayed after
   * the match.
   */
  replay: TimelineItem | null;
  setReplay(item: TimelineItem | null): void;
}

/** The last action on the pitch, or the replay of a goal or card; below it the 90-minute line. */
export function MatchStage(props: Props) {
  const { match, items, celebrations, replay, setReplay } = props;
  // Relies on the list not being empty, which the caller checks before drawing the stage.
  const last = items[0]!;
  const celebration = useCelebrationPicture(celebrations, last);
  return (
    <div class={styles.both}>
      {!replay && !isLive(match, pageNow()) ? (
        <section class={styles.hint} aria-label="Replay hint">
          The live pitch is only shown while the match is on.
          {items.some(isReplayable) &&
            ' Tap a ⚽ or card on the timeline (or ▶ below) to replay it.'}
        </section>
      ) : (
        <section class={styles.stage} aria-label="Last action">
          {replay ? (
            <Replay
              {...props}
              item={replay}
              isTakenBack={isTakenBack(replay, items)}
              onClose={() => setReplay(null)}
            />
          ) : (
            <LastAction match={match} last={last} photo={props.photo} celebration={celebration} />
          )}
        </section>
      )}
      <EventStrip items={items} match={match} onPick={setReplay} />
    </div>
  );
}
