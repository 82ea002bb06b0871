import type { RefObject } from 'preact';
import { useEffect, useLayoutEffect, useMemo, useRef } from 'preact/hooks';
import { freshImport } from '../../core/loading/staleGuard';
import { useLoaded } from '../../core/page/useLoaded';
import { LoadFailed } from '../../core/ui/LoadFailed';
import { Skeleton } from '../../core/ui/Skeleton';
import { clipForEvent } from '../../providers/matchVideos';
import { isGoalKind, type TimelineItem } from '../timeline';
import { bringToView } from './bringToView';
import type { LiveMatchProps } from './liveMatchProps';

/** What plays them is loaded with the first replay. */
const loadPlayer = () => freshImport(() => import('../replay/ReplayPlayer'));

interface Props extends LiveMatchProps {
  item: TimelineItem;
  isTakenBack: boolean;
  onClose(): void;
}

/** A goal or card, played on the drawn pitch. It comes into view, wherever on the page it was chosen. */
export function Replay({ item, isTakenBack, onClose, clips, ...live }: Props) {
  const { value: player, isLoading, reload } = useLoaded(loadPlayer, []);
  const screen = useRef<HTMLDivElement>(null);
  useEffect(() => bringToView(screen.current), [item, player]);
  useFocusHere(screen, item);
  // A replay goes on with what it started with, though each minute of the match brings new details. Only the first
  // ones, with the line-ups, may still come in.
  const { match, detail, shots } = useMemo(() => live, [item, Boolean(live.detail?.lineups)]);
  return (
    <div ref={screen} tabIndex={-1}>
      {player ? (
        <player.ReplayPlayer
          // The same goal, chosen again, plays from its start.
          key={item}
          item={item}
          match={match}
          lineups={detail?.lineups}
          commentary={detail?.commentary}
          goals={detail?.goals}
          shots={shots}
          // The card of somebody who also scored must not show the goal.
          clip={isGoalKind(item.kind) ? clipForEvent(clips, item) : null}
          isTakenBack={isTakenBack}
          onClose={onClose}
        />
      ) : (
        <NoPlayer hasFailed={!isLoading} onRetry={reload} onClose={onClose} />
      )}
    </div>
  );
}

/** The keyboard goes on at the replay's controls, and afterwards where it was. */
const useFocusHere = (box: RefObject<HTMLElement | null>, item: TimelineItem): void => {
  const opener = useRef<Element | null>(null);
  useLayoutEffect(() => {
    opener.current = document.activeElement;
    if (opener.current?.matches(':focus-visible')) box.current?.focus({ preventScroll: true });
  }, [item]);
  useLayoutEffect(() => {
    const element = box.current;
    return () => {
      const active = document.activeElement;
      if (!element?.contains(active) || !(opener.current instanceof HTMLElement)) return;
      opener.current.focus({ preventScroll: !active?.matches(':focus-visible') });
    };
  }, []);
};

interface NoPlayerProps extends Pick<Props, 'onClose'> {
  hasFailed: boolean;
  onRetry(): void;
}

function NoPlayer({ hasFailed, onRetry, onClose }: NoPlayerProps) {
  if (!hasFailed) return <Skeleton blocks={[360]} label="Loading the replay" />;
  return (
    <LoadFailed
      text="The replay could not be loaded. Check your connection and try again."
      onRetry={onRetry}
    >
      <button type="button" class="btn quiet" onClick={onClose}>
        ✕ Close
      </button>
    </LoadFailed>
  );
}
