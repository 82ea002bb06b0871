import { boundedMemo } from '../../domain/base/boundedMemo';
import { leagueById } from '../../domain/match/leagues';

/** What the words of a video's title say about it, whichever match it shows. */
export interface TitleWords {
  isHighlights: boolean;
  isGoal: boolean;
  /** Talk about football, not football. */
  isNoMatch: boolean;
  /** Scenes of many matches. */
  isBestOf: boolean;
  /** In small letters. */
  competitions: readonly string[];
}

const TURKISH_SUMMARY = String.raw`(?<!\p{L})[öo]zet`;

const HIGHLIGHT_WORDS = new RegExp(
  `highlight|resumen|résumé|${TURKISH_SUMMARY}|summary|extended|all goals|\\b(?:goals|goles)\\b|ملخص|أهداف|اهداف`,
  'iu',
);

const GOAL_WORDS =
  /\b(?:goal|gol|golazo|scores?|scored|strike|header|volley|penalty|free[ -]?kick|brace|hat[ -]?trick|stunner)\b|هدف|أهداف|اهداف|(?<!\p{L})gol[üu](?!\p{L})/iu;

const NON_MATCH_WORDS =
  /\b(?:recaps?|reacts?|review)\b|reaction|analysis|breakdown|preview|prediction|podcast|press conference|post[ -]?match|pre[ -]?match|watch ?along|live ?stream|team news|how to watch|what to expect|talking points|takeaways|مؤتمر|تحليل|توقعات|برنامج/iu;

/** These say that the match itself is shown, whatever else the title promises. */
const MATCH_WORDS = new RegExp(
  `highlight|ملخص|${TURKISH_SUMMARY}|résumé|resumen|all goals|\\bgoals\\b`,
  'iu',
);

const BEST_OF_WORDS =
  /\b(?:best|top)\s+(?:goals|saves|moments)\b|every goal|all highlights|goals of the|(?:week|matchday|round)\s*\d+\s+(?:goals|highlights)/i;

const OTHER_COMPETITIONS =
  /\b(?:caf|afc|concacaf|libertadores|sudamericana|nations league|friendlies|friendly|super cup|supercopa|supercoppa|community shield|carabao|efl cup|fa cup|copa del rey|coppa italia|dfb[ -]pokal|coupe de france|champions league|europa league|conference league)\b/gi;

/** A title is looked at for every match of a week. */
export const titleWords = boundedMemo(
  4000,
  (title): TitleWords => ({
    isHighlights: HIGHLIGHT_WORDS.test(title),
    isGoal: GOAL_WORDS.test(title),
    isNoMatch: NON_MATCH_WORDS.test(title) && !MATCH_WORDS.test(title),
    isBestOf: BEST_OF_WORDS.test(title),
    competitions: (title.match(OTHER_COMPETITIONS) ?? []).map(word => word.toLowerCase()),
  }),
);

/** The league's name has the plural, the titles have the singular. */
const asInLeagues = (word: string): string => (word === 'friendly' ? 'friendlies' : word);

/** Whether a title says that its match belongs to another competition than this league. */
export const namesOtherCompetition = ({ competitions }: TitleWords, leagueId: unknown): boolean => {
  if (!competitions.length) return false;
  const league = leagueById(leagueId)?.name.toLowerCase();
  return league !== undefined && competitions.some(word => !league.includes(asInLeagues(word)));
};

const SIDE_SEPARATORS = /\s(?:vs?\.?|x|-|–|—|×|ضد|مقابل|ve|contre|contra)\s/i;

/** What follows "|" or ":" is the channel's or the league's. */
const fixturePart = (title: string): string => title.split('|')[0]!.split(':')[0]!;

/** The two sides of a title such as "Lens - Marseille | Highlights", or null. */
export const splitTitleSides = (title: string): [left: string, right: string] | null => {
  const [left = '', ...rest] = fixturePart(title).split(SIDE_SEPARATORS);
  return left.trim() && rest[0]?.trim() ? [left.trim(), rest.join(' ').trim()] : null;
};
