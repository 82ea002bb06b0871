import { type KeyValueStore, readText, writeText } from '../../../../core/device/deviceStorage';
import { createExtra } from '../motion/extra';
import { en, type TextKey } from './en';

/** Texts whose names are made from codes and ids: some may have no text, and are shown as they are. */
type MadeKey = `${'ach' | 'closed' | 'e' | 'err'}_${string}`;
export type TextName = TextKey | MadeKey;
type TextValues = Readonly<Record<string, string | number>>;
export type Texts = Readonly<Record<string, string>>;

const LANG_KEY = 'domino.lang';
/** Languages written from right to left, whether the game has texts in them or not. */
const RTL = ['ar', 'he', 'fa', 'ur'];

const fill = (text: string, values: TextValues): string =>
  Object.entries(values).reduce(
    (filled, [name, value]) => filled.replaceAll(`{${name}}`, () => String(value)),
    text,
  );

/** The game's words, and the language they are shown in. Screens draw themselves again after a change. */
export const createTexts = (storage?: KeyValueStore | null) => {
  const dictionaries = new Map<string, Texts>([
    ['en', en],
    // Its texts are loaded when somebody needs them; until then, English is shown instead.
    ['ar', {}],
  ]);
  const stored = readText(LANG_KEY, storage) ?? '';
  let current = dictionaries.has(stored) ? stored : 'en';

  const isRtl = (lang: string): boolean => RTL.includes(lang);
  const addLang = (lang: string, texts: Texts): void => {
    dictionaries.set(lang, { ...dictionaries.get(lang), ...texts });
  };

  return {
    /** The text in `lang`, else in English, else its name. */
    t(key: TextName, values?: TextValues, lang = current): string {
      const texts = dictionaries.get(lang) ?? dictionaries.get(current);
      const text = texts?.[key] || dictionaries.get('en')?.[key] || key;
      return values ? fill(text, values) : text;
    },
    /** Returns the language that is now set: English if there are no texts in the one asked for. */
    setLang(lang: string): string {
      current = dictionaries.has(lang) ? lang : 'en';
      writeText(LANG_KEY, current, storage);
      return current;
    },
    isRtl,
    addLang,
    /** Adds texts to a language that is already known. What a host has put there stays. */
    learn(lang: string, texts: Texts): void {
      const known = dictionaries.get(lang);
      if (known) dictionaries.set(lang, { ...texts, ...known });
    },
    get lang(): string {
      return current;
    },
    get rtl(): boolean {
      return isRtl(current);
    },
    langs: (): string[] => [...dictionaries.keys()],
  };
};

export const DominoI18n = createTexts();
export const { t } = DominoI18n;

const arabic = createExtra(() => import('./ar'));

/** Loads the texts of these languages. Returns whether there are new ones. */
export const fetchTexts = async (...langs: string[]): Promise<boolean> => {
  if (arabic.here || !langs.includes('ar')) return false;
  const loaded = await arabic.fetch();
  if (loaded) DominoI18n.learn('ar', loaded.ar);
  return loaded !== null;
};

/** The sentence for a refusal's code. */
export const errorText = (code: string | undefined): string => {
  const key = `err_${code}` as const;
  const text = t(key);
  return text === key ? t('err_default') : text;
};
