/*
 * Draws the commentary from one list of timeline items: the stage on top and the entries in words
 * below. Both parts share the items and the replay setter, so a goal chosen in either one is
 * replayed on the stage. The compact form drops the stage and shows a short strip. The replayed
 * item lives with the caller when `setReplay` is passed, and otherwise in this component's state.
 */
import { useMemo, useState } from 'preact/hooks';
import { Skeleton } from '../../core/ui/Skeleton';
import type { Match } from '../../domain/match/match';
import { buildMatchTimeline, type TimelineItem } from '../timeline';
import { CommentaryList } from './CommentaryList';
import { CommentaryStrip } from './CommentaryStrip';
import type { LiveMatchProps } from './liveMatchProps';
import { MatchStage } from './MatchStage';
import { photoFinder } from './photoOf';
import { whyEmpty } from './whyEmpty';

interface Props extends LiveMatchProps {
  /** Only the newest entries, side by side: for the little space beside a chat. */
  compact?: boolean;
  hideList?: boolean;
  /** The goal or card that is replayed, when the caller keeps it. */
  replay?: TimelineItem | null;
  /**
   * Passing this makes the caller the keeper; `replay` is read only when it is given.
   */
  setReplay?(item: TimelineItem | null): void;
}

const COMPACT_ENTRIES = 4;

/** The match on the pitch and in words. */
export function CommentaryCard(props: Props) {
  const { match, timeline, detail, compact, hideList } = props;
  const items = useMemo(() => buildMatchTimeline(match, timeline), [match, timeline]);
  const photoOf = useMemo(() => photoFinder(detail?.lineups), [detail?.lineups]);
  // The match id is kept beside the item, so a replay held for one match stops counting as soon as
  // another is shown, with no effect needed to clear it.
  const [held, hold] = useState<{ of: Match['id']; item: TimelineItem | null }>();
  if (!items.length) {
    return <p class="muted">{whyEmpty(match, '📣 The commentary starts at kick-off.')}</p>;
  }
  // Items are also built from the match itself, so there can be some before the timeline has
  // loaded.
  if (!timeline) return <Skeleton blocks={[compact ? 46 : 118]} label="Loading the commentary" />;

  const setReplay =
    props.setReplay ??
    ((item: TimelineItem | null) => hold({ of: match.id, item: item && { ...item } }));
  const own = held?.of === match.id ? held.item : null;
  return (
    <>
      {!compact && (
        <MatchStage
          {...props}
          items={items}
          photo={photoOf(items[0])}
          replay={(props.setReplay ? props.replay : own) ?? null}
          setReplay={setReplay}
        />
      )}
      {!hideList &&
        (compact ? (
          <CommentaryStrip items={items.slice(0, COMPACT_ENTRIES)} photoOf={photoOf} />
        ) : (
          <CommentaryList items={items} photoOf={photoOf} onReplay={setReplay} />
        ))}
    </>
  );
}
