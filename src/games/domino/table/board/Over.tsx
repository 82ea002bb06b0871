import type { FunctionComponent } from 'preact';
import type { Overlay } from '../../overlay';
import { isHuman } from '../../roomSeats';
import type { SeatIndex } from '../../types';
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

/** Called when a table opens, and again if that failed. */
export const fetchVotes = ({ ctx, nodes, draw }: TableDesk): void => {
  if (ctx.mode === 'local' || friends.here) return;
  void friends.fetch().then(screens => {
    if (screens && nodes.table?.isConnected) draw();
  });
};

interface News {
  text: string;
  /** Whom it is about: it appears beside them. */
  seat: SeatIndex;
}

/** Whom the table is waiting for: the player, whose connection is lost, or somebody else. */
const newsOf = (desk: TableDesk): News | null => {
  const { snapshot, room, mySeat, viewSeat } = desk.state;
  if (snapshot!.offline) return { text: t('reconnecting'), seat: Math.max(0, viewSeat) };
  if (room!.phase === 'closed') return null;
  const gone = room!.seats.findIndex(
    (player, seat) => isHuman(player) && seat !== mySeat && !player.connected,
  );
  if (gone < 0 || room!.dropVote) return null;
  return { text: t('dropped_wait', { name: nameOf(desk, gone) }), seat: gone };
};

/** What lies over the table: results, votes, the two panels to read, and news of lost connections. */
export function Over({ desk }: { desk: TableDesk }) {
  useEndShow(desk);
  const { panel } = desk.state;
  const overlay = openOverlay(desk);
  const Shown = overlay ? OVERLAYS[overlay]() : openPanel(desk);
  const news = newsOf(desk);
  return (
    <>
      {Shown && <Shown key={overlay ?? panel} desk={desk} />}
      {news && (
        <p key={news.seat} class="dm-banner" role="status" data-seat={news.seat}>
          {news.text}
        </p>
      )}
    </>
  );
}
