import { type KeyValueStore, readText, writeText } from '../../../../core/device/deviceStorage';
import { PACE, type Pace } from '../../timings';
import { isKeyOf } from '../../values';
import { DominoI18n } from '../texts/i18n';

/** Settings of one word each. They are read once, kept, and stored with every change. */

type Storage = KeyValueStore | null;

export const createPace = (storage?: Storage) => {
  const key = 'domino.pace';
  const stored = readText(key, storage);
  let pace: Pace = isKeyOf(PACE, stored) ? stored : 'normal';
  return {
    get: () => pace,
    /** How much longer all motion takes. */
    factor: (): number => PACE[pace],
    list: () => Object.keys(PACE) as Pace[],
    set(name: string) {
      if (!isKeyOf(PACE, name)) return;
      pace = name;
      writeText(key, name, storage);
    },
  };
};

/** The language that bots talk in: the game's, unless one is chosen for them. */
export const createBotLang = (texts = DominoI18n, storage?: Storage) => {
  const key = 'domino.botlang';
  let chosen = readText(key, storage) ?? '';
  const known = (lang: string): string => (texts.langs().includes(lang) ? lang : '');
  return {
    get code(): string {
      return known(chosen);
    },
    get eff(): string {
      return known(chosen) || texts.lang;
    },
    set(lang: string) {
      chosen = known(lang);
      writeText(key, chosen, storage);
    },
  };
};

const createSwitch = (key: string, storage?: Storage) => {
  let isOn = readText(key, storage) !== 'off';
  return {
    get on(): boolean {
      return isOn;
    },
    set(value: boolean) {
      isOn = Boolean(value);
      writeText(key, isOn ? 'on' : 'off', storage);
    },
  };
};

export const pace = createPace();
export const botLang = createBotLang();
/** Whether the bots' talk is shown, and whether answers to it are offered. */
export const talk = createSwitch('domino.talk');
export const replies = createSwitch('domino.replies');
