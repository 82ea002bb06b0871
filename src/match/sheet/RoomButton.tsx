import { useNow } from '../../core/page/useNow';
import { PageLink } from '../../core/ui/PageLink';
import type { Match } from '../../domain/match/match';
import { isCalledOff, matchLeagueId } from '../../domain/match/matchStates';
import { formatCountdown, roomWindow } from '../../domain/rooms/roomWindow';

interface Props {
  match: Match;
  onGo(): void;
}

/** Leads into the match's room, and says whether anybody can talk there yet. */
export function RoomButton({ match, onGo }: Props) {
  const { state, untilOpen = 0 } = roomWindow(match, useNow());
  const texts = {
    open: '💬 Join the match room',
    early: `💬 Match room opens in ${formatCountdown(untilOpen)}`,
    closed: '💬 Match room (closed, read only)',
  };
  return (
    <PageLink
      to={`room/${matchLeagueId(match)}/${match.id}`}
      class={`btn wide ${state === 'open' ? 'primary' : ''}`}
      onClick={onGo}
    >
      {texts[isCalledOff(match) ? 'closed' : state]}
    </PageLink>
  );
}
