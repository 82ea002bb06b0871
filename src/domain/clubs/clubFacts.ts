import { cleanText } from '../base/idRules';
import { isSecureLink } from '../base/links';
import type { Team } from '../match/match';

/** Facts that an editor can type in where the feed has none. Numbers have a range, texts a length. */
export const CLUB_FACT_FIELDS = [
  { key: 'venue', label: 'Stadium', kind: 'text', max: 80 },
  { key: 'capacity', label: 'Stadium capacity', kind: 'number', min: 500, max: 200_000 },
  { key: 'founded', label: 'Founded (year)', kind: 'number', min: 1800, max: 2100 },
  { key: 'colors', label: 'Club colours', kind: 'text', max: 60 },
  { key: 'address', label: 'Address / city', kind: 'text', max: 120 },
  { key: 'website', label: 'Website (https://…)', kind: 'link' },
  { key: 'coachName', label: 'Head coach', kind: 'text', max: 60 },
  { key: 'coachNationality', label: 'Coach nationality', kind: 'text', max: 40 },
] as const;
type Field = (typeof CLUB_FACT_FIELDS)[number];
export type ClubFactKey = Field['key'];

export interface ClubFacts {
  venue?: string;
  capacity?: number;
  founded?: number;
  colors?: string;
  address?: string;
  website?: string;
  coachName?: string;
  coachNationality?: string;
  by?: string;
  ts?: number;
}

interface CheckedFacts {
  ok: boolean;
  value: ClubFacts;
  errors: { [key in ClubFactKey]?: string };
}

/** Which field of the coach a fact is about. */
const COACH_FIELDS = { coachName: 'name', coachNationality: 'nationality' } as const;
const isCoachField = (key: ClubFactKey): key is keyof typeof COACH_FIELDS => key in COACH_FIELDS;

/** Eight characters of scheme, then 3 to 300. */
const LINK_SHAPE = /^\S{11,308}$/;

type Club = Partial<Team> | null | undefined;

const wholeNumber = (field: Field & { kind: 'number' }, typed: unknown): number => {
  const value = Number(String(typed).replace(/[,\s]/g, ''));
  if (Number.isInteger(value) && value >= field.min && value <= field.max) return value;
  throw new Error(`${field.label}: a whole number from ${field.min} to ${field.max}`);
};

const website = (typed: unknown): string => {
  const link = String(typed)
    .trim()
    .replace(/^http:\/\//i, 'https://');
  if (isSecureLink(link) && LINK_SHAPE.test(link)) return link;
  throw new Error('Website must start with https://');
};

const cleanFact = (field: Field, typed: unknown): string | number => {
  if (field.kind === 'number') return wholeNumber(field, typed);
  return field.kind === 'link' ? website(typed) : cleanText(typed, field.max);
};

/** Blank fields are left out; the others are clean, or have the sentence that the editor sees. */
export const validateClubFacts = (
  input: {
    readonly [key in ClubFactKey]?: unknown;
  },
): CheckedFacts => {
  const value: Record<string, string | number> = {};
  const errors: CheckedFacts['errors'] = {};
  for (const field of CLUB_FACT_FIELDS) {
    const typed = input[field.key] ?? '';
    if (!String(typed).trim()) continue;
    try {
      const fact = cleanFact(field, typed);
      if (fact !== '') value[field.key] = fact;
    } catch (error) {
      errors[field.key] = (error as Error).message;
    }
  }
  return { ok: !Object.keys(errors).length, value, errors };
};

/** What the club's data already says; a colour code is no answer to "Club colours". */
export const currentFactValue = (club: Club, key: ClubFactKey): string => {
  const value = isCoachField(key) ? club?.coach?.[COACH_FIELDS[key]] : club?.[key];
  const text = String(value ?? '');
  return key === 'colors' && text.startsWith('#') ? '' : text;
};

/** The club's data with the typed facts in place of its own. */
export const applyClubFacts = <C extends Partial<Team>>(
  club: C,
  facts: ClubFacts | null | undefined,
): C => {
  const next: Record<string, unknown> = { ...club };
  for (const { key } of CLUB_FACT_FIELDS) {
    const fact = facts?.[key];
    if (!fact) continue;
    if (isCoachField(key)) next.coach = { ...(next.coach as object), [COACH_FIELDS[key]]: fact };
    else next[key] = fact;
  }
  return next as C;
};

export const missingFacts = (club: Club): readonly Field[] =>
  CLUB_FACT_FIELDS.filter(({ key }) => !currentFactValue(club, key));

/** Whole percent. */
export const factsCompleteness = (club: Club): number => {
  const all = CLUB_FACT_FIELDS.length;
  return Math.round(((all - missingFacts(club).length) / all) * 100);
};
