import { asNumber } from '../base/asNumber';
import { isRecord } from '../base/isRecord';
import { DAY_MS } from '../base/time';
import { toList } from '../base/toList';
import { LEAGUE_ROWS } from './leagues.data';

export interface League {
  id: number;
  name: string;
  /** The region shown beside the name. */
  country: string;
  color: string;
  /** Base points of a correct pick. */
  weight: 1 | 2 | 3;
  /** Place in menus, the smaller first. */
  nav?: number;
  active: boolean;
  /** Who feeds its fixtures. */
  source: 'fd' | 'espn' | 'sofascore' | 'sap';
  /** Codes and numbers of the competition at the providers. */
  fd?: string;
  espn?: string;
  espnLive?: string;
  sofaT?: number;
  sofa?: number;
  sofaSeason?: number;
  sapT?: number;
  clubs?: boolean;
  nations?: boolean;
  /** First and last day of a tournament that isn't played every year. */
  window?: readonly [string, string];
  logo?: string;
  /** Number of its picture under the deployment's logo address. */
  logoNo?: number;
}

/** League id -> when the server says that its season is played, in ms. */
export type SeasonWindows = Record<string, { start: number; end: number }>;

export const WINDOW_LEAD_DAYS = 60;
export const WINDOW_TAIL_DAYS = 10;
const LAST_PLACE = 99;

/** The league whose players a fantasy game follows: their minutes, form and injuries are known. */
export const FPL_LEAGUE_ID = 2021;

export const LEAGUES: readonly League[] = LEAGUE_ROWS.map(row => ({ ...row, active: true }));
export const ACTIVE_LEAGUES = LEAGUES.filter(league => league.active);
export const fdLeagues = ACTIVE_LEAGUES.filter(league => league.source === 'fd');
export const espnLeagues = ACTIVE_LEAGUES.filter(league => league.source === 'espn');

const byId = new Map(LEAGUES.map(league => [league.id, league]));

let seasonWindows: SeasonWindows = {};

const isAround = (now: number, start: number, end: number): boolean =>
  now >= start - WINDOW_LEAD_DAYS * DAY_MS && now <= end + WINDOW_TAIL_DAYS * DAY_MS;

/** A tournament shows while either its own window or the server's is near; everything else always does. */
export const leagueInWindow = (
  league: League,
  now = Date.now(),
  windows: SeasonWindows = seasonWindows,
): boolean => {
  if (!league.window) return true;
  const season = windows[league.id];
  if (
    Number.isFinite(season?.start) &&
    Number.isFinite(season?.end) &&
    isAround(now, season!.start, season!.end)
  ) {
    return true;
  }
  const [first, last] = league.window;
  return isAround(now, Date.parse(first), Date.parse(last) + DAY_MS);
};

const leaguesToShow = (now: number): League[] =>
  ACTIVE_LEAGUES.filter(league => leagueInWindow(league, now)).sort(
    (a, b) => (a.nav ?? LAST_PLACE) - (b.nav ?? LAST_PLACE),
  );

/** The leagues of every menu, in menu order. One shared list: new season windows refill it in place. */
export const visibleLeagues: League[] = leaguesToShow(Date.now());

/** Those that clubs play in. */
export const clubLeagues = (): League[] => visibleLeagues.filter(({ nations }) => !nations);

export const setSeasonWindows = (windows: unknown, now = Date.now()): void => {
  seasonWindows = isRecord(windows) ? (windows as SeasonWindows) : {};
  visibleLeagues.splice(0, visibleLeagues.length, ...leaguesToShow(now));
};

export const leagueById = (id: unknown): League | null => byId.get(Number(id)) ?? null;

export const leagueWeight = (id: unknown): number => leagueById(id)?.weight ?? 1;

export const liveFeedSlug = (league: League | null | undefined): string | null =>
  league?.espn ?? league?.espnLive ?? null;

const chosenLeagues = (stored: unknown): number[] => {
  const chosen = new Set(toList(stored).map(asNumber));
  return visibleLeagues.map(league => league.id).filter(id => chosen.has(id));
};

/** The competitions that a person plays in, in menu order, without those out of season. */
export const myLeagues = (user: { leagues?: unknown } | null | undefined): number[] =>
  chosenLeagues(user?.leagues);

/** The competitions that a person follows on the fixtures pages. */
export const myFixtureLeagues = (user: { fixLeagues?: unknown } | null | undefined): number[] =>
  chosenLeagues(user?.fixLeagues);

export const LEAGUE_GROUPS = ['Top leagues', 'Other leagues', 'National teams'] as const;
export type LeagueGroup = (typeof LEAGUE_GROUPS)[number];

export const leagueGroup = (league: Pick<League, 'nations'> & { weight?: number }): LeagueGroup => {
  if (league.nations) return 'National teams';
  return (league.weight ?? 1) >= 2 ? 'Top leagues' : 'Other leagues';
};

/** Where this deployment finds the logos, without a slash at the end. An empty address has no pictures. */
interface LogoBases {
  /** `<numbered>/<logoNo>.png` */
  numbered: string;
  /** `<crests>/<fd>.png` */
  crests: string;
  /** `<tournaments>/<sofa>/image` */
  tournaments: string;
  /** `<drawn>/<id>.svg`; when set, it serves every league that has a logo. */
  drawn: string;
}

const logoBases: LogoBases = { numbered: '', crests: '', tournaments: '', drawn: '' };

export const setLogoBases = (bases: Partial<LogoBases>): void => {
  Object.assign(logoBases, bases);
};

export const leagueLogo = (league: League | null | undefined): string | null => {
  if (!league) return null;
  if (league.logo) return league.logo;
  const { numbered, crests, tournaments, drawn } = logoBases;
  const places: [string, string | number | undefined, string][] = [
    [numbered, league.logoNo, '.png'],
    [crests, league.fd, '.png'],
    [tournaments, league.sofa, '/image'],
  ];
  const place = places.find(([, picture]) => picture !== undefined);
  if (!place) return null;
  if (drawn) return `${drawn}/${league.id}.svg`;
  const [base, picture, ending] = place;
  return base ? `${base}/${picture}${ending}` : null;
};
