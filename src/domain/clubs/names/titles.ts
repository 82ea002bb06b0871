import { arabicMentionsPlayer, arabicMentionsTeam } from './lookups';
import {
  aliasToken,
  foldAccents,
  type NamedTeam,
  nameWords,
  titleHasCapitalWord,
  titleTokens,
  tokensMatch,
} from './text';
import { NO_TEAMS, type TitleForm, type TitleProfile, teamTitleProfile } from './titleProfile';
import {
  AMBIGUOUS_TEAM_WORDS,
  CITY_RIVALS,
  FIXTURE_FILLERS,
  PARTNER_WORDS,
  SPECIAL_TEAM_RULES,
} from './words.data';

export { NO_TEAMS, teamTitleProfile };

/** On which side of a generic word its neighbour makes it another club's name: "Oldham Athletic", "Inter Miami". */
const NEIGHBOUR_STEP: Readonly<Record<string, -1 | 1>> = { athletic: -1, inter: 1, sporting: 1 };

/** Whether a title uses a one-word generic name only as a part of other clubs' names. */
export const genericWordTaken = (
  title: unknown,
  word: string,
  rivalSet: ReadonlySet<string>,
): boolean => {
  const step = NEIGHBOUR_STEP[word];
  if (!step) return false;
  // Words are at even places, what separates them at odd ones.
  const pieces = String(title ?? '').split(/([^\p{L}\p{N}]+)/u);
  const standsAlone = (place: number): boolean => {
    const neighbour = pieces[place + 2 * step];
    if (!neighbour || pieces[place + step]!.trim()) return true;
    const folded = foldAccents(neighbour);
    return (
      neighbour[0] === neighbour[0]!.toLowerCase() ||
      FIXTURE_FILLERS.has(folded) ||
      PARTNER_WORDS[word]!.has(folded) ||
      rivalSet.has(aliasToken(folded))
    );
  };
  const places = pieces.flatMap((piece, place) =>
    place % 2 === 0 && aliasToken(foldAccents(piece)) === word ? [place] : [],
  );
  return places.length > 0 && !places.some(standsAlone);
};

const LISBON_WORDS = ['lisboa', 'lisbon', 'cp', 'portugal'];

/** A title and its words in the form that names are compared in. */
interface ReadTitle {
  text: string;
  words: readonly string[];
}

const readTitle = (text: string): ReadTitle => ({ text, words: titleTokens(text) });

// This runs for every title and every team, so the helpers are made here, once.
const has = ({ words }: ReadTitle, token: string): boolean =>
  words.some(word => tokensMatch(word, token));

const isFound = (title: ReadTitle, token: string): boolean =>
  has(title, token) && (!AMBIGUOUS_TEAM_WORDS.has(token) || titleHasCapitalWord(title.text, token));

const isWrittenAsName = ({ text, words }: ReadTitle, token: string): boolean =>
  words.includes(token) && titleHasCapitalWord(text, token);

const hasNameOf = (title: ReadTitle, { mine, solo5, solo4, sporting }: TitleForm): boolean => {
  const telling = solo4.filter(token => isWrittenAsName(title, token));
  const named =
    solo5.length || telling.length
      ? solo5.some(token => isFound(title, token)) || telling.some(token => isFound(title, token))
      : mine.every(token => isFound(title, token));
  return (
    named || (sporting && has(title, 'sporting') && LISBON_WORDS.some(word => has(title, word)))
  );
};

const formIsNamed = (title: ReadTitle, form: TitleForm, rivalSet: ReadonlySet<string>): boolean =>
  hasNameOf(title, form) &&
  !form.longer.some(further => further.some(token => has(title, token))) &&
  !(form.oneGeneric && genericWordTaken(title.text, form.mine[0]!, rivalSet));

const hasNickname = ({ words }: ReadTitle, { aliasText }: TitleProfile): boolean =>
  SPECIAL_TEAM_RULES.some(([club, titleWord]) => words.includes(titleWord) && club.test(aliasText));

/** What a title leaves for a team when the clubs of its city have been taken out; null when the team is one of them. */
const withoutCityRivals = (title: ReadTitle, { aliasText }: TitleProfile): ReadTitle | null => {
  if (!title.words.includes('paris')) return title;
  const spelledOut = CITY_RIVALS.filter(spelling => title.text.search(spelling) >= 0);
  if (spelledOut.some(spelling => aliasText.search(spelling) >= 0)) return null;
  return readTitle(spelledOut.reduce((text, name) => text.replace(name, ' | '), title.text));
};

/** Whether a headline or a video title, in English, another European language or Arabic, is about a team. */
export const titleMentionsTeam = (
  title: unknown,
  team: NamedTeam | null | undefined,
  universe: readonly NamedTeam[] | null = NO_TEAMS,
): boolean => {
  if (!team) return false;
  const profile = teamTitleProfile(team, Array.isArray(universe) ? universe : NO_TEAMS);
  const rest = withoutCityRivals(readTitle(String(title ?? '')), profile);
  return (
    rest === null ||
    profile.forms.some(form => formIsNamed(rest, form, profile.rivalSet)) ||
    hasNickname(rest, profile) ||
    arabicMentionsTeam(title, team)
  );
};

/** Whether a title is about a player: by the Arabic or the full name, or by the last name beside the club. */
export const titleMentionsPlayerOfTeam = (
  title: unknown,
  player: { name?: string | null } | null | undefined,
  team?: NamedTeam | null,
): boolean => {
  if (arabicMentionsPlayer(title, player)) return true;
  const name = nameWords(player?.name);
  const words = nameWords(title);
  if (name.length > 1 && name.every(word => words.includes(word))) return true;
  const last = name.at(-1) ?? '';
  return last.length >= 4 && words.includes(last) && (!team || titleMentionsTeam(title, team));
};
