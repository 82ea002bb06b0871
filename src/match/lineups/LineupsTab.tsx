/*
 * Shows both sides' line-ups as cards, with badges counted from the timeline. The `detail` prop
 * first decides what is drawn: a skeleton while it is undefined, a notice when neither side has a
 * line-up, and otherwise a card for each side that has one. The badge counts are worked out once
 * for both sides and feed the cards as well as the legend.
 */
import { useMemo } from 'preact/hooks';
import { Notice } from '../../core/ui/Notice';
import { Skeleton } from '../../core/ui/Skeleton';
import type { MatchDetail } from '../../domain/clubs/footballRecords';
import { teamLabel } from '../../domain/match/liveEvents';
import type { Match, MatchMark } from '../../domain/match/match';
import { lineupBadgeCounts } from '../lineupBadges/lineupBadgeCounts';
import { playerBadges } from '../lineupBadges/playerBadges';
import { LineupCard } from './LineupCard';
import styles from './LineupsTab.module.css';

interface Props {
  /** With the players' pictures; undefined until it is known. */
  detail?: Pick<MatchDetail, 'lineups'> | null;
  match: Match;
  timeline?: readonly MatchMark[];
}

const SIDES = [
  ['home', 'Home'],
  ['away', 'Away'],
] as const;

export function LineupsTab({ detail, match, timeline }: Props) {
  const lineups = detail?.lineups;
  const badges = useMemo(() => lineupBadgeCounts(lineups, timeline), [lineups, timeline]);
  // Undefined means still loading, while null is a settled answer and falls through to the notice.
  // The hook above must stay ahead of these returns, since hooks have to run in the same order on
  // every render.
  if (detail === undefined) return <Skeleton blocks={[560, 560]} label="Loading line-ups" />;
  if (!lineups?.home && !lineups?.away) {
    return (
      <Notice text="👕 Line-ups are not available for this match yet. They usually appear about an hour before kick-off, for leagues the data source covers." />
    );
  }
  // The legend appears only when some player on either side has a badge to explain.
  const hasBadges = SIDES.some(([side]) =>
    Object.values(badges[side]).some(counters => playerBadges(counters).length > 0),
  );
  return (
    <div class={styles.tab}>
      {SIDES.map(([side, otherwise]) => {
        const team = match[`${side}Team`];
        // One side may be there without the other; its card is then skipped and the other still
        // shows.
        const lineup = lineups[side];
        return (
          lineup && (
            <LineupCard
              key={side}
              side={side}
              team={lineup}
              label={teamLabel(team) || otherwise}
              crest={team?.crest}
              badges={badges[side]}
            />
          )
        );
      })}
      {hasBadges && (
        <p class={styles.legend}>
          ⚽ goal · 🟨 yellow card · 🟥 red card · ⬇ substituted off · ⬆ came on. The free match
          data does not say the minute of a substitution or who is captain.
        </p>
      )}
    </div>
  );
}
