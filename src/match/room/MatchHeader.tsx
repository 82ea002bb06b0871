import { useEffect, useRef, useState } from 'preact/hooks';
import { kickOffText } from '../../card/parts/kickOffText';
import { pageNow } from '../../core/page/pageClock';
import { BigCountdown } from '../../core/ui/BigCountdown';
import { ClubBadge } from '../../core/ui/ClubBadge';
import { LiveMinute } from '../../core/ui/LiveMinute';
import { liveWatcher } from '../../core/ui/liveWatcher';
import { clamp } from '../../domain/base/clamp';
import { leagueById } from '../../domain/match/leagues';
import {
  type Match,
  type MatchMark,
  SIDES,
  type Side,
  type TeamRef,
} from '../../domain/match/match';
import {
  isFinished,
  isLive,
  isStale,
  shownScore,
  statusNews,
} from '../../domain/match/matchStates';
import { estimatedMinute } from '../../domain/match/matchTimes';
import { teamShortName } from '../../domain/match/teamShortName';
import { TeamLink } from '../../football/TeamLink';
import light from '../matchLight.module.css';
import { type ScorerLine, scorersBySide } from '../scorersBySide';
import styles from './MatchHeader.module.css';

interface Props {
  match: Match;
  timeline?: readonly MatchMark[];
  /** The side that has just scored, which is lit up for a moment. */
  scoring?: Side | null;
  onBack(): void;
}

/** From here on, in px below the top of the screen, the big score is cut off. */
const SCORE_ENDS = 98;

/** Both clubs and the score, which stays in a slim bar at the top when this is scrolled away. */
export function MatchHeader({ match, timeline, scoring, onBack }: Props) {
  const { homeTeam, awayTeam, matchday } = match;
  const league = match.competition?.name ?? leagueById(match.leagueId)?.name ?? 'Match';
  const isOn = isLive(match, pageNow());
  const score = shownScore(match, pageNow());
  const sight = useRef<HTMLElement>(null);
  const [isSlim, setSlim] = useState(false);
  useEffect(
    () => liveWatcher.watch(sight.current, isNear => setSlim(!isNear), `-${SCORE_ENDS}px 0px 0px`),
    [],
  );
  return (
    <section
      class={styles.head}
      aria-label="Match header"
      data-live={isOn || undefined}
      data-slim={isSlim || undefined}
      data-scoring={scoring || undefined}
    >
      <h1 class="visually-hidden">
        {teamShortName(homeTeam)} v {teamShortName(awayTeam)}
      </h1>
      <div class={styles.bar}>
        <button type="button" class="icon-btn" aria-label="Back" onClick={onBack}>
          ←
        </button>
        <p class={styles.slim} aria-hidden="true">
          <ClubBadge
            src={homeTeam.crest}
            id={homeTeam.id}
            name={teamShortName(homeTeam)}
            size={30}
          />
          <b>{score ? `${score.h}–${score.a}` : 'VS'}</b>
          <ClubBadge
            src={awayTeam.crest}
            id={awayTeam.id}
            name={teamShortName(awayTeam)}
            size={30}
          />
          <small>{isOn ? <LiveMinute match={match} /> : endText(match)}</small>
        </p>
      </div>
      <div class={`${light.light} ${styles.stage}`}>
        <p class={styles.when}>
          <b class="kicker">
            {league}
            {matchday && ` · MD ${matchday}`}
          </b>
          <time dateTime={match.utcDate}>{kickOffText(match)}</time>
        </p>
        <div class={styles.teams}>
          <Team team={homeTeam} />
          <div>
            <i ref={sight} class={styles.sight} />
            {score ? (
              <p class={styles.score} role="img" aria-label={`Score ${score.h} to ${score.a}`}>
                <b key={`h${score.h}`}>{score.h}</b>–<b key={`a${score.a}`}>{score.a}</b>
              </p>
            ) : (
              <p class={styles.versus}>VS</p>
            )}
            <Status match={match} />
          </div>
          <Team team={awayTeam} />
        </div>
        {timeline || !score ? <Scorers timeline={timeline} /> : <ScorersToCome {...score} />}
        {isOn && <Progress match={match} />}
      </div>
    </section>
  );
}

function Team({ team }: { team: TeamRef }) {
  const name = teamShortName(team);
  return (
    <TeamLink id={team.id} name={name} className={`${light.team} ${styles.team}`}>
      <ClubBadge src={team.crest} id={team.id} name={name} size={56} />
      {/* The crest has already said the name. */}
      <span aria-hidden="true">{name}</span>
    </TeamLink>
  );
}

const BREAKS: readonly string[] = ['PAUSED', 'HALFTIME'];

const endText = (match: Match): string | null => (isFinished(match) ? 'FT' : statusNews(match));

function Status({ match }: { match: Match }) {
  const { status } = match;
  if (isLive(match, pageNow())) {
    return (
      <p class={styles.status}>
        {!BREAKS.includes(status) && <i class={styles.dot} />}
        <LiveMinute match={match} />
      </p>
    );
  }
  const text = endText(match) ?? (isStale(match, pageNow()) && 'Final result not in yet');
  if (text) return <p class={styles.status}>{text}</p>;
  return <BigCountdown to={match.utcDate} label="" doneText="Starting…" compact />;
}

function Scorers({ timeline }: Pick<Props, 'timeline'>) {
  const scorers = scorersBySide(timeline);
  if (!scorers.home.length && !scorers.away.length) return null;
  return (
    <section class={styles.scorers} aria-label="Scorers">
      {SIDES.map(side => (
        <ul key={side}>
          {scorers[side].map(line => (
            <Scorer key={`${line.og}${line.name}`} {...line} />
          ))}
        </ul>
      ))}
    </section>
  );
}

/** Holds the scorers' place until their names are there. */
function ScorersToCome({ h, a }: { h: number; a: number }) {
  if (!h && !a) return null;
  return (
    <div class={styles.scorers} aria-hidden="true">
      {[h, a].map((goals, side) => (
        <ul key={side}>
          {Array.from({ length: goals }, (_, goal) => (
            <li key={goal}>&nbsp;</li>
          ))}
        </ul>
      ))}
    </div>
  );
}

function Scorer({ name, og, marks }: ScorerLine) {
  return (
    <li>
      ⚽ <bdi>{name}</bdi>
      {og && ' (og)'} {marks.join(', ')}
    </li>
  );
}

const FULL = 90;

function Progress({ match }: { match: Match }) {
  const played = Number(match.minute) || estimatedMinute(match.utcDate, pageNow()) || 0;
  const minute = clamp(played, 0, FULL);
  return (
    <div
      class={styles.progress}
      role="progressbar"
      aria-label="Match minute"
      aria-valuemin={0}
      aria-valuemax={FULL}
      aria-valuenow={minute}
      style={{ '--part': minute / FULL }}
    />
  );
}
