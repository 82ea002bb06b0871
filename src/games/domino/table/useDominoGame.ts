import type { RefObject } from 'preact';
import { useEffect, useState } from 'preact/hooks';
import { withDeadline } from '../../../core/line/withDeadline';
import { loadExtra } from '../../../core/loading/loadExtra';
import { preloadWhenIdle } from '../../../core/loading/preloadWhenIdle';
import { freshImport } from '../../../core/loading/staleGuard';
import { hasNewRole } from '../../../core/session/heldRoles';
import type { GameHost } from '../../gameHost';
import { createOnlineTransport, type TableProblem } from '../onlineTransport';
import type { DominoTransport } from '../types';

/** Why tables with friends are out of reach. */
export const NOTES = {
  sign_in:
    'Sign in securely (Settings) to play with friends. Playing against the bots works as always.',
  no_access:
    'Online tables are not ready yet: the database rules for Domino have not been published (or this account is not allowed in). Tell the app owner. Playing against the bots works.',
  /** The server goes by the rights of the sign-in, which is older than the role that lets the player see the game. */
  new_role:
    'Your role is new: sign out and in once (Settings) to play with friends. Playing against the bots works as always.',
} as const;

type Note = keyof typeof NOTES;

/** What follows the game in an invite's address. */
const INVITED = /^[A-Za-z0-9]{5,8}$/;
/** Somebody who wants to play against bots doesn't wait for a slow server; an open table is offered again later. */
const PATIENCE_MS = 3000;

/** The way to tables with friends, if the sign-in allows it, and the code of the one to open at once. */
interface Road {
  transport?: DominoTransport;
  initialRoom?: string;
}

/** The game's modules by their names, for hosts, checks and the console. Nobody at the table waits for them. */
const nameModules = async (): Promise<void> => {
  const globals = await loadExtra(() => import('./globals'));
  globals?.registerGlobals();
};

/** Opens the game in an element, with the way to friends if there is one. */
export const useDominoGame = (
  stage: RefObject<HTMLElement | null>,
  host: GameHost,
  route: string,
) => {
  const [state, setState] = useState<'loading' | 'open' | 'failed'>('loading');
  const [note, setNote] = useState<Note | null>(null);

  useEffect(() => {
    let isGone = false;
    let end: (() => void) | undefined;

    const connect = async (): Promise<Road> => {
      const { online, user } = host;
      if (!online) return {};
      let isRoleNew = false;
      const onProblem = (id: TableProblem): void => {
        if (id === 'no_access') setNote(id);
        else if (user.roles.length) {
          isRoleNew = true;
          // A role that was taken away is refused in the same way.
          hasNewRole().then(
            isNew => setNote(isNew ? 'new_role' : 'no_access'),
            () => setNote('new_role'),
          );
        }
      };
      const transport = createOnlineTransport({ online, name: user.name, onProblem });
      const invited = INVITED.test(route) ? route.toUpperCase() : undefined;
      const ask = async (): Promise<Road> => {
        if (!(await online.getToken())) return {};
        const mine = invited ? null : await transport.mine!();
        return isRoleNew ? {} : { transport, initialRoom: invited ?? mine?.code };
      };
      const road = await withDeadline(ask(), PATIENCE_MS, 'late').catch(
        (): Road => ({ transport, initialRoom: invited }),
      );
      if (!road.transport && !isRoleNew && !isGone) setNote('sign_in');
      return road;
    };

    const open = async (): Promise<void> => {
      const bundle = freshImport(() => import('./game/mount'));
      // A failure is dealt with where it is awaited; until then it mustn't count as unhandled.
      bundle.catch(() => {});
      const { transport, initialRoom } = await connect();
      const { mount, fetchWords, fetchTable, fetchEndShow } = await bundle;
      const lang = document.documentElement.dir === 'rtl' ? 'ar' : undefined;
      await fetchWords(lang);
      if (isGone || !stage.current) return;
      const { name } = host.user;
      const game = mount(stage.current, {
        user: { uid: name, name, avatar: '' },
        lang,
        onExit: host.leave,
        transport,
        initialRoom,
        inviteUrl: host.link,
      });
      void fetchTable();
      const stopLoading = preloadWhenIdle([{ preload: fetchEndShow }, { preload: nameModules }]);
      end = () => {
        stopLoading();
        game.destroy();
      };
      setState('open');
    };

    setState('loading');
    open().catch(error => {
      console.error(error);
      if (!isGone) setState('failed');
    });
    return () => {
      isGone = true;
      end?.();
    };
  }, [host, route]);

  return { state, note, clearNote: () => setNote(null) };
};
