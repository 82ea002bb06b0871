import { ClubBadge } from '../../core/ui/ClubBadge';
import { PageLink } from '../../core/ui/PageLink';
import type { Match, Side, TeamRef } from '../../domain/match';
import { scorerMarks } from '../../domain/matchStates';
import { surnameOf } from '../../domain/rivalries';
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
      orPlain
      aria-label={`Open ${name} club page`}
      onClick={event => event.stopPropagation()}
    >
      {/* The name stands below it. */}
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
export function Teams({ match, score, crestSize }: Props) {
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
}

export function Scorers({ goals }: { goals: CardGoals }) {
  return (
    // biome-ignore lint/a11y/useSemanticElements: a fieldset is for what can be filled in.
    <div class="mcard-scorers" role="group" aria-label="Goal scorers">
      {(['home', 'away'] as const).map(side => (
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
