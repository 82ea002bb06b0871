import type { FriendLeague } from '../../core/stores/boardStore';
import { AvatarByName } from '../../core/ui/Avatar';
import { Notice } from '../../core/ui/Notice';
import { Skeleton } from '../../core/ui/Skeleton';
import { counted } from '../../domain/base/counted';
import { focusIt } from './focusIt';

const FACES = 3;

interface Props {
  leagues: readonly FriendLeague[] | undefined;
  /** The league that was just closed. */
  closed: string | undefined;
  onOpen(code: string): void;
}

/** The person's friends' leagues, each with a few of its members' faces. */
export function LeagueList({ leagues, closed, onOpen }: Props) {
  if (!leagues) return <Skeleton blocks={[72, 72]} label="Loading your leagues" />;
  if (!leagues.length) {
    return <Notice icon="👥" text="No leagues yet. Make one and send the code to your friends." />;
  }
  return (
    <ul class="league-list">
      {leagues.map(({ code, name, members }) => (
        <li key={code}>
          <button
            type="button"
            class="card league-row"
            ref={code === closed ? focusIt : undefined}
            onClick={() => onOpen(code)}
          >
            <span class="league-faces" aria-hidden="true">
              {members.slice(0, FACES).map(member => (
                <AvatarByName key={member} name={member} size={34} />
              ))}
            </span>
            <span class="league-about">
              <b>
                <bdi>{name}</bdi>
              </b>
              <small>{`${counted(members.length, 'player')} · code ${code}`}</small>
            </span>
            <span class="league-arrow" aria-hidden="true">
              ›
            </span>
          </button>
        </li>
      ))}
    </ul>
  );
}
