import type { Side } from '../../domain/match/match';
import { isReplayable, type TimelineItem } from '../timeline';

/** A goal or card on the 90-minute line; a goal is on the side that got it. */
export interface TimelineMark
  extends Pick<TimelineItem, 'key' | 'kind' | 'icon' | 'min' | 'minText' | 'who'> {
  side: Side;
}

const FULL = 90;

export const timelineMarks = (items: readonly TimelineItem[], cap = FULL): TimelineMark[] =>
  items.filter(isReplayable).map(({ key, kind, icon, min, minText, who, side, scoringSide }) => ({
    key,
    kind,
    icon,
    side: scoringSide ?? side!,
    min: Math.min(min, cap),
    minText,
    who,
  }));
