import { pageNow } from '../../../core/page/pageClock';
import { ClubBadge } from '../../../core/ui/ClubBadge';
import { LiveMinute } from '../../../core/ui/LiveMinute';
import type { TeamOutcome } from '../../../domain/clubs/clubs';
import type { Match, TeamRef } from '../../../domain/match/match';
import { fullTimeScore, isLive, matchTime } from '../../../domain/match/matchStates';
import { timeAgo } from '../../../domain/match/matchTimes';
import { shortName } from '../../../domain/match/shortName';
import { startsIn } from '../../../domain/people/follows';
import { useClubColors } from '../../../football/useClubColors';
import { matchDateTime } from '../formats';
import styles from './MatchPosts.module.css';
import { MatchVs, Post, PostHead } from './Post';

interface Props {
  match: Match;
  onOpen(match: Match): void;
}

/** Pinned above all others. */
export function NextMatchPost({ match, venue, onOpen }: Props & { venue?: string | null }) {
  const { home, away } = useClubColors(match);
  const about = [matchDateTime(match.utcDate), venue, match.competition?.name];
  // An alert of a goal leads here: whoever taps it must find the score.
  const score = isLive(match, pageNow()) ? fullTimeScore(match) : null;
  return (
    <Post class={styles.next} style={{ '--home': home, '--away': away }}>
      {score ? (
        <h3>
          📌 On now · <LiveMinute match={match} />
        </h3>
      ) : (
        <h3>{`📌 Next match · ${startsIn(match.utcDate, pageNow())}`}</h3>
      )}
      <MatchVs match={match} score={score ? `${score.h} – ${score.a}` : undefined} />
      <p>{about.filter(Boolean).join(' · ')}</p>
      <button type="button" class="btn wide" onClick={() => onOpen(match)}>
        Form, table &amp; rivalry
      </button>
    </Post>
  );
}

const nameOf = ({ name, short }: TeamRef): string => shortName(name, short);

function SmallBadge({ team }: { team: TeamRef }) {
  return <ClubBadge src={team.crest} id={team.id} name={nameOf(team)} mute size={20} />;
}

interface SoonProps {
  matches: readonly Match[];
  onOpen(match: Match): void;
  onAll(): void;
}

export function ComingUpPost({ matches, onOpen, onAll }: SoonProps) {
  return (
    <Post>
      <PostHead label="Coming up" />
      <ul class={styles.soon}>
        {matches.map(match => (
          <li key={match.id}>
            <button type="button" onClick={() => onOpen(match)}>
              <small>{matchDateTime(match.utcDate)}</small>
              <span>
                <SmallBadge team={match.homeTeam} />
                {nameOf(match.homeTeam)}
                <small>vs</small>
                {nameOf(match.awayTeam)}
                <SmallBadge team={match.awayTeam} />
              </span>
            </button>
          </li>
        ))}
      </ul>
      <button type="button" class="btn wide" onClick={onAll}>
        All fixtures
      </button>
    </Post>
  );
}

const RESULTS = { W: 'Win', D: 'Draw', L: 'Defeat' } as const;

export function ResultPost({ match, outcome, onOpen }: Props & { outcome: TeamOutcome }) {
  const score = fullTimeScore(match)!;
  return (
    <Post>
      <PostHead label="Full time" time={timeAgo(matchTime(match), pageNow())} />
      <MatchVs match={match} score={`${score.h} – ${score.a}`} />
      <div class={styles.result}>
        <span data-result={outcome.result}>{RESULTS[outcome.result]}</span>
        <button type="button" class="btn small" onClick={() => onOpen(match)}>
          Match details
        </button>
      </div>
    </Post>
  );
}
