import { pageNow } from '../../core/page/pageClock';
import { ClubBadge } from '../../core/ui/ClubBadge';
import type { Match, TeamRef } from '../../domain/match/match';
import { shownScore } from '../../domain/match/matchStates';
import { teamShortName } from '../../domain/match/teamShortName';
import { TeamLink } from '../../football/TeamLink';
import light from '../matchLight.module.css';
import styles from './SheetHead.module.css';

interface Props {
  match: Match;
  onGo(): void;
}

export function SheetHead({ match, onGo }: Props) {
  const score = shownScore(match, pageNow());
  return (
    <div class={`${light.light} ${styles.head}`}>
      <Team team={match.homeTeam} onGo={onGo} />
      <p class={styles.score}>{score ? `${score.h} – ${score.a}` : 'VS'}</p>
      <Team team={match.awayTeam} onGo={onGo} />
    </div>
  );
}

function Team({ team, onGo }: { team: TeamRef; onGo(): void }) {
  const name = teamShortName(team);
  return (
    <TeamLink id={team.id} name={name} onGo={onGo} className={light.team}>
      <ClubBadge src={team.crest} id={team.id} name={name} mute size={56} />
      <span>{name}</span>
    </TeamLink>
  );
}
