import { useLoaded } from '../core/page/useLoaded';
import type { Services } from '../core/services';

type Sources = Pick<Services, 'profiles' | 'matches'>;

const fetchLeagues = async ({ profiles, matches }: Sources, name: string): Promise<number[]> => {
  const { favClubs = [] } = (await profiles.fetch(name)) ?? {};
  const teams = await Promise.all(
    favClubs.map(({ id }) => matches.fetchTeam(id).catch(() => null)),
  );
  return [...new Set(teams.flatMap(team => team?.leagueIds ?? []))];
};

/** The leagues of a person's favourite clubs, to be suggested as their first ones. Undefined until they are known. */
export const useFavouriteLeagues = (
  services: Sources,
  name: string,
  isWanted: boolean,
): readonly number[] | undefined =>
  useLoaded(isWanted && (() => fetchLeagues(services, name)), [services, name]).value;
