import { useEffect, useMemo, useState } from 'preact/hooks';
import { pageNow } from '../../../core/page/pageClock';
import { useLoaded } from '../../../core/page/useLoaded';
import { isLeaguePlayerPng } from '../../../domain/clubs/photoLinks';
import { ACTIVE_LEAGUES } from '../../../domain/match/leagues';
import { nationalTeamIds } from '../../../domain/match/nationalTeams';
import { cutoutPicture } from '../../../effects/pictures/cutOut';
import type { DeskServices } from '../players/settleReports';
import { casesOf, clubsIn, type StarCase, type StarData, type Tested } from './starCases';

type Stores = Pick<DeskServices, 'matches' | 'starPicks'>;

const AT_ONCE = 4;

const loadStars = async ({ matches, starPicks }: Stores): Promise<StarData> => {
  const [stars, cands, leagues] = await Promise.all([
    matches.fetchStars(),
    starPicks.fetchCandidates(),
    Promise.all(
      ACTIVE_LEAGUES.map(async ({ id, name }) => ({
        name,
        matches: await matches.fetchFixtures(id).then(
          fixtures => fixtures.matches,
          () => [],
        ),
      })),
    ),
  ]);
  const nationalIds = nationalTeamIds(leagues.flatMap(league => league.matches));
  return { clubs: clubsIn(leagues), stars, cands, nationalIds };
};

const loadPicks = async ({ starPicks }: Stores) => {
  const picks = await starPicks.fetchPicks();
  const stored = Object.keys(picks).filter(id => picks[id]?.blob);
  return { picks, blobs: await starPicks.fetchBlobs(stored, picks) };
};

/** Tries to cut out a few pictures at a time, as the cards would. The results are kept until the page is left. */
const useCutoutTest = (cases: readonly StarCase[]): { tested: Tested; isTesting: boolean } => {
  const [tested, setTested] = useState<Tested>({});
  const waiting = cases.filter(
    ({ club, star, pick }) =>
      star?.photo && !pick && !tested[club.id] && !isLeaguePlayerPng(star.photo),
  );
  const next = waiting.slice(0, AT_ONCE);
  useEffect(() => {
    if (!next.length) return;
    let isWanted = true;
    const tests = next.map(async ({ club, star }) => {
      const cutout = await cutoutPicture(star!.photo!);
      return [club.id, cutout ? 'ok' : 'fail'] as const;
    });
    void Promise.all(tests).then(
      results => isWanted && setTested(known => ({ ...known, ...Object.fromEntries(results) })),
    );
    return () => {
      isWanted = false;
    };
  }, [next.map(({ club }) => club.id).join()]);
  return { tested, isTesting: waiting.length > 0 };
};

/** The cover players of all clubs, with what the editors decided. */
export const useStarDesk = (services: Stores) => {
  const data = useLoaded(() => loadStars(services), []);
  const decided = useLoaded(() => loadPicks(services), []);

  const cases = useMemo(
    () =>
      data.value && decided.value
        ? casesOf(data.value, decided.value.picks, decided.value.blobs, pageNow())
        : undefined,
    [data.value, decided.value],
  );

  return {
    cases,
    ...useCutoutTest(cases ?? []),
    hasFailed: !cases && Boolean(data.error || decided.error),
    retry: () => {
      data.reload();
      decided.reload();
    },
    /** Reads the decisions again; once this resolves, the list is up to date. */
    refresh: () => loadPicks(services).then(decided.set, decided.reload),
  };
};
