import { LANGS, type Lang } from './layers';
import { LINE_LISTS, type LineList } from './lineLists';
import { WORDS, type Words } from './lines';
import { USES } from './topics';

/** What is wrong with the words at the table: for whoever writes them. */

interface TalkFault {
  subject: string;
  lang: Lang;
  /** A list, or the id of a line. */
  at: string;
  fault: string;
  line?: string;
}

/** A bubble of fewer characters says too little. Chips and flavours may. */
const SHORTEST: Record<Lang, number> = { en: 9, ar: 6 };
const SHORTEST_WORDS = 3;

const PLACEHOLDER = /\{(\w*)\}/g;

interface Rule {
  lang?: Lang;
  broken: RegExp;
  fault: string;
}

/** Lines are checked with each placeholder, and in Arabic "GG", replaced by "#". */
const WRITING: Rule[] = [
  { lang: 'ar', broken: /[a-z]/i, fault: 'Latin letters' },
  { lang: 'ar', broken: /[?,;]/, fault: 'Latin punctuation: ؟ ، ؛ are right' },
  { lang: 'en', broken: /[^ -~é]/, fault: 'a character that English lines do without' },
  { broken: /\p{Extended_Pictographic}/u, fault: 'an emoji' },
  { broken: /[{}\\`]| {2}/, fault: 'a stray brace, backslash, backquote or space' },
];

const CALLING_NAMES: Rule[] = [
  { lang: 'en', broken: /(?<![,?!.] |^)\{v\}/, fault: '{v} needs a comma before it' },
  { lang: 'ar', broken: /يا \{v\}/, fault: '{v} brings its own يا' },
  { broken: /\{v\}(?![.,!?؟،…:]|$)/, fault: '{v} ends its clause' },
];

const brokenRules = (rules: Rule[], lang: Lang, text: string): string[] =>
  rules
    .filter(rule => (rule.lang ?? lang) === lang && rule.broken.test(text))
    .map(({ fault }) => fault);

const isWord = ({ subject }: LineList): boolean => subject === 'chips' || subject === 'flavours';

const lineFaults = (list: LineList, lang: Lang, line: string): string[] => {
  const length = [...line].length;
  const longest = list.longest[lang];
  const shortest = isWord(list) ? SHORTEST_WORDS : SHORTEST[lang];
  const faults: string[] = [];
  if (length > longest) faults.push(`${length} characters, at most ${longest}`);
  if (length < shortest) faults.push(`${length} characters, at least ${shortest}`);
  for (const [placeholder, name] of line.matchAll(PLACEHOLDER)) {
    if (!(name! in list.uses[lang])) faults.push(`${placeholder} has no value here`);
  }
  const plain = line.replace(PLACEHOLDER, '#');
  return [
    ...faults,
    ...brokenRules(WRITING, lang, lang === 'ar' ? plain.replace(/\bGG\b/, '#') : plain),
    ...brokenRules(CALLING_NAMES, lang, line),
  ];
};

/** Too few or too many lines, or too few or too many with a placeholder. */
const listFaults = ({ count, uses }: LineList, lang: Lang, lines: readonly string[]): string[] => {
  if (lines.length < count) return [`${count - lines.length} of ${count} lines still to write`];
  if (lines.length > count) return [`${lines.length} lines, only ${count} are ever said`];
  return Object.entries(uses[lang]).flatMap(([name, use]) => {
    const [least, most] = USES[use](count);
    const holding = lines.filter(line => line.includes(`{${name}}`)).length;
    return holding < least || holding > most
      ? [`{${name}} stands in ${holding} lines: ${least} to ${most} of ${count} are right`]
      : [];
  });
};

/** Two lines that differ only in capitals or punctuation count as one. */
const soundOf = (line: string): string =>
  line
    .toLowerCase()
    .replace(/[^\p{L}\p{N}]+/gu, ' ')
    .trim();

export const talkFaults = (words: Record<Lang, Words> = WORDS): TalkFault[] =>
  LANGS.flatMap(lang => {
    const heard = new Map<string, string>();
    return LINE_LISTS.flatMap(list => {
      const { key, subject } = list;
      const lines = words[lang][key] ?? [];
      const faults = listFaults(list, lang, lines).map(fault => ({ at: key, fault }));
      const inLines = lines.flatMap((line, place) => {
        const at = key + (place + 1);
        // flavours may come back in another tier
        const sound = (subject === 'flavours' ? `${key} ` : '') + soundOf(line);
        const twin = heard.get(sound);
        if (!twin) heard.set(sound, at);
        const repeated = twin ? [`already said by ${twin}`] : [];
        return [...lineFaults(list, lang, line), ...repeated].map(fault => ({ at, fault, line }));
      });
      return [...faults, ...inLines].map(fault => ({ subject, lang, ...fault }));
    });
  });
