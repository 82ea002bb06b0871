import { useMemo } from 'preact/hooks';
import { useLoaded } from '../core/page/useLoaded';
import { boundedMemo } from '../domain/base/boundedMemo';
import { nameColor } from '../domain/base/nameColor';
import { clubColor } from './clubColor';
import { type CrestColors, twoColors } from './crestColors';
import { knownCrest, learnCrest } from './crestMemo';

interface Crested {
  id?: number | string | null;
  name?: string | null;
  crest?: string | null;
}

interface Teams {
  homeTeam?: Crested | null;
  awayTeam?: Crested | null;
}

/** Worn for the moment that a crest is looked at for the first time: no club's colour, so nothing flashes. */
const WAITING: CrestColors = ['#3c4a73', '#5b6a94'];

const colorsOfName = boundedMemo(400, (name): CrestColors => {
  const color = nameColor(name);
  return [color, color];
});

const useCrest = (team: Crested | null | undefined): CrestColors => {
  const crest = team?.crest;
  const colors = knownCrest(crest);
  useLoaded(!colors && crest && (() => learnCrest(crest)), [crest]);
  if (colors === undefined) return WAITING;
  return colors ?? colorsOfName(String(team?.id ?? team?.name ?? ''));
};

/**
 * What the two clubs of a match wear, "#rrggbb", taken from their crests and kept apart where they are
 * alike. The pair stays the same object as long as it says the same.
 */
export const useClubColors = ({ homeTeam, awayTeam }: Teams): { home: string; away: string } => {
  const home = useCrest(homeTeam);
  const away = useCrest(awayTeam);
  return useMemo(() => twoColors(home, away), [home, away]);
};

/** What a club's own pages wear: the colour that its record names, else its crest's. */
export const useClubColor = (
  team: (Crested & { colors?: string | null }) | null | undefined,
): string => {
  const [main] = useCrest(team);
  return clubColor(team, main);
};
