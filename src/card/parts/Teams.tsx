import { useMemo, useState } from 'preact/hooks';
import { ClubBadge } from '../../core/ui/ClubBadge';
import { PageLink } from '../../core/ui/PageLink';
import { steady } from '../../core/ui/steady';
import { useStill } from '../../core/ui/useStill';
import { type Match, SIDES, type Side, type TeamRef } from '../../domain/match/match';
import { scorerMarks } from '../../domain/match/matchStates';
import { surnameOf } from '../../domain/match/rivalries';
import type { CardGoals } from '../MatchCard';
import { fitWords, teamName } from './teamName';

interface TeamProps {
  team: TeamRef;
  side: Side;
  size: number;
}

function Team({ team, side, size }: TeamProps) {
  const name = teamName(team);
  return (
    <PageLink
      class={`mcard-team ${side}`}
      to={`clubs/${encodeURIComponent(team.id)}`}
      aria-label={`Open ${name} club page`}
      onClick={event => event.stopPropagation()}
    >
      {/* The name is below the crest. */}
      <span aria-hidden="true">
        <ClubBadge src={team.crest} id={team.id} name={team.name} size={size} />
      </span>
      <span class="mcard-name" dir="auto" style={fitWords(name)}>
        {name}
      </span>
    </PageLink>
  );
}

interface Props {
  match: Match;
  score: { h: number; a: number } | null;
  crestSize: number;
}

/** The two clubs with the score, or "VS", between them. */
export const Teams = steady(function Teams({ match, score, crestSize }: Props) {
  return (
    <div class="mcard-teams">
      <Team team={match.homeTeam} side="home" size={crestSize} />
      {score ? (
        <b class="mcard-score numbers">{`${score.h}–${score.a}`}</b>
      ) : (
        <b class="mcard-vs">VS</b>
      )}
      <Team team={match.awayTeam} side="away" size={crestSize} />
    </div>
  );
});

interface ScorersProps {
  goals: CardGoals;
  score: { h: number; a: number };
}

/** After the last touch. */
const REST_MS = 4000;

/** Who scored, a column for each side. Its height follows the score, which is known before the names are. */
export function Scorers(props: ScorersProps) {
  // Room is kept for names that come late; when they are known at once, they take what they need.
  const [isEarly] = useState(!props.goals.length);
  const most = Math.max(props.score.h, props.score.a);
  // Another goal takes another line, and moves all cards below.
  const newest = useMemo(() => ({ goals: props.goals, lines: most }), [props.goals, most]);
  const { goals, lines } = useStill(newest, { restMs: REST_MS });
  if (!lines) return null;
  return (
    // biome-ignore lint/a11y/useSemanticElements: a fieldset is for what can be filled in.
    <div
      class="mcard-scorers"
      role="group"
      aria-label="Goal scorers"
      aria-hidden={!goals.length}
      style={{ '--lines': isEarly ? lines : undefined }}
    >
      {SIDES.map(side => (
        <ul key={side} class={side}>
          {scorerMarks(goals, side).map(({ name, marks }) => (
            <li key={name}>
              ⚽ <span dir="auto">{surnameOf(name)}</span> {marks.join(', ')}
            </li>
          ))}
        </ul>
      ))}
    </div>
  );
}
