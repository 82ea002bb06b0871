/*
 * Holds the tables that give special matches their name and look: derbies by pairs of teams, the
 * biggest clubs, words that clubs share, and colour themes. Club names are lower case without
 * accents, and spellings needed in several places are constants spread into the rows. `theme`
 * turns a short colour text and a few settings into the object that the theme tables store. The
 * order of the derby rows matters, since the first that fits gives the name.
 */
import type { RivalryTheme } from './rivalries';

/**
 * Each team is a list of spellings, any of which stands for the same club, so one row covers them
 * all. The subtitle comes last because it is the only part that may be left out.
 */
type DerbyRow = readonly [
  name: string,
  oneTeam: readonly string[],
  otherTeam: readonly string[],
  /** Only a national classic has a subtitle. */
  classicTag?: string,
];

/**
 * The derby row takes all three spellings, while the giants list only the shortest, which the
 * longer two contain as a whole word.
 */
const ATLETICO = ['atletico madrid', 'atletico de madrid', 'atletico'];
/**
 * Shared by two derby rows and the list of giants, so a spelling added here reaches all of them.
 * The theme rows don't use these lists: they hold a single word for each team.
 */
const SPURS = ['tottenham', 'spurs'];
const INTER = ['inter', 'internazionale'];
const MILAN = ['milan', 'ac milan'];
/**
 * The giants don't spread this list; they name only 'as roma'. A spelling added here therefore
 * changes the derbies alone.
 */
const ROMA = ['as roma', 'roma'];
/**
 * The bare 'paris' also fits "Paris FC" as a whole word, which is why that name has its own row in
 * `BORROWED_WORDS`.
 */
const PARIS = ['paris', 'paris saint germain', 'paris sg', 'psg'];
const LYON = ['lyon', 'lyonnais'];
/**
 * One letter apart from 'al ahli' in the Jeddah and Saudi rows, which is another club. Adding that
 * spelling here would let the Cairo row fit the wrong team.
 */
const AHLY = ['al ahly', 'ahly'];

/** The first row that fits two teams names their match. Names are folded, and match as whole words. */
export const DERBY_ROWS: readonly DerbyRow[] = [
  ['El Clásico', ['real madrid'], ['barcelona'], "Spain's biggest match"],
  ['Madrid Derby', ['real madrid'], ATLETICO],
  ['Catalan Derby', ['barcelona'], ['espanyol']],
  ['Seville Derby', ['sevilla'], ['real betis', 'betis']],
  ['Basque Derby', ['athletic'], ['real sociedad']],
  ['North London Derby', ['arsenal'], SPURS],
  ['North West Derby', ['liverpool'], ['manchester united'], "England's fiercest rivalry"],
  ['Manchester Derby', ['manchester united'], ['manchester city']],
  ['Merseyside Derby', ['liverpool'], ['everton']],
  ['Tyne–Wear Derby', ['newcastle'], ['sunderland']],
  ['London Derby', ['arsenal'], ['chelsea']],
  ['London Derby', ['chelsea'], SPURS],
  ['Roses Rivalry', ['manchester united'], ['leeds']],
  ['Derby della Madonnina', INTER, MILAN],
  ["Derby d'Italia", INTER, ['juventus'], "Italy's biggest match"],
  ['Derby della Capitale', ROMA, ['lazio']],
  ['Derby della Mole', ['juventus'], ['torino']],
  ['Derby del Sole', ['napoli'], ROMA],
  ['Der Klassiker', ['bayern'], ['dortmund'], "Germany's biggest match"],
  ['Revierderby', ['dortmund'], ['schalke']],
  ['Le Classique', PARIS, ['marseille'], "France's biggest match"],
  ['Derby du Rhône', LYON, ['saint etienne', 'st etienne']],
  ['O Clássico', ['benfica'], ['porto'], "Portugal's biggest match"],
  ['Lisbon Derby', ['benfica'], ['sporting']],
  ['Intercontinental Derby', ['galatasaray'], ['fenerbahce'], "Türkiye's biggest match"],
  ['Istanbul Derby', ['galatasaray'], ['besiktas']],
  ['Istanbul Derby', ['fenerbahce'], ['besiktas']],
  ['Riyadh Derby', ['al hilal'], ['al nassr'], "Saudi Arabia's biggest match"],
  ['Jeddah Derby', ['al ittihad'], ['al ahli']],
  ['Saudi Classic', ['al hilal'], ['al ittihad']],
  ['Saudi Classic', ['al hilal'], ['al ahli']],
  ['Cairo Derby', AHLY, ['zamalek'], 'The biggest match in Africa'],
];

/** The biggest clubs, country by country. */
export const GIANT_ROWS: readonly (readonly string[])[] = [
  ['arsenal', 'chelsea', 'liverpool', 'manchester united', 'manchester city', ...SPURS],
  ['real madrid', 'barcelona', 'atletico'],
  ['juventus', ...INTER, ...MILAN, 'napoli', 'as roma'],
  ['bayern', 'dortmund', 'leverkusen'],
  [...PARIS, 'marseille', 'monaco', ...LYON],
  ['benfica', 'porto', 'sporting'],
  ['galatasaray', 'fenerbahce', 'besiktas', 'trabzonspor'],
  ['al hilal', 'al nassr', 'al ittihad', 'al ahli'],
  [...AHLY, 'zamalek', 'pyramids'],
];

/**
 * A name with the first words is not the club that the second word means elsewhere:
 * "RCD Espanyol de Barcelona", "Paris FC", "Sporting Clube de Braga".
 */
export const BORROWED_WORDS = [
  ['espanyol', 'barcelona'],
  ['paris fc', 'paris'],
  ['braga', 'sporting'],
] as const;

/**
 * The last three arguments are all plain numbers, so the compiler won't notice when two are
 * swapped. Their order is `anim`, `pat`, `font`.
 */
const theme = (
  colors: string,
  motif: string,
  anim: number,
  pat: number,
  font: number,
): RivalryTheme => {
  // Colours must be separated by exactly one space: a double space would yield an empty entry and
  // push the next colour one place on. A missing colour becomes '' instead of undefined, and a
  // fourth would be ignored.
  const [c1 = '', c2 = '', c3 = ''] = colors.split(' ');
  return { c1, c2, c3, motif, anim, pat, font };
};

/** A word from each team's name, in either order, and how their match is dressed. */
export const THEME_ROWS: readonly (readonly [string, string, RivalryTheme])[] = [
  ['real madrid', 'barcelona', theme('#febe10 #a50044 #004d98', '👑', 1, 3, 0)],
  ['manchester city', 'manchester united', theme('#6cabdd #da291c #fbe122', '⚔️', 1, 1, 0)],
  ['liverpool', 'manchester united', theme('#e4002b #ffcc00 #ffffff', '🔥', 2, 3, 0)],
  ['liverpool', 'everton', theme('#e4002b #1b5cc4 #ffffff', '⚓', 1, 0, 3)],
  ['manchester united', 'leeds', theme('#ffffff #da291c #ffd700', '🌹', 5, 2, 1)],
  ['arsenal', 'tottenham', theme('#ef0107 #e8e8ff #132257', '🐓', 4, 1, 1)],
  ['inter', 'milan', theme('#0068a8 #e4002b #111111', '🌙', 5, 0, 3)],
  ['bayern', 'dortmund', theme('#dc052d #fde100 #ffffff', '⚡', 4, 3, 0)],
  ['ahly', 'zamalek', theme('#e4002b #f8f8f8 #d4af37', '🏺', 2, 2, 0)],
];

/**
 * Each entry has the form that `theme` takes as its first argument: three colours with single
 * spaces between them. `as const` makes the list readonly and keeps its length in the type.
 */
export const RIVALRY_PALETTES = [
  '#ff5a36 #ffd54a #ffffff',
  '#2dd4ff #7c4dff #ffffff',
  '#35e0a1 #00a3ff #ffffff',
  '#ff4d8d #ffb347 #ffffff',
  '#b36bff #ff6b6b #ffffff',
  '#ffd54a #c0392b #ffffff',
  '#4dd0e1 #ff7043 #ffffff',
  '#9be15d #00b3a4 #ffffff',
] as const;

/**
 * As many entries as there are palettes, but nothing here ties the two lists together, so a change
 * to one leaves the other as it is.
 */
export const RIVALRY_MOTIFS = ['🔥', '⚔️', '⚡', '👑', '🦁', '🛡️', '💥', '🏴'] as const;

/**
 * Themes chosen by the kind of match instead of by a pair of teams. `as const` makes the three
 * keys readonly; the values keep the type `RivalryTheme` that `theme` returns.
 */
export const SPECIAL_MATCH_THEMES = {
  big: theme('#9db8ff #e8f1ff #ffffff', '⭐', 5, 1, 0),
  intl: theme('#2fbf86 #b9f6d6 #ffffff', '🌍', 0, 2, 3),
  knockout: theme('#ffb300 #b04bff #ffe08a', '🏆', 4, 3, 1),
} as const;
