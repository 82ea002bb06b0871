/*
 * Draws goals and cards as marks along a 90-minute line, with a hairline from each mark to its
 * minute. The items become marks, each side's marks are given pixel places for the measured width,
 * and marks too close together are moved apart. A mark keeps the key of its item, which is how it
 * finds the item again when it is picked for a replay.
 */
import { useRef } from 'preact/hooks';
import { pageNow } from '../../core/page/pageClock';
import { clamp } from '../../domain/base/clamp';
import { teamLabel } from '../../domain/match/liveEvents';
import { type Match, SIDES, type Side } from '../../domain/match/match';
import { isFinished, isLive } from '../../domain/match/matchStates';
import { estimatedMinute } from '../../domain/match/matchTimes';
import { isReplayable, type TimelineItem } from '../timeline';
import styles from './EventStrip.module.css';
import { fanOut } from './fanOut';
import { type TimelineMark, timelineMarks } from './timelineMarks';
import { useWidth } from './useWidth';

interface Props {
  items: readonly TimelineItem[];
  match: Match;
  onPick?(item: TimelineItem): void;
}

/**
 * Minutes beyond this do not lengthen the line; they are held at its right end.
 */
const FULL = 90;
const PHONE_WIDTH = 358;
/** A mark is as wide as a thumb needs. */
const MARK_WIDTH = 44;
/** No mark is at the very ends of the line. */
const MARGIN = 0.03;

/** Between the line and its marks, from top to bottom. */
const HAIRS: Readonly<Record<Side, readonly [from: number, to: number]>> = {
  home: [38, 57],
  away: [96, 77],
};

/**
 * Minute 45 gives 0.5, minute 0 is raised to 0.03, and minute 105 comes down to 0.97.
 */
const minutePlace = (min: number): number => clamp(min / FULL, MARGIN, 1 - MARGIN);

/** How much of the match has been played; of an abandoned one, as much as its last event shows. */
const playedShare = (match: Match, last: TimelineItem): number => {
  if (isFinished(match)) return 1;
  const now = pageNow();
  // The clock helps only while the match is live. Otherwise the minute of the last event stands
  // in, so the line of a match that broke off does not go on filling.
  const byClock = isLive(match, now) ? estimatedMinute(match.utcDate, now) : last.min;
  // The match's own minute goes first: 60 gives about 0.67. A missing one becomes NaN, which is
  // falsy, so the fallback takes over; added time is capped at 1.
  return Math.min(1, (Number(match.minute) || byClock || 0) / FULL);
};

interface PlacedMark extends TimelineMark {
  /** Where the mark is, and where its minute is, in pixels. */
  x: number;
  at: number;
}

const placeMarks = (marks: readonly TimelineMark[], width: number): PlacedMark[] => {
  // On a width of 358, minutes 45 and 46 fall at 179 and about 183, far closer than the 44 pixels
  // a mark takes, so they need to be spread.
  const places = marks.map(({ min }) => minutePlace(min) * width);
  // The limits are for the centres of the marks, so half a mark is kept free at both ends: 22 to
  // 336 on a width of 358.
  const spread = fanOut(places, MARK_WIDTH, MARK_WIDTH / 2, width - MARK_WIDTH / 2);
  return marks.map((mark, place) => ({ ...mark, x: spread[place]!, at: places[place]! }));
};

/** The 90 minutes as a line, home's goals and cards above it, away's below. Close marks fan out. */
export function EventStrip({ items, match, onPick }: Props) {
  const box = useRef<HTMLDivElement>(null);
  const width = useWidth(box, PHONE_WIDTH);
  // The items come newest first and the marks are wanted oldest first. The copy is needed because
  // `reverse` works in place and would turn the caller's list round.
  const marks = timelineMarks([...items].reverse());
  if (!marks.length) return null;

  // Each side is placed by itself, as its marks have their own row; a home goal never pushes an
  // away card aside.
  const placed = SIDES.flatMap(side =>
    placeMarks(
      marks.filter(mark => mark.side === side),
      width,
    ),
  );
  return (
    <section aria-label="Match events by minute">
      <div ref={box} class={styles.strip}>
        <div class={styles.line} style={{ '--played': `${playedShare(match, items[0]!) * 100}%` }}>
          <small>0'</small>
          <small>45'</small>
          <small>90'</small>
        </div>
        <svg class={styles.hairs} aria-hidden="true">
          {placed.map(({ key, side, x, at }) => (
            <path key={key} d={`M${x} ${HAIRS[side][0]}L${at} ${HAIRS[side][1]}`} />
          ))}
        </svg>
        {placed.map(mark => (
          <Mark
            key={mark.key}
            mark={mark}
            item={items.find(({ key }) => key === mark.key)}
            onPick={onPick}
          />
        ))}
      </div>
      <p class={styles.sides}>
        <span>{teamLabel(match.homeTeam)} ↑</span>
        <span>↓ {teamLabel(match.awayTeam)}</span>
      </p>
    </section>
  );
}

interface MarkProps {
  mark: PlacedMark;
  item?: TimelineItem;
  onPick?(item: TimelineItem): void;
}

function Mark({ mark, item, onPick }: MarkProps) {
  const { side, icon, minText, min, who, x } = mark;
  const what = `${minText ?? `${min}'`} ${who}`;
  const look = {
    class: styles.mark,
    'data-side': side,
    style: { transform: `translateX(${x - MARK_WIDTH / 2}px)` },
  };
  // Without a handler, or for an item that cannot be replayed, the mark is a plain picture with a
  // label, not a button that does nothing.
  if (!onPick || !item || !isReplayable(item)) {
    return (
      <span {...look} role="img" aria-label={what} title={what}>
        <i>{icon}</i>
      </span>
    );
  }
  return (
    <button
      type="button"
      {...look}
      aria-label={`Replay ${what}`}
      title={`Tap to replay: ${what}`}
      onClick={() => onPick(item)}
    >
      <i>{icon}</i>
    </button>
  );
}
