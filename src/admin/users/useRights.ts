import { useEffect, useState } from 'preact/hooks';
import { lostReads, onRecovery } from '../../core/line/lostReads';
import type { Services } from '../../core/services';
import type { Role } from '../../domain/people/roles';

/** The lists that a person can be on. */
export type RightsList = Role | 'banned';

type Lists = Readonly<Record<RightsList, readonly string[]>>;
const NOBODY: Lists = { photo: [], rivalry: [], moderator: [], gametester: [], banned: [] };

interface Wish {
  list: RightsList;
  name: string;
  on: boolean;
}

/**
 * Who has which role, and who is banned. A tap shows at once; if it is refused, it is undone, but nothing that was
 * tapped later.
 */
export const useRights = ({
  repo,
  roles,
}: Pick<Services, 'repo'> & Partial<Pick<Services, 'roles'>>) => {
  const [stored, setStored] = useState(NOBODY);
  const [wishes, setWishes] = useState<readonly Wish[]>([]);
  const [isPartial, setPartial] = useState(false);

  /** A list that can't be read stays as it was. */
  const read = async (): Promise<void> => {
    const before = lostReads();
    const put = (news: Partial<Lists>): void => setStored(lists => ({ ...lists, ...news }));
    await Promise.allSettled([
      repo.fetchBanned().then(banned => put({ banned })),
      roles?.fetchAll().then(put),
    ]);
    setPartial(lostReads() > before);
  };
  useEffect(() => (isPartial ? onRecovery(read) : undefined), [isPartial]);

  const namesIn = (list: RightsList): ReadonlySet<string> => {
    const names = new Set(stored[list]);
    for (const wish of wishes) {
      if (wish.list !== list) continue;
      if (wish.on) names.add(wish.name);
      else names.delete(wish.name);
    }
    return names;
  };

  /** Throws if it wasn't stored. */
  const change = async (list: RightsList, name: string, on: boolean): Promise<void> => {
    const wish = { list, name, on };
    setWishes(all => [...all, wish]);
    try {
      if (list === 'banned') await repo.changeBan(name, on);
      else await roles!.set(list, name, on);
      setStored(lists => {
        const others = lists[list].filter(other => other !== name);
        return { ...lists, [list]: on ? [...others, name] : others };
      });
    } finally {
      setWishes(all => all.filter(other => other !== wish));
    }
  };

  return { read, namesIn, change };
};
