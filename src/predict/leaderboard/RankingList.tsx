import { Fragment } from 'preact';
import { useFirstOnes } from '../../core/page/useFirstOnes';
import { AvatarByName } from '../../core/ui/Avatar';
import { Notice } from '../../core/ui/Notice';
import { PersonLink } from '../../core/ui/PersonLink';
import { medalFor } from '../../domain/picks/board';
import type { BoardRow } from '../../domain/picks/rankUsers';
import './RankingList.css';

interface Props {
  rows: readonly BoardRow[];
  /** The person who is looking at it. */
  name: string;
  emptyText: string;
}

const PODIUM = 3;
/** Enough to fill a phone's screen at first, and more. */
const FIRST_ROWS = 15;
const AVATAR = 34;
const PODIUM_AVATAR = 56;

const recordOf = ({ right, wrong, acc, best }: BoardRow): string[] => [
  `✅ ${right}`,
  `❌ ${wrong}`,
  ...(typeof acc === 'number' ? [`${acc}%`] : []),
  ...(best >= 2 ? [`🔥 ${best}`] : []),
];

/** Points with one decimal and without line up at the decimal point. */
export function Points({ value }: { value: number }) {
  return (
    <span class="rank-points">
      <b class={Number.isInteger(value) ? 'whole' : ''}>{value}</b> PP
    </span>
  );
}

interface RowProps {
  row: BoardRow;
  isMe: boolean;
  isOnPodium: boolean;
  /** Points as a part of the leader's. */
  share: number;
}

function Player({ row, isMe, isOnPodium, share }: RowProps) {
  const { name, rank, pts } = row;
  return (
    <li
      class={isMe ? 'rank-row me' : 'rank-row'}
      data-podium={isOnPodium ? rank : undefined}
      style={{ '--share': share.toFixed(3) }}
    >
      <span class="rank-place">{medalFor(rank)}</span>
      <span class="rank-face" aria-hidden="true">
        <AvatarByName name={name} size={isOnPodium ? PODIUM_AVATAR : AVATAR} />
      </span>
      <span class="rank-name">
        <PersonLink name={name} />
        {isMe && ' (you)'}
      </span>
      <small class="rank-record">
        {recordOf(row).map((part, place) => (
          <Fragment key={part}>
            {place > 0 && <i>{'\u00a0· '}</i>}
            <span>{part}</span>
          </Fragment>
        ))}
      </small>
      <Points value={pts} />
    </li>
  );
}

/** A ranking, best first. Three players with points have a podium; the person's own row stays in sight. */
export function RankingList({ rows, name, emptyText }: Props) {
  const [first] = rows;
  const drawn = useFirstOnes(rows, FIRST_ROWS);
  if (!first) return <Notice icon="🥇" text={emptyText} />;
  const hasPodium = (rows[PODIUM - 1]?.pts ?? 0) > 0;
  return (
    <ol class={hasPodium ? 'ranking with-podium' : 'ranking'} aria-label="Ranking">
      {drawn.map(row => (
        <Player
          key={row.name}
          row={row}
          isMe={row.name === name}
          isOnPodium={hasPodium && row.rank <= PODIUM}
          share={first.pts > 0 ? Math.max(0, row.pts / first.pts) : 0}
        />
      ))}
    </ol>
  );
}
