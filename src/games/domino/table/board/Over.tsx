import type { FunctionComponent } from 'preact';
import type { Overlay } from '../../overlay';
import { isHuman } from '../../roomSeats';
import { friends } from '../game/friends';
import type { TableDesk } from '../tableState';
import { t } from '../texts/i18n';
import { openOverlay } from './covered';
import { openPanel } from './panels/openPanel';
import { nameOf } from './people';
import { Closed } from './results/Closed';
import { GameEnd } from './results/GameEnd';
import { RoundEnd } from './results/RoundEnd';
import { useEndShow } from './results/showEnd';

type Piece = FunctionComponent<{ desk: TableDesk }>;

const OVERLAYS: Readonly<Record<Overlay, () => Piece | undefined>> = {
  closed: () => Closed,
  dropVote: () => friends.here?.DropVote,
  roundEnd: () => RoundEnd,
  gameEnd: () => GameEnd,
  gigaVote: () => friends.here?.GigaVote,
};

/** When a table opens, and again should it have failed. */
export const fetchVotes = ({ ctx, nodes, draw }: TableDesk): void => {
  if (ctx.mode === 'local' || friends.here) return;
  void friends.fetch().then(screens => {
    if (screens && nodes.table?.isConnected) draw();
  });
};

/** Who the table waits for: the player's own line, or somebody else's. */
const bannerOf = (desk: TableDesk): string | null => {
  const { snapshot, room, mySeat } = desk.state;
  if (snapshot!.offline) return t('reconnecting');
  if (room!.phase === 'closed') return null;
  const gone = room!.seats.findIndex(
    (player, seat) => isHuman(player) && seat !== mySeat && !player.connected,
  );
  if (gone < 0 || room!.dropVote) return null;
  return t('dropped_wait', { name: nameOf(desk, gone) });
};

/** What lies over the table: results, votes, the two panels to read, and news of the line. */
export function Over({ desk }: { desk: TableDesk }) {
  useEndShow(desk);
  const { panel } = desk.state;
  const overlay = openOverlay(desk);
  const Shown = overlay ? OVERLAYS[overlay]() : openPanel(desk);
  const banner = bannerOf(desk);
  return (
    <>
      {Shown && <Shown key={overlay ?? panel} desk={desk} />}
      {banner && (
        <p class="dm-banner" role="status">
          {banner}
        </p>
      )}
    </>
  );
}
