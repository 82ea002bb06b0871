const words = (text: string): ReadonlySet<string> => new Set(text.split(' '));

/** Parts of a club's full name that tell clubs apart as little as "football club" does. */
export const TEAM_STOP_TOKENS = words(
  'fc cf afc sc ac as ssc sv ca ud cd rcd club de la the calcio 1899 1900 fk vfb vfl rb us og ogc rc sfk bsc fsv tsg ksv kaa rsc',
);

/** The form that names are compared in <- how other languages and short forms write it. */
const SPELLINGS: Readonly<Record<string, string>> = {
  freiburg: 'fribourg',
  wolverhampton: 'wolves',
  rennes: 'rennais',
  lyon: 'lyonnais',
  munich: 'munchen munih munique',
  prague: 'praha prag praga',
  copenhagen: 'kobenhavn kopenhag copenhague kopenhagen',
  cologne: 'koln kolonya colonia cologna',
  milan: 'milano',
  lisbon: 'lisboa lizbon lisbonne lissabon',
  vienna: 'wien viyana viena',
  moscow: 'moskva moscu moskau',
  belgrade: 'beograd belgrad belgrado',
  bucharest: 'bucuresti bukres bucarest bukarest',
  seville: 'sevilla sevilha',
  inter: 'internazionale',
  red: 'crvena',
  star: 'zvezda',
  brugge: 'bruges brujas',
  athens: 'athen atina atenas atene athenes',
  warsaw: 'warszawa varsovie varsovia varsavia',
  gothenburg: 'goteborg gotemburgo',
  paris: 'psg',
  saint: 'st',
  marseille: 'marsilya marsella marselha marsiglia marseilles',
  valencia: 'valence',
  zaragoza: 'saragosse',
  krakow: 'cracovie',
  united: 'utd',
  tottenham: 'spurs',
  dortmund: 'bvb',
  barcelona: 'barca',
  juventus: 'juve',
  atletico: 'atleti',
  monchengladbach: 'gladbach',
};

export const TOKEN_ALIASES: ReadonlyMap<string, string> = new Map(
  Object.entries(SPELLINGS).flatMap(([form, others]) =>
    others.split(' ').map((other): [string, string] => [other, form]),
  ),
);

/** Words that look like one another and never mean the same team. */
export const FALSE_FRIENDS: readonly (readonly [string, string])[] = [
  ['bayer', 'bayern'],
  ['sparta', 'spartak'],
  ['athletic', 'athletico'],
  ['union', 'unions'],
  ['niger', 'nigeria'],
  ['dominica', 'dominican'],
  ['gambia', 'zambia'],
  ['iceland', 'ireland'],
  ['villa', 'villarreal'],
  ['athletico', 'atletico'],
  ['atalanta', 'atlanta'],
  ['angers', 'rangers'],
  ['cruz', 'cruzeiro'],
];

/** Words that many clubs share: none of them names a club alone. */
export const GENERIC_CLUB_WORDS = words(
  'united city town real sporting athletic borussia dynamo dinamo olympique racing rovers wanderers albion county deportivo football sport saint sankt club calcio inter internacional atletico hotspur athletico',
);

export const CITY_WORDS = words(
  'manchester madrid milan paris sheffield bristol nottingham birmingham london lisbon lisboa istanbul glasgow berlin rome turin munich munchen liverpool newcastle',
);

/** Clubs whose name is also an everyday word; it counts only where a fixture would name a club. */
export const AMBIGUOUS_TEAM_WORDS = words('nice como');

/** Words that stand beside a club in a title without being part of its name. */
export const FIXTURE_FILLERS = words(
  'vs v versus x contre et e y and the de fc afc cf ac sc cd ud rc as us ssc la el le ve club calcio',
);

/** Words that complete a club's one-word name, so that "Inter Milan" is still Inter, and "Inter Miami" is not. */
export const PARTNER_WORDS: Readonly<Record<string, ReadonlySet<string>>> = {
  athletic: words('bilbao club'),
  inter: words('milan milano internazionale fc'),
  sporting: words('cp lisbon lisboa clube'),
};

/** Clubs that titles call by their town or by one word of a long name. */
export const SPECIAL_TEAM_RULES: readonly (readonly [club: RegExp, titleWord: string])[] = [
  [/\bvitoria (?:sc|guimaraes)\b|\bguimaraes\b/, 'guimaraes'],
  [/\bamadora\b/, 'estrela'],
];

/** Clubs of one city whose names share its word. A title that spells one of them out names that one alone. */
export const CITY_RIVALS: readonly RegExp[] = [
  /\bpsg\b|\bpar[ií]s[\s-]+(?:(?:saint|st\.?)[\s-]+germain|sg)\b/gi,
  /\bpar[ií]s\s+fc\b/gi,
];
