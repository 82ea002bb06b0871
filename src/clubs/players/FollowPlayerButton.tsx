import { useState } from 'preact/hooks';
import { useLoaded } from '../../core/page/useLoaded';
import type { Services } from '../../core/services';
import { Failure } from '../../core/ui/Failure';
import { unlessFull } from '../../domain/base/fullDisk';
import { announcePlayersChanged } from './announcePlayers';
import styles from './FollowPlayerButton.module.css';

type Social = Pick<
  Services['social'],
  'fetchFollowedPlayers' | 'fansCount' | 'followPlayer' | 'unfollowPlayer'
>;

interface Props {
  social: Social;
  /** Who is signed in. */
  me: string;
  player: { id: number | string; name: string; photo?: string | null };
  club: { id: number | string; name: string } | null;
}

interface Following {
  isMine: boolean;
  fans: number;
}

const NOBODY: Following = { isMine: false, fans: 0 };

const readFollowing = async (
  social: Social,
  me: string,
  playerId: number | string,
): Promise<Following> => {
  const [followed, fans] = await Promise.all([
    social.fetchFollowedPlayers(me),
    social.fansCount(playerId),
  ]);
  return { isMine: followed.some(({ id }) => id === String(playerId)), fans };
};

/** Follows a player, and tells how many others do. */
export function FollowPlayerButton({ social, me, player, club }: Props) {
  const read = useLoaded(() => readFollowing(social, me, player.id), [social, me, player.id]);
  const [isSaving, setSaving] = useState(false);
  const [error, setError] = useState('');
  const isKnown = read.value !== undefined || !(read.isLoading || read.isPartial);
  const { isMine, fans } = read.value ?? NOBODY;

  const turn = async (): Promise<void> => {
    setSaving(true);
    setError('');
    try {
      await (isMine ? social.unfollowPlayer(me, player.id) : social.followPlayer(me, player, club));
      read.set({ isMine: !isMine, fans: Math.max(0, fans + (isMine ? -1 : 1)) });
    } catch (failure) {
      setError(unlessFull(failure, 'Could not save. Check your connection.'));
    }
    announcePlayersChanged();
    setSaving(false);
  };

  return (
    <div class={styles.follow} data-waiting={!isKnown || undefined}>
      <button
        type="button"
        class="btn"
        aria-pressed={isMine}
        disabled={!isKnown || isSaving}
        onClick={turn}
      >
        {isMine ? '⭐ Following' : '☆ Follow'}
      </button>
      <span>{fans === 1 ? '1 fan follows him' : `${fans} fans follow him`}</span>
      <Failure text={error} />
    </div>
  );
}
