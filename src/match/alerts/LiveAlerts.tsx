import { useEffect, useRef, useState } from 'preact/hooks';
import { useIsScreenFilled } from '../../core/page/fillsScreen';
import { useLoaded } from '../../core/page/useLoaded';
import type { Services } from '../../core/services';
import { normalizeFollows } from '../../domain/people/follows';
import type { UserRecord } from '../../domain/people/user';
import { audioReady } from '../../effects/sound/audioContext';
import { playGoalSound } from '../../effects/sound/goalSounds';
import { openAlertDesk, type ShownAlerts } from './alertDesk';
import { GoalFlash } from './GoalFlash';
import { LiveToasts } from './LiveToasts';

interface Props {
  matchesRepo: Services['matches'];
  user: UserRecord;
  celebrations?: Services['celebrations'];
  social?: Services['social'];
  name: string;
}

const NOTHING: ShownAlerts = { toasts: [], flash: null };

/** The players whom somebody follows, to be asked for later. */
const useFollowedPlayers = (social: Props['social'], name: string) => {
  const { value, reload } = useLoaded(social && name && (() => social.fetchFollowedPlayers(name)), [
    social,
    name,
  ]);
  useEffect(() => {
    addEventListener('trovalo:players-changed', reload);
    return () => removeEventListener('trovalo:players-changed', reload);
  }, []);
  const players = useRef<readonly { name?: string }[]>([]);
  players.current = value ?? [];
  return players;
};

/** Tells what happens in the person's matches while the app is open, wherever they are in it. */
export function LiveAlerts({ matchesRepo, user, celebrations, social, name }: Props) {
  const [{ toasts, flash }, setShown] = useState(NOTHING);
  const follows = useRef(normalizeFollows(user));
  useEffect(() => {
    follows.current = normalizeFollows(user);
  }, [user.follows]);
  const players = useFollowedPlayers(social, name);
  // Over a game, the small alert is enough.
  const isScreenFilled = useIsScreenFilled();

  const desk = useRef<ReturnType<typeof openAlertDesk> | null>(null);
  useEffect(() => {
    const sources = {
      matches: matchesRepo,
      celebrations,
      follows: () => follows.current,
      players: () => players.current,
      play: playGoalSound,
    };
    desk.current = openAlertDesk(sources, setShown);
    return () => desk.current?.stop();
  }, [matchesRepo, celebrations]);

  // Browsers let sounds play by themselves only after a touch.
  useEffect(() => {
    addEventListener('pointerdown', audioReady, { once: true });
    return () => removeEventListener('pointerdown', audioReady);
  }, []);

  if (!toasts.length && !flash) return null;
  return (
    <>
      {toasts.length > 0 && (
        <LiveToasts toasts={toasts} onClose={key => desk.current?.close(key)} />
      )}
      {flash && !isScreenFilled && (
        <GoalFlash key={flash.key} t={flash} onClose={() => desk.current?.closeFlash()} />
      )}
    </>
  );
}
