import { DAY_MS } from '../domain/base/time';
import { arabicAliasesKnown } from '../domain/clubs/names/lookups';
import { titleMentionsTeam } from '../domain/clubs/names/titles';

/** Clubs that many people follow, so their matches must be covered. */
export const STAR_CLUBS: readonly string[] = [
  'Al Ahly',
  'Zamalek',
  'Pyramids',
  'Al Masry',
  'National Bank of Egypt',
  'Al Nassr',
  'Al Hilal',
  'Al Ittihad',
  'Al Ahli',
  'Al Shabab',
  'Real Madrid',
  'FC Barcelona',
  'Liverpool FC',
  'Manchester City FC',
  'Manchester United FC',
  'Arsenal FC',
  'Galatasaray',
  'Fenerbahce',
];

/** How well the channels cover one club. */
export interface VideoCoverageRow {
  name: string;
  total: number;
  /** Language -> videos; "any" for those without one. */
  langs: Record<string, number>;
  newest: number | null;
  /** Whether Arabic titles about it can be recognised. */
  arabicName: boolean;
  level: 'none' | 'thin' | 'ok';
}

interface Titled {
  title?: string | null;
  ts?: number | null;
  lang?: string | null;
}

const DAYS = 14;
const ENOUGH = 3;

const levelOf = (total: number): VideoCoverageRow['level'] => {
  if (!total) return 'none';
  return total < ENOUGH ? 'thin' : 'ok';
};

const coverageOf = (name: string, recent: readonly Titled[]): VideoCoverageRow => {
  const hits = recent.filter(({ title }) => titleMentionsTeam(title, { name }));
  const langs: Record<string, number> = {};
  for (const { lang } of hits) langs[lang || 'any'] = (langs[lang || 'any'] ?? 0) + 1;
  return {
    name,
    total: hits.length,
    langs,
    newest: Math.max(0, ...hits.map(({ ts }) => ts ?? 0)) || null,
    arabicName: arabicAliasesKnown({ name }),
    level: levelOf(hits.length),
  };
};

/** The clubs with the fewest videos come first. */
export const videoCoverage = (
  items: readonly Titled[],
  clubs: readonly string[] = STAR_CLUBS,
  { now = Date.now(), days = DAYS }: { now?: number; days?: number } = {},
): VideoCoverageRow[] => {
  const recent = items.filter(({ title, ts }) => title && (!ts || ts >= now - days * DAY_MS));
  return clubs.map(name => coverageOf(name, recent)).sort((a, b) => a.total - b.total);
};
