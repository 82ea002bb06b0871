/** The reader's ten tones, with the letters by which chips and the referee know them. */
export const TONE = {
  brag: 'a',
  insult: 'b',
  friendly: 'c',
  taunt: 'd',
  laugh: 'e',
  respect: 'f',
  bet: 'g',
  calm: 'h',
  cheat: 'i',
  luck: 'j',
} as const;

export type ToneName = keyof typeof TONE;

/** Arabic letters, Egyptian Arabic in Latin letters and digits ("ma3lesh"), English. */
export const SCRIPTS = ['ar', 'fr', 'en'] as const;
export type Script = (typeof SCRIPTS)[number];

export type ToneEntries = Record<Script, string[]>;
export type Lexicon = Partial<Record<ToneName, ToneEntries>>;

/** Words and phrases as `norm` leaves them: without capitals, punctuation or vowel marks. */
export const entries = (text: string): string[] => text.trim().split(/,\s*/);

/** Clear enough to weigh double. */
export const STRONG_ENTRIES: ReadonlySet<string> = new Set([
  ...entries('gg, good game, congrats, mabrouk, مبروك'),
  ...entries('rematch, double or nothing, ريماتش, ضعف او مفيش'),
  ...entries('is that all, bas keda, بس كده'),
  ...entries('احترامي, e7termy, ehtramy'),
  ...entries('lucky, luck, pure luck, ma7zoz, ma7zooz, محظوظ'),
  ...entries('rigged, hacker, cheater, cheating, ghashash, غشاش, هاكر'),
  ...entries('shit, idiot, غبي, حمار, فاشل, ghaby'),
]);

/** These are insults, but the table takes them as talk of cheating. */
export const INSULT_EXCLUDES: ToneEntries = {
  ar: entries('غشاش, حرامي'),
  fr: entries('ghesh, ghashash, 7aramy'),
  en: entries('cheater, cheating'),
};

const EMOJI: Record<ToneName, string> = {
  brag: '🔥 😎 👑 💪 😤 😈 👊',
  laugh: '😂 🤣 😆 😹 😭 😅',
  insult: '😡 🤬 💩 🖕 👎 🤡',
  friendly: '🤝 🙏 😊 ❤ 🙂 🥲',
  respect: '👍 👏 🙌 🫡',
  taunt: '😏 🥱 🙄 😒',
  calm: '😴 ⏳ 🤷',
  luck: '🍀 🎰 🤞',
  cheat: '👀 🕵 🤥',
  bet: '🎲 💰',
};

/** Without variation selectors. */
export const EMOJI_TONES: ReadonlyMap<string, ToneName> = new Map(
  Object.entries(EMOJI).flatMap(([tone, row]) =>
    row.split(' ').map(emoji => [emoji, tone as ToneName]),
  ),
);
