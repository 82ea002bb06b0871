import { useState } from 'preact/hooks';
import { useLoaded } from '../../core/page/useLoaded';
import type { BoardStore, FriendLeague } from '../../core/stores/boardStore';

interface FriendLeagues {
  /** Undefined while they load. */
  leagues: readonly FriendLeague[] | undefined;
  /** Whether they can't be read just now. */
  hasFailed: boolean;
  reload(): void;
  /** What the last action has to say, if anything. */
  message: string;
  isBusy: boolean;
  say(message: string): void;
  /** These answer the league's code, or nothing if it went wrong; the message then says why. */
  create(leagueName: string): Promise<string | undefined>;
  join(code: string): Promise<string | undefined>;
  leave(code: string): Promise<string | undefined>;
}

const fetchMine = async (store: BoardStore, name: string): Promise<FriendLeague[]> => {
  const leagues = await Promise.all((await store.myCodes(name)).map(store.fetchLeague));
  return leagues.filter(league => league !== null);
};

const textOf = (error: unknown): string =>
  (error instanceof Error && error.message) || 'Something went wrong.';

/** The person's friends' leagues, and what can be done with them: one thing at a time. */
export const useFriendLeagues = (store: BoardStore, name: string): FriendLeagues => {
  const {
    value: leagues,
    error,
    isLoading,
    reload,
    set,
  } = useLoaded(() => fetchMine(store, name), [store, name]);
  const [message, say] = useState('');
  const [isBusy, setBusy] = useState(false);

  const run = async (change: () => Promise<string>): Promise<string | undefined> => {
    setBusy(true);
    say('');
    try {
      const code = await change();
      // A list that is shown stays if it can't be read again.
      await fetchMine(store, name).then(set, reload);
      return code;
    } catch (error) {
      say(textOf(error));
    } finally {
      setBusy(false);
    }
  };

  return {
    leagues,
    hasFailed: error !== undefined && !isLoading,
    reload,
    message,
    isBusy,
    say,
    create: leagueName => run(async () => (await store.create(name, leagueName)).code),
    join: typed => run(async () => (await store.join(name, typed)).code),
    leave: code =>
      run(async () => {
        await store.leave(name, code);
        return code;
      }),
  };
};
