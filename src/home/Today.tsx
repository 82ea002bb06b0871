import { ClubBadge } from '../core/ui/ClubBadge';
import { LiveMinute } from '../core/ui/LiveMinute';
import { Skeleton } from '../core/ui/Skeleton';
import type { Match } from '../domain/match';
import {
  canPredict,
  fullTimeScore,
  isFinished,
  isLive,
  isStale,
  matchTime,
  todaysMatches,
} from '../domain/matchStates';
import { MATCH_SPAN_MS } from '../domain/roomWindow';
import { teamLabel } from '../domain/teamLabel';
import type { Choice, PredictionRecord, Predictions, UserRecord } from '../domain/user';
import './Today.css';

const LISTED = 5;
const NOT_PLAYED: readonly string[] = ['POSTPONED', 'CANCELLED', 'SUSPENDED', 'AWARDED'];

const timeFormat = new Intl.DateTimeFormat(undefined, { hour: 'numeric', minute: '2-digit' });

const pickName = ({ homeTeam, awayTeam }: Match, choice: Choice | undefined): string => {
  if (choice === 'D') return 'Draw';
  return teamLabel(choice === 'L' ? awayTeam : homeTeam);
};

/** What the person made of a match, or can still do. */
function PickChip({ match, pick }: { match: Match; pick: PredictionRecord | undefined }) {
  if (pick?.confirmed)
    return <span class="today-pick">{`🔒 ${pickName(match, pick.choice)}`}</span>;
  if (!canPredict(match, pick)) {
    return <span class="today-pick">{pick?.choice ? 'Not locked' : 'No pick'}</span>;
  }
  return <span class="today-pick open">{pick?.choice ? 'Lock it' : 'Pick'}</span>;
}

function Row({ match, pick }: { match: Match; pick: PredictionRecord | undefined }) {
  const { homeTeam, awayTeam } = match;
  const score = fullTimeScore(match);
  return (
    <li>
      <a class="today-match" href={`#/predict?m=${encodeURIComponent(match.id)}`}>
        {isLive(match) ? (
          <LiveMinute match={match} className="today-time live" />
        ) : (
          <time class="today-time" dateTime={match.utcDate}>
            {timeFormat.format(matchTime(match))}
          </time>
        )}
        <span class="today-crests" aria-hidden="true">
          <ClubBadge src={homeTeam.crest} id={homeTeam.id} name={homeTeam.name} size={26} />
          <ClubBadge src={awayTeam.crest} id={awayTeam.id} name={awayTeam.name} size={26} />
        </span>
        <b dir="auto">
          {`${teamLabel(homeTeam)} ${score ? `${score.h}–${score.a}` : '–'} ${teamLabel(awayTeam)}`}
        </b>
        <PickChip match={match} pick={pick} />
      </a>
    </li>
  );
}

/** Why it is worth coming back today. */
const outlook = (matches: readonly Match[], picks: Predictions): string => {
  const open = matches.filter(match => canPredict(match, picks[match.id])).length;
  if (open) return open === 1 ? '1 match is still open' : `${open} matches are still open`;
  const locked = matches.filter(({ id }) => picks[id]?.confirmed);
  if (!locked.length) return '';
  const last = Math.max(...locked.map(matchTime)) + MATCH_SPAN_MS;
  return `All picked. Your results are in by about ${timeFormat.format(last)}`;
};

interface Props {
  /** Undefined while they load. */
  matches: readonly Match[] | undefined;
  user: UserRecord;
}

/** What is still played today, and how the person stands with it. */
export function Today({ matches, user }: Props) {
  if (!matches) return <Skeleton blocks={[300]} />;
  const today = todaysMatches(matches).filter(
    match => !isFinished(match) && !isStale(match) && !NOT_PLAYED.includes(match.status),
  );
  if (!today.length) return null;
  const picks = user.predictions ?? {};
  return (
    <section class="card today" aria-label="Today">
      <h2>Today</h2>
      <ul>
        {today.slice(0, LISTED).map(match => (
          <Row key={match.id} match={match} pick={picks[match.id]} />
        ))}
      </ul>
      <p class="muted">{outlook(today, picks)}</p>
    </section>
  );
}
