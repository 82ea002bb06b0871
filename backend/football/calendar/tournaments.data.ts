export interface Tournament {
  leagueId: number;
  /** How many groups there are first. */
  groups: 2 | 4;
  /** From the first match to the final. */
  weeks: number;
  /** Europe's clubs go on meanwhile, as none of their players take part. */
  isBesideClubs?: true;
  /** The final is played on the first one, whose time zone counts for all of them. */
  grounds: string;
}

/** National sides meet in one place, in the days that the catalogue of leagues gives. */
export const TOURNAMENTS: readonly Tournament[] = [
  { leagueId: 9015, groups: 2, weeks: 2, isBesideClubs: true, grounds: 'KSA HIL ITT' },
  { leagueId: 9012, groups: 2, weeks: 2, grounds: 'MAR ALG TUN' },
  { leagueId: 9013, groups: 2, weeks: 2, grounds: 'ENG MUN ARS LIV' },
  { leagueId: 9014, groups: 2, weeks: 2, grounds: 'ARG URU BRA' },
  { leagueId: 9006, groups: 4, weeks: 3, grounds: 'SPA BAR SEV BET' },
];
