import { useEffect, useLayoutEffect, useRef, useState } from 'preact/hooks';

/** Whom the address asks to manage, as in `#/admin-users?manage=Nour`. */
const askedInAddress = (): string | null =>
  new URLSearchParams(location.hash.split('?')[1]).get('manage');

/** Whose panel is open. A notification opens its person's, even if the page is already open. */
export const useManaged = (isKnown: (name: string) => boolean) => {
  const [managed, manage] = useState<string | null>(null);
  const [asked, ask] = useState(askedInAddress);
  const [called, call] = useState<string | null>(null);
  const tapped = useRef<{ button: HTMLElement; top: number }>(undefined);

  useEffect(() => {
    const follow = (): void => {
      const name = askedInAddress();
      if (name) ask(name);
    };
    window.addEventListener('hashchange', follow);
    return () => window.removeEventListener('hashchange', follow);
  }, []);

  const isThere = asked !== null && isKnown(asked);
  useEffect(() => {
    if (!isThere) return;
    call(asked);
    manage(asked);
    ask(null);
    // The same notification may be tapped again, and has to change the address for it.
    history.replaceState(history.state, '', location.hash.split('?')[0]);
  }, [isThere, asked]);

  // The panel that closes may be further up: what was tapped stays under the finger.
  useLayoutEffect(() => {
    const { button, top } = tapped.current ?? {};
    tapped.current = undefined;
    if (button?.isConnected) window.scrollBy(0, button.getBoundingClientRect().top - top!);
  }, [managed]);

  return {
    managed,
    /** Whose panel was opened by the address, until the next tap. */
    called,
    toggle: (name: string, button: HTMLElement): void => {
      tapped.current = { button, top: button.getBoundingClientRect().top };
      call(null);
      manage(managed === name ? null : name);
    },
  };
};
