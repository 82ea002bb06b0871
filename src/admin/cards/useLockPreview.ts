import type { RefObject } from 'preact';
import { useRef, useState } from 'preact/hooks';
import { type CardStyle, cardColors } from '../../domain/app/cardStyles';
import { loadLockEngine } from '../../effects/lockLoader';
import { unlockSfx } from '../../effects/sound/recordings';

const SIDES = ['home', 'away', 'draw'] as const;

/** Plays the lock-in scene over the card in the stage, whatever this device has switched off. */
export const useLockPreview = (stage: RefObject<HTMLElement | null>) => {
  const isOn = useRef(false);
  const [isPlaying, setPlaying] = useState(false);

  const play = async (style: CardStyle, clubs: { home: string; away: string }): Promise<void> => {
    const card = stage.current?.querySelector('article');
    if (!card || isOn.current) return;
    isOn.current = true;
    setPlaying(true);
    // Sounds need the touch itself.
    unlockSfx();
    try {
      const engine = await loadLockEngine();
      await engine?.playShatter(card, {
        colors: cardColors(style, clubs.home, clubs.away),
        choice: SIDES[Math.floor(Math.random() * SIDES.length)],
        seed: Date.now() % 100_000,
      });
    } catch {
      // The card is still there, as it was.
    }
    isOn.current = false;
    setPlaying(false);
  };

  return { isPlaying, play };
};
