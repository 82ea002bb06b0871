import { useEffect, useRef } from 'preact/hooks';
import { useFillsScreen } from '../../../core/elsewhere';
import { Portal } from '../../../core/ui/Portal';
import type { GameProps } from '../../gameHost';
import './DominoPage.css';
import { mount } from './game/mount';

/** While the game covers the page, keys and screen readers don't get behind it. */
const coverPage = (screen: HTMLElement): (() => void) => {
  const behind = [...document.body.children].filter(
    (part): part is HTMLElement => part instanceof HTMLElement && !part.contains(screen),
  );
  for (const part of behind) part.inert = true;
  return () => {
    for (const part of behind) part.inert = false;
  };
};

/** The dominoes over the whole screen. */
export default function DominoPage({ host, route }: GameProps) {
  const screen = useRef<HTMLElement>(null);
  useFillsScreen();
  useEffect(() => coverPage(screen.current!), []);
  useEffect(() => {
    const { name } = host.user;
    const game = mount(screen.current!, {
      user: { uid: name, name },
      lang: document.documentElement.dir === 'rtl' ? 'ar' : undefined,
      onExit: host.leave,
      inviteUrl: host.link,
    });
    return game.destroy;
  }, [host, route]);

  return (
    <Portal>
      <main ref={screen} class="domino-full" aria-label={host.game.title} />
    </Portal>
  );
}
