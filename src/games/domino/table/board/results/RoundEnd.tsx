/*
 * Shows how a round ended: one row per hand and, unless it was a tie, the lines that lead from the
 * raw pips to the points. useRoundCount sets the pace. RoundEnd cuts its tile list to those
 * counted so far and hands that list to each row, which works out its own sum and highlight from
 * it. Once the stage is 'done', the numbers come from the result itself and no longer from the
 * running count.
 */
import { roundScore } from '../../../round';
import { countPips } from '../../../roundCount';
import { seatColor } from '../../../seatPlaces';
import { pipsOf } from '../../../tiles';
import type { RoundResult, SeatIndex, Tile as TileIndex } from '../../../types';
import { Panel } from '../../panels/Panel';
import { Avatar } from '../../players/Avatar';
import type { TableDesk } from '../../tableState';
import { t } from '../../texts/i18n';
import { Tile } from '../../tiles/Tile';
import { fullNameOf, nameOf, roundFrom, scoresLine } from '../people';
import { useNextPicture } from '../useNextPicture';
import { Continue } from './Answers';
import { CountUp } from './CountUp';
import { useRoundCount } from './useRoundCount';

/**
 * A tie is titled as blocked, whatever its type says.
 */
const titleOf = (desk: TableDesk, { type, tie, winner }: RoundResult): string =>
  type === 'domino' && !tie ? t('domino_out', { name: nameOf(desk, winner) }) : t('blocked');

/**
 * Null leaves the line out: a domino win already names the winner in the title.
 */
const subTitleOf = (desk: TableDesk, { type, tie, winner }: RoundResult): string | null => {
  if (tie) return t('blocked_tie');
  return type === 'blocked' ? t('blocked_winner', { name: fullNameOf(desk, winner) }) : null;
};

interface RowProps {
  desk: TableDesk;
  seat: SeatIndex;
  result: RoundResult;
  /** Tiles of the whole table that have been counted. */
  counted: { seat: SeatIndex; tile: TileIndex }[];
  /**
   * Ends the highlight of the newest tile and switches the sum to the result's total.
   */
  isDone: boolean;
}

/** One player's tiles, and what they come to. */
function HandRow({ desk, seat, result, counted, isDone }: RowProps) {
  const { room, viewSeat } = desk.state;
  const color = seatColor(room!, seat, viewSeat);
  // False for the first frame, when plain tile frames stand in for the drawn tiles.
  const isDrawn = useNextPicture();
  // The tile counted last; it carries the "+pips" badge and its owner's row gets the 'counting'
  // look. Undefined before the first tile and after the last stage.
  const newest = isDone ? undefined : counted.at(-1);
  const isWinner = seat === result.winner;
  const looks = ['dm-hrow', isWinner && 'win', newest?.seat === seat && 'counting'];
  // The winner's total stands from the start, while the other sums grow with each counted tile
  // until isDone.
  const sum = isDone || isWinner ? result.totals[seat] : countPips(counted, seat);
  return (
    <li class={looks.filter(Boolean).join(' ')} style={{ '--col': color }}>
      <Avatar seat={room!.seats[seat]!} color={color} />
      <div>
        <span class="name">{nameOf(desk, seat)}</span>
        <div class="tiles">
          {result.hands[seat]!.map(tile => (
            <span key={tile}>
              {isDrawn ? (
                <Tile
                  tile={tile}
                  upright
                  look={counted.some(other => other.tile === tile) ? 'shown' : undefined}
                />
              ) : (
                <span class="dm-tile" />
              )}
              {newest?.tile === tile && <b class="plus">+{pipsOf(tile)}</b>}
            </span>
          ))}
        </div>
      </div>
      <b class="sum">{sum}</b>
    </li>
  );
}

/** How a round ended: every hand, and what the winner's side gets for it. */
export function RoundEnd({ desk }: { desk: TableDesk }) {
  // An onlooker's viewSeat is below 0, so the rows start from seat 0 for them.
  const { room, viewSeat, tally, shownEnd } = desk.state;
  const result = room!.round!.result!;
  // showEnd sets shownEnd only after a count on the board has finished. If the tally has that same
  // key, these tiles were counted there, and the panel starts at 'done' without counting again.
  const { tiles, shown, stage } = useRoundCount(desk, result, tally?.key === shownEnd);
  const counted = tiles.slice(0, shown);
  // The lines below the hands stay in the markup and lose their 'unseen' class stage by stage: the
  // rounded score from 'rounded' on, the points from 'total' on. In 'total' the points run up, in
  // 'done' they stand as a plain number.
  const isDone = stage === 'done';
  const subTitle = subTitleOf(desk, result);
  return (
    <Panel
      title={titleOf(desk, result)}
      look={isDone ? 'result' : 'result dm-counting'}
      foot={<Continue desk={desk} next="next_round" />}
    >
      {subTitle && <p class="dm-sub">{subTitle}</p>}
      <ul class="dm-results">
        {roundFrom(Math.max(0, viewSeat), room!.seats.length).map(seat => (
          <HandRow
            key={seat}
            desk={desk}
            seat={seat}
            result={result}
            counted={counted}
            isDone={isDone}
          />
        ))}
      </ul>
      {!result.tie && (
        <dl class="dm-lines">
          <div>
            <dt>{t('raw_total')}</dt>
            <dd>{isDone ? result.raw : countPips(counted)}</dd>
          </div>
          <div class={stage === 'tiles' ? 'unseen' : undefined}>
            <dt>{t('rounded')}</dt>
            <dd>{roundScore(result.raw)}</dd>
          </div>
          <div class={stage === 'total' || isDone ? 'total' : 'total unseen'}>
            <dt>{scoresLine(desk, result.side!)}</dt>
            <dd>{stage === 'total' ? <CountUp to={result.points} /> : isDone && result.points}</dd>
          </div>
        </dl>
      )}
    </Panel>
  );
}
