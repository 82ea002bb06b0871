import { useClock } from '../../core/page/useNow';
import { Notice } from '../../core/ui/Notice';
import { Skeleton } from '../../core/ui/Skeleton';
import type { Match } from '../../domain/match/match';
import { matchTime } from '../../domain/match/matchStates';
import { startsIn } from '../../domain/people/follows';
import { FixtureRow } from '../LeagueChips';
import styles from './ClubMatches.module.css';
import { matchDay } from './formats';

interface ListProps {
  title: string;
  matches: readonly Match[];
  onOpen(match: Match): void;
}

function MatchList({ title, matches, onOpen }: ListProps) {
  const now = useClock();
  if (!matches.length) return null;
  return (
    <section class={styles.list}>
      <h3>
        {title} <small>{matches.length}</small>
      </h3>
      <ul class="card">
        {matches.map(match => (
          <li key={match.id}>
            <p>
              <time dateTime={match.utcDate}>{matchDay(match.utcDate)}</time>
              {/* The row itself says when a match has begun. */}
              {matchTime(match) > now && <small>{startsIn(match.utcDate, now)}</small>}
            </p>
            <FixtureRow match={match} onOpen={onOpen} />
          </li>
        ))}
      </ul>
    </section>
  );
}

interface Props {
  upcoming: readonly Match[];
  /** The latest first. */
  results: readonly Match[];
  /** There may be more of them. */
  isPartial: boolean;
  onOpen(match: Match): void;
}

export function ClubMatches({ upcoming, results, isPartial, onOpen }: Props) {
  if (!upcoming.length && !results.length && !isPartial) {
    return (
      <Notice
        icon="📅"
        text="No matches saved for this club yet. They appear after the next fixtures update."
      />
    );
  }
  return (
    <div class={styles.lists}>
      <MatchList title="Upcoming" matches={upcoming} onOpen={onOpen} />
      <MatchList title="Results" matches={results} onOpen={onOpen} />
      {isPartial && <Skeleton blocks={[228]} label="Loading more matches" />}
    </div>
  );
}
