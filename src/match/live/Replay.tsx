import { useMemo } from 'preact/hooks';
import { freshImport } from '../../core/staleGuard';
import { Notice } from '../../core/ui/Notice';
import { Skeleton } from '../../core/ui/Skeleton';
import { useLoaded } from '../../core/useLoaded';
import { clipForEvent } from '../../providers/matchVideos';
import type { TimelineItem } from '../timeline';
import type { LiveMatchProps } from './liveMatchProps';

/** The player comes with the first replay. */
const loadPlayer = () => freshImport(() => import('../replay/ReplayPlayer'));

interface Props extends LiveMatchProps {
  item: TimelineItem;
  onClose(): void;
}

/** A goal or card, played on the drawn pitch. */
export function Replay({ item, onClose, clips, ...live }: Props) {
  const { value: player, error, reload } = useLoaded(loadPlayer, []);
  // It plays on with what it started with: each minute of the match brings a new detail. Only the first one,
  // with the line-ups, is worth waiting for.
  const { match, detail, shots } = useMemo(() => live, [item, Boolean(live.detail?.lineups)]);
  if (player) {
    return (
      <player.ReplayPlayer
        item={item}
        match={match}
        lineups={detail?.lineups}
        commentary={detail?.commentary}
        goals={detail?.goals}
        shots={shots}
        clip={clipForEvent(clips, item)}
        onClose={onClose}
      />
    );
  }
  if (error) {
    return (
      <Notice failed text="The replay could not be loaded. Check your connection and try again.">
        <button type="button" class="btn" onClick={reload}>
          Try again
        </button>
        <button type="button" class="btn quiet" onClick={onClose}>
          ✕ Close
        </button>
      </Notice>
    );
  }
  return <Skeleton blocks={[360]} label="Loading the replay" />;
}
