import { useRef, useState } from 'preact/hooks';
import type { Services } from '../../core/services';
import { unlessFull } from '../../domain/base/fullDisk';
import { type FollowKinds, normalizeFollows } from '../../domain/people/follows';
import type { UserRecord } from '../../domain/people/user';

export interface Follow {
  /** Null while the person doesn't follow the club. */
  kinds: FollowKinds | null;
  error: string;
  save(kinds: FollowKinds | null): void;
}

/**
 * A press shows at once. When the last one fails, what is stored shows again: an older press that is refused
 * late takes nothing back.
 */
export const useFollow = (
  repo: Pick<Services['repo'], 'setFollow'>,
  name: string,
  user: UserRecord | null,
  teamId: number | string,
): Follow => {
  const stored = normalizeFollows(user)[teamId] ?? null;
  const [waiting, wait] = useState<{ kinds: FollowKinds | null } | null>(null);
  const [error, setError] = useState('');
  const latest = useRef<typeof waiting>(null);

  const save = async (kinds: FollowKinds | null): Promise<void> => {
    const press = { kinds };
    latest.current = press;
    wait(press);
    setError('');
    let failure = '';
    try {
      await repo.setFollow(name, teamId, kinds);
    } catch (cause) {
      failure = unlessFull(cause, 'Could not save. Check your connection.');
    }
    if (latest.current !== press) return;
    latest.current = null;
    wait(null);
    setError(failure);
  };
  return { kinds: waiting ? waiting.kinds : stored, error, save };
};
