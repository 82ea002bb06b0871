import type { Services } from '../../core/services';
import { ActionButton } from '../../core/ui/ActionButton';
import { LoadFailed } from '../../core/ui/LoadFailed';
import { Skeleton } from '../../core/ui/Skeleton';
import { ACTIVE_LEAGUES } from '../../domain/match/leagues';
import { OWNER_NAME } from '../../domain/people/owner';
import { roomOffFor } from '../../domain/rooms/roomWindow';
import { Dock } from '../ui/Dock';
import { SwitchList, SwitchRow } from '../ui/SwitchList';
import { useAnswer } from '../ui/useAnswer';
import { useStored } from '../ui/useStored';

interface Props {
  services: Pick<Services, 'room'>;
  name?: string;
}

/** Where the match rooms of whole leagues are switched off, and on again. */
export default function AdminRooms({ services: { room }, name = OWNER_NAME }: Props) {
  const { value: switches, hasFailed, retry } = useStored(room.subscribeLeagues);
  const [answer, say] = useAnswer();

  const toggle = async (league: { id: number; name: string }, off: boolean): Promise<void> => {
    say('');
    try {
      await room.setLeagueOff(league.id, off, name);
      say(`${league.name}: rooms ${off ? 'off' : 'on'}.`);
    } catch (error) {
      say('Could not save. Sign in securely and try again.', 'bad', error);
    }
  };

  return (
    <>
      <header class="page-head">
        <h1>💬 Room settings</h1>
        <p>
          Switch the match rooms off for a whole league (for example while you are not able to watch
          them). Rooms of switched-off leagues disappear from the lists and show as closed.
        </p>
      </header>
      {hasFailed && <LoadFailed text="Could not load." onRetry={retry} />}
      {!switches && !hasFailed && <Skeleton blocks={Array(8).fill(48)} label="Loading leagues" />}
      {switches && (
        <SwitchList label="Leagues">
          {ACTIVE_LEAGUES.map(league => {
            const isOff = roomOffFor(switches, league.id);
            const word = isOff ? 'Switch on' : 'Switch off';
            return (
              <SwitchRow
                key={league.id}
                name={league.name}
                state={isOff ? '🔒 rooms off' : '💬 rooms on'}
                isOff={isOff}
              >
                <ActionButton
                  class="btn small"
                  aria-pressed={!isOff}
                  aria-label={`${word} rooms for ${league.name}`}
                  onAct={() => toggle(league, !isOff)}
                >
                  {word}
                </ActionButton>
              </SwitchRow>
            );
          })}
        </SwitchList>
      )}
      <Dock answer={answer} />
    </>
  );
}
