export interface Stage {
  /** The feed's name for it. */
  name: 'QUARTER_FINALS' | 'SEMI_FINALS' | 'FINAL';
  /** One leg in each of these weeks; what can't be played then comes soon after. */
  weeks: readonly number[];
}

export interface Cup {
  leagueId: number;
  /** How many groups there are first, and the weeks of their matchdays. */
  groups?: { count: number; weeks: readonly number[] };
  /** Clubs of one country never meet. */
  isInternational?: true;
  stages: readonly Stage[];
  /** The club at whose ground the final is played. */
  finalAt: string;
}

/** This cup's fifth matchday is on when the first season opens. */
export const CHAMPIONS_LEAGUE = 2001;

export const CUPS: readonly Cup[] = [
  {
    leagueId: CHAMPIONS_LEAGUE,
    groups: { count: 4, weeks: [2, 6, 11, 16, 23, 27] },
    isInternational: true,
    stages: [
      { name: 'QUARTER_FINALS', weeks: [29, 31] },
      { name: 'SEMI_FINALS', weeks: [33, 36] },
      { name: 'FINAL', weeks: [40] },
    ],
    finalAt: 'GER',
  },
  {
    leagueId: 2146,
    groups: { count: 2, weeks: [3, 7, 12, 17, 24, 28] },
    isInternational: true,
    stages: [
      { name: 'SEMI_FINALS', weeks: [32, 35] },
      { name: 'FINAL', weeks: [39] },
    ],
    finalAt: 'POR',
  },
  {
    leagueId: 9016,
    stages: [
      { name: 'QUARTER_FINALS', weeks: [12] },
      { name: 'SEMI_FINALS', weeks: [18] },
      { name: 'FINAL', weeks: [24] },
    ],
    finalAt: 'EGY',
  },
];
