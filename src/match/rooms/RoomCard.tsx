import { ClubBadge } from '../../core/ui/ClubBadge';
import { LiveMinute } from '../../core/ui/LiveMinute';
import { PageLink } from '../../core/ui/PageLink';
import { leagueById } from '../../domain/match/leagues';
import type { TeamRef } from '../../domain/match/match';
import {
  isCalledOff,
  isLive,
  matchLeagueId,
  shownScore,
  statusNews,
} from '../../domain/match/matchStates';
import { teamShortName } from '../../domain/match/teamShortName';
import { formatCountdown } from '../../domain/rooms/roomWindow';
import { useClubColors } from '../../football/useClubColors';
import type { RoomEntry } from './listRooms';
import styles from './RoomCard.module.css';

interface Props extends RoomEntry {
  now: number;
}

/** Leads into one room, under the light of its two clubs. */
export function RoomCard({ match, window, now }: Props) {
  const { home, away } = useClubColors(match);
  const isOn = isLive(match, now);
  const leagueId = matchLeagueId(match);
  const score = shownScore(match, now);
  return (
    <PageLink to={`room/${leagueId}/${match.id}`} class={styles.card}>
      <div class={styles.head} data-state={window.state}>
        <span class="kicker">{leagueById(leagueId)?.name}</span>
        {isOn ? (
          <span class="pill live">
            LIVE <LiveMinute match={match} />
          </span>
        ) : (
          <span class="pill">{chipText({ match, window })}</span>
        )}
      </div>
      <div class={styles.teams} style={{ '--home': home, '--away': away }}>
        <Team team={match.homeTeam} />
        <b class={styles.score}>{score ? `${score.h} – ${score.a}` : 'vs'}</b>
        <Team team={match.awayTeam} />
      </div>
    </PageLink>
  );
}

const chipText = ({ match, window: { state, untilOpen = 0 } }: RoomEntry): string | null => {
  switch (state) {
    case 'early':
      return isCalledOff(match) ? statusNews(match) : `⏳ opens in ${formatCountdown(untilOpen)}`;
    case 'open':
      return '💬 open';
    default:
      return '🔒 closed';
  }
};

function Team({ team }: { team: TeamRef }) {
  const name = teamShortName(team);
  return (
    <span class={styles.team}>
      <ClubBadge src={team.crest} id={team.id} name={name} size={36} />
      {name}
    </span>
  );
}
