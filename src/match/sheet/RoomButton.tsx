import { PageLink } from '../../core/ui/PageLink';
import { useNow } from '../../core/useNow';
import type { Match } from '../../domain/match';
import { matchLeagueId } from '../../domain/matchStates';
import { formatCountdown, roomWindow } from '../../domain/roomWindow';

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
      {texts[state]}
    </PageLink>
  );
}
