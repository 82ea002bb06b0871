import { pageNow } from '../../core/page/pageClock';
import { Notice } from '../../core/ui/Notice';
import type { Match } from '../../domain/match/match';
import { startsIn } from '../../domain/people/follows';
import { FixtureRow } from '../LeagueChips';
import styles from './ClubMatches.module.css';
import { matchDay } from './formats';

interface ListProps {
  title: string;
  matches: readonly Match[];
  /** Says how far away they are. */
  isAhead?: boolean;
  onOpen(match: Match): void;
}

function MatchList({ title, matches, isAhead, onOpen }: ListProps) {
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
              {isAhead && <small>{startsIn(match.utcDate, pageNow())}</small>}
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
  onOpen(match: Match): void;
}

export function ClubMatches({ upcoming, results, onOpen }: Props) {
  if (!upcoming.length && !results.length) {
    return (
      <Notice
        icon="📅"
        text="No matches saved for this club yet. They appear after the next fixtures update."
      />
    );
  }
  return (
    <div class={styles.lists}>
      <MatchList title="Upcoming" matches={upcoming} isAhead onOpen={onOpen} />
      <MatchList title="Results" matches={results} onOpen={onOpen} />
    </div>
  );
}
