import { shortName } from './shortName';

interface Named {
  name?: string | null;
  short?: string | null;
  shortName?: string | null;
}

/** A team's short display name; empty when the record names no team. */
export const teamShortName = (team: Named | null | undefined): string => {
  const short = team?.short ?? team?.shortName;
  return team?.name || short ? shortName(team?.name, short) : '';
};
