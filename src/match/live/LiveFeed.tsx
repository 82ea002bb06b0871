/*
 * Runs the live tab: the stage and story beside a filtered list of everything that happened.
 * Match, timeline and commentary are merged into one feed, whose items are kept steady so that
 * unchanged entries need no new drawing. That one list feeds the filters, their counts and the
 * marking of new entries. The chosen replay is kept here because both the stage and the buttons in
 * the list set it.
 */
import { useCallback, useMemo, useRef, useState } from 'preact/hooks';
import { useFirstOnes } from '../../core/page/useFirstOnes';
import { Chips } from '../../core/ui/Chips';
import { Skeleton } from '../../core/ui/Skeleton';
import { teamLabel } from '../../domain/match/liveEvents';
import { statusNews } from '../../domain/match/matchStates';
import { FEED_FILTERS, type FeedFilter, filterFeed } from '../feed/feedFilters';
import { type FeedItem, mergeFeed } from '../feed/mergeFeed';
import { matchStory } from '../stats/matchStory';
import type { TimelineItem } from '../timeline';
import { CommentaryCard } from './CommentaryCard';
import { FeedEntry } from './FeedEntry';
import styles from './LiveFeed.module.css';
import type { LiveMatchProps } from './liveMatchProps';
import { photoFinder } from './photoOf';
import { useFreshKeys } from './useFreshKeys';
import { useHeldPlace } from './useHeldPlace';
import { useSteadyItems } from './useSteadyItems';
import { whyEmpty } from './whyEmpty';

/** What a phone shows at first. */
const FIRST_ENTRIES = 6;

/** The live tab: the pitch, the story so far, and all that happened, the newest first. */
export function LiveFeed(props: LiveMatchProps) {
  // Another match keeps nothing of the last one.
  return <Feed key={props.match.id} {...props} />;
}

function Feed(props: LiveMatchProps) {
  const { match, timeline, detail } = props;
  const commentary = detail?.commentary;
  const merged = useMemo(
    () => mergeFeed(match, timeline, commentary),
    [match, timeline, commentary],
  );
  const items = useSteadyItems(merged);
  const story = useMemo(() => matchStory(match, detail?.stats), [match, detail?.stats]);
  // Both sources must have answered, even with null, before anything counts as new; otherwise a
  // late commentary would light up as a whole. The keys come from the unfiltered items, so
  // changing the filter makes no entry look new.
  const fresh = useFreshKeys(items, timeline !== undefined && detail !== undefined);
  const [filter, setFilter] = useState<FeedFilter>('all');
  const [replay, hold] = useState<TimelineItem | null>(null);
  // A copy: the same goal may be chosen again.
  const setReplay = useCallback((item: TimelineItem | null) => hold(item && { ...item }), []);

  // Only what happened tells whether a match was played before it was awarded or called off.
  const isOpen = !timeline && statusNews(match);
  // When the status is news of its own and the timeline is still to come, the reason for an empty
  // feed is not settled yet, so the skeleton below shows instead of this notice.
  if (!items.length && !isOpen) {
    return <p class="notice">{whyEmpty(match, '📣 The live feed starts at kick-off.')}</p>;
  }
  if (!timeline) return <Skeleton blocks={[96, 250, 90, 64, 64]} label="Loading the live feed" />;
  return (
    <div class={styles.tab}>
      <div class={styles.stage}>
        <CommentaryCard {...props} hideList replay={replay} setReplay={setReplay} />
        {story && (
          <section class={styles.story} aria-label="Match story">
            <span aria-hidden="true">📝</span>
            <p>{story}</p>
          </section>
        )}
      </div>
      <div class={styles.feed}>
        <Filters items={items} current={filter} onPick={setFilter} />
        <FeedList
          {...props}
          items={useMemo(() => filterFeed(items, filter), [items, filter])}
          fresh={fresh}
          onReplay={setReplay}
        />
      </div>
    </div>
  );
}

interface FiltersProps {
  items: readonly FeedItem[];
  current: FeedFilter;
  onPick(filter: FeedFilter): void;
}

function Filters({ items, current, onPick }: FiltersProps) {
  const options = FEED_FILTERS.map(([id, label]) => {
    // Counted over all items, not the filtered ones, so the numbers stay put when a filter is
    // chosen. "All" is given 0 and so shows no number.
    const count = id === 'all' ? 0 : filterFeed(items, id).length;
    const text = (
      <>
        {label}
        {count > 0 && <small>{count}</small>}
      </>
    );
    return [id, text] as const;
  });
  return (
    <Chips
      class={styles.filters}
      label="Feed filter"
      options={options}
      value={current}
      onChoose={onPick}
    />
  );
}

interface ListProps extends LiveMatchProps {
  /**
   * Already filtered, so it can be empty although the feed is not.
   */
  items: readonly FeedItem[];
  fresh: ReadonlySet<string>;
  onReplay(item: TimelineItem): void;
}

function FeedList({ match, detail, items, fresh, onReplay }: ListProps) {
  const lineups = detail?.lineups;
  const photoOf = useMemo(() => photoFinder(lineups), [lineups]);
  const list = useRef<HTMLOListElement>(null);
  // Drawing starts with the first six entries. The place is held by the drawn entries and not by
  // all items, since only those take up room on the page.
  const drawn = useFirstOnes(items, FIRST_ENTRIES);
  useHeldPlace(list, drawn);
  if (!items.length) return <p class="notice">Nothing here yet.</p>;
  return (
    <ol ref={list} class={styles.list} aria-label="Live feed">
      {drawn.map(item => {
        // An entry that belongs to no side has no team, and so neither crest nor club name. The
        // photo is looked up only for entries with a score.
        const team = item.side && match[`${item.side}Team`];
        return (
          <FeedEntry
            key={item.key}
            item={item}
            isFresh={fresh.has(item.key)}
            photo={item.score ? photoOf(item.raw) : undefined}
            crest={team?.crest}
            club={team ? teamLabel(team) : undefined}
            onReplay={onReplay}
          />
        );
      })}
    </ol>
  );
}
