import { boundedMemo } from '../../base/boundedMemo';
import { CLUB_ARABIC_ALIASES, COUNTRY_ALIASES, PLAYER_ALIASES, teamKey } from './aliases';
import { type AliasRow, mentionsAnyAlias, normalizeArabic } from './arabicText';
import { type NamedTeam, shortOf } from './text';

/** Whether a name's key and a row's key mean the same: equal, or one goes on where the other ends. */
export const keysRelate = (key: string, rowKey: string): boolean =>
  key !== '' &&
  (key === rowKey ||
    key.startsWith(`${rowKey} `) ||
    (key.includes(' ') && rowKey.startsWith(`${key} `)));

/** Rows under the keys that names really yield: "future fc" is looked up as "future". */
const byTeamKey = (rows: readonly AliasRow[]) =>
  rows.map(row => ({ row, rowKey: teamKey(row[0]) }));
const CLUB_ROWS = byTeamKey(CLUB_ARABIC_ALIASES);
const PLAYER_ROWS = byTeamKey(PLAYER_ALIASES);

const relatedRows = (rows: typeof CLUB_ROWS, key: string): AliasRow[] =>
  rows.filter(({ rowKey }) => keysRelate(key, rowKey)).map(({ row }) => row);

const rowsOfName = boundedMemo(3000, (name): readonly AliasRow[] => {
  const key = teamKey(name);
  const country = COUNTRY_ALIASES.get(key);
  return [...relatedRows(CLUB_ROWS, key), ...(country ? [[key, country] as const] : [])];
});

/** Every row with Arabic names of a club or a country. */
export const aliasesForTeam = (name: unknown): readonly AliasRow[] =>
  rowsOfName(String(name ?? ''));

const rowsOfTeam = (team: NamedTeam | null | undefined): readonly AliasRow[] =>
  team ? aliasesForTeam(team.name || shortOf(team)) : [];

const mentionsRow = (text: string, rows: readonly AliasRow[]): boolean =>
  rows.some(([, aliases]) => mentionsAnyAlias(text, aliases));

const arabicOf = boundedMemo(4000, normalizeArabic);

export const arabicMentionsTeam = (title: unknown, team: NamedTeam | null | undefined): boolean => {
  const text = arabicOf(String(title ?? ''));
  return text !== '' && mentionsRow(text, rowsOfTeam(team));
};

export const arabicMentionsPlayer = (
  title: unknown,
  player: { name?: string | null } | null | undefined,
): boolean => {
  const text = arabicOf(String(title ?? ''));
  return text !== '' && mentionsRow(text, relatedRows(PLAYER_ROWS, teamKey(player?.name)));
};

const KNOWN_ROWS: readonly AliasRow[] = [...CLUB_ARABIC_ALIASES, ...COUNTRY_ALIASES];

/** Whether a text names any club or country that we know in Arabic. */
export const arabicMentionsKnownTeam = (title: unknown): boolean => {
  const text = arabicOf(String(title ?? ''));
  return text !== '' && mentionsRow(text, KNOWN_ROWS);
};

/** Whether a title names a club or country besides these. What follows "|" or ":" is the channel's or the league's. */
export const arabicMentionsOtherTeam = (title: unknown, teams: readonly NamedTeam[]): boolean => {
  const text = arabicOf(
    String(title ?? '')
      .split('|')[0]!
      .split(':')[0]!,
  );
  if (!text) return false;
  const own = new Set(teams.flatMap(rowsOfTeam).flatMap(([, aliases]) => aliases));
  // A row that shares a name with theirs is the same club under another key.
  const others = KNOWN_ROWS.filter(([, aliases]) => !aliases.some(alias => own.has(alias)));
  return mentionsRow(text, others);
};

/** Whether the Arabic name of a club or country is known at all. */
export const arabicAliasesKnown = (team: NamedTeam | null | undefined): boolean =>
  rowsOfTeam(team).length > 0;
