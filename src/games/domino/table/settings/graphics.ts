import {
  deviceStorage,
  type KeyValueStore,
  readText,
  removeText,
  writeText,
} from '../../../../core/device/deviceStorage';

/** From the plainest to the richest. */
const LEVELS = ['low', 'medium', 'high'] as const;
type GraphicsLevel = (typeof LEVELS)[number];

const KEY = 'domino.gfx';

const levelOf = (text: string | null | undefined): GraphicsLevel | undefined =>
  LEVELS.find(level => level === text);

/** Kept, as it is needed for each movement and takes a while to make. */
let calm: MediaQueryList | undefined;

export const isCalm = (): boolean => {
  calm ??= globalThis.matchMedia?.('(prefers-reduced-motion: reduce)');
  return calm?.matches ?? false;
};

/** The app's own level, as the page's root element has it. */
const appLevel = ({ dataset }: HTMLElement): GraphicsLevel =>
  isCalm() || dataset.motion === 'off' ? 'low' : (levelOf(dataset.gfx) ?? 'high');

/** How much the table moves and shines: a level of its own, else the app's. */
export const createGraphics = (storage: KeyValueStore | null = deviceStorage()) => {
  let own = levelOf(readText(KEY, storage));
  const level = (): GraphicsLevel => own ?? appLevel(document.documentElement);

  return {
    get level() {
      return level();
    },
    get own(): GraphicsLevel | '' {
      return own ?? '';
    },
    list: () => [...LEVELS],
    is: (least: GraphicsLevel): boolean => LEVELS.indexOf(level()) >= LEVELS.indexOf(least),
    set(value: string) {
      const chosen = levelOf(value);
      if (chosen) {
        own = chosen;
        writeText(KEY, chosen, storage);
      } else if (value === 'auto') {
        own = undefined;
        removeText(KEY, storage);
      }
    },
    /** Called when the app's level changes while the table follows it. Returns the way to stop. */
    onChange(callback: () => void): () => void {
      const watcher = new MutationObserver(() => {
        if (!own) callback();
      });
      watcher.observe(document.documentElement, { attributeFilter: ['data-gfx', 'data-motion'] });
      return () => watcher.disconnect();
    },
  };
};

export const gfx = createGraphics();
