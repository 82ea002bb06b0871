import { useMemo } from 'preact/hooks';
import { NO_ANSWER } from '../core/line/noAnswer';
import { afterFirstPicture } from '../core/loading/firstPicture';
import { loadExtra } from '../core/loading/loadExtra';
import { useLoaded, useLoadedByKey } from '../core/page/useLoaded';
import type { Services } from '../core/services';
import type { RivalryMediaIndex } from '../domain/app/rivalryMedia';
import type { LoadedPictures } from '../domain/clubs/playerPhotos';
import type { StarPicks, Stars } from '../domain/clubs/stars';
import { FPL_LEAGUE_ID } from '../domain/match/leagues';
import type { Match } from '../domain/match/match';
import { matchLeagueId } from '../domain/match/matchStates';
import { nationalTeamIds } from '../domain/match/nationalTeams';
import { findDerby } from '../domain/match/rivalries';

export type PosterServices = Pick<
  Services,
  'matches' | 'starPicks' | 'playerPhotos' | 'rivalryMedia' | 'clubArt'
>;

/** What a list of poster cards shows besides the matches. */
export interface PosterMedia {
  /** The clubs' stars as the server chose them. */
  stars: Stars;
  /** Team id -> link to a picture of the club. */
  artMap: Record<string, string>;
  picks: StarPicks;
  /** To be called after an editor's change. */
  reloadPicks(): Promise<void>;
  /** The stars as the cards show them. */
  shownStars: Stars;
  rvIndex: RivalryMediaIndex;
  /** Pictures of rivalries and clubs, as far as they are loaded. */
  rvBlobs: LoadedPictures;
  caBlobs: LoadedPictures;
}

const NONE = {};
const unique = (keys: readonly (string | undefined)[]): string[] => [
  ...new Set(keys.filter(key => key !== undefined)),
];

const withPicture = (
  keys: readonly string[],
  index: Readonly<Record<string, { blob?: boolean }>>,
): string[] => keys.filter(key => index[key]?.blob);

/** The first picture doesn't wait for the stars, and so not for the rules that choose them. */
const loadStarRules = async () => {
  await afterFirstPicture();
  const rules = await loadExtra(() => import('../domain/clubs/stars'));
  // A failure is tried again once the line is back.
  if (!rules) throw new Error(NO_ANSWER);
  return rules;
};

/** Loads what poster cards need for these matches. Rivalries also dress the other cards. */
export const usePosterMedia = (
  { matches: football, starPicks, playerPhotos, rivalryMedia, clubArt }: PosterServices,
  matches: readonly Match[],
  enabled: boolean,
): PosterMedia => {
  const { clubIds, nationalIds, derbyKeys, fantasyClubs } = useMemo(
    () => ({
      clubIds: unique(
        matches.flatMap(({ homeTeam, awayTeam }) => [homeTeam.id, awayTeam.id].map(String)),
      ),
      nationalIds: nationalTeamIds(matches),
      derbyKeys: unique(matches.map(match => findDerby(match)?.key)),
      fantasyClubs: matches
        .filter(match => matchLeagueId(match) === FPL_LEAGUE_ID)
        .flatMap(({ homeTeam, awayTeam }) => [String(homeTeam.id), String(awayTeam.id)]),
    }),
    [matches],
  );

  const { value: rules } = useLoaded(enabled && loadStarRules, []);
  const { value: stars = NONE as Stars } = useLoaded(enabled && football.fetchStars, []);
  const { value: artMap = NONE } = useLoaded(enabled && football.fetchArtMap, []);
  const index = useLoaded(enabled && playerPhotos.fetchIndex, []);
  const photoIndex = index.value;
  const { value: artIndex = NONE } = useLoaded(enabled && clubArt.fetchIndex, []);
  const { value: rvIndex = NONE } = useLoaded(rivalryMedia.fetchIndex, []);
  const { value: knownPicks, set: setPicks } = useLoaded(
    enabled && (() => starPicks.fetchPicks().catch((): StarPicks => ({}))),
    [],
  );
  const picks = knownPicks ?? (NONE as StarPicks);

  const rvBlobs = useLoadedByKey(rvIndex, withPicture(derbyKeys, rvIndex), rivalryMedia.fetchBlobs);
  const caBlobs = useLoadedByKey(artIndex, withPicture(enabled ? clubIds : [], artIndex), keys =>
    clubArt.fetchBlobs(keys, artIndex),
  );
  const pickPictures = useLoadedByKey(picks, withPicture(enabled ? clubIds : [], picks), keys =>
    starPicks.fetchBlobs(keys, picks).catch(() => NONE),
  );

  // A squad is only needed where no editor has settled the club's star.
  const openClubs =
    enabled && knownPicks ? clubIds.filter(id => stars[id]?.name && !picks[id]) : [];
  const squads = useLoadedByKey(football, openClubs, async ids => {
    const teams = await Promise.all(ids.map(id => football.fetchTeam(id).catch(() => null)));
    return Object.fromEntries(ids.map((id, place) => [id, teams[place]?.squad ?? []]));
  });

  /** Club -> its star among the players of the fantasy game, who may have a better picture there. */
  const fantasyStars = useMemo(() => {
    const found = openClubs
      .filter(id => fantasyClubs.includes(id))
      .map(id => [id, rules?.findSquadPlayer(stars[id]?.name, squads[id])?.id] as const);
    return new Map(found.flatMap(([club, id]) => (id ? [[club, String(id)] as const] : [])));
  }, [openClubs.join(), fantasyClubs, stars, squads, rules]);
  const fantasy = useLoadedByKey(football, unique([...fantasyStars.values()]), ids =>
    football.fetchFplStatsOf(ids).catch(() => NONE),
  );

  const picked = useMemo(
    () => rules?.applyStarPicks(stars, picks, pickPictures, nationalIds) ?? (NONE as Stars),
    [rules, stars, picks, pickPictures, nationalIds],
  );
  /** Club -> keys of the stored pictures that its star may need. */
  const photoKeys = useMemo(() => {
    const keysOf = (star: Stars): string[] => [
      ...rules!.replacedBlobKeys(star, picks, photoIndex, nationalIds),
      ...rules!.replacedBlobKeysBySquad(star, picks, squads, photoIndex),
    ];
    return new Map(Object.entries(picked).map(([team, star]) => [team, keysOf({ [team]: star })]));
  }, [picked, picks, photoIndex, squads, nationalIds]);
  const allPhotoKeys = useMemo(() => unique([...photoKeys.values()].flat()), [photoKeys]);
  const photos = useLoadedByKey(photoIndex, enabled ? allPhotoKeys : [], keys =>
    playerPhotos.fetchBlobs(keys, photoIndex).catch(() => NONE),
  );
  // An editor may have chosen another star than the server, or another picture: none is drawn only to be replaced.
  const isChosen = knownPicks !== undefined && !index.isLoading;
  const shownStars = useMemo(() => {
    if (!rules || !isChosen) return NONE;
    const isSettled = (team: string): boolean => {
      const pick = picks[team];
      if (pick?.blob && !Object.hasOwn(pickPictures, team)) return false;
      if (!pick && clubIds.includes(team) && !squads[team]) return false;
      const inFantasy = fantasyStars.get(team);
      if (inFantasy && !Object.hasOwn(fantasy, inFantasy)) return false;
      return photoKeys.get(team)!.every(key => Object.hasOwn(photos, key));
    };
    const settled = Object.fromEntries(Object.entries(picked).filter(([team]) => isSettled(team)));
    const decided = rules.applyPhotoOverrides(settled, picks, photoIndex, photos, nationalIds);
    return rules.matchStarsToSquads(decided, picks, squads, fantasy, photoIndex, photos);
  }, [
    rules,
    isChosen,
    picked,
    picks,
    pickPictures,
    photoIndex,
    photoKeys,
    photos,
    squads,
    fantasy,
    fantasyStars,
    clubIds,
    nationalIds,
  ]);

  return {
    stars,
    artMap,
    picks,
    reloadPicks: async () => setPicks(await starPicks.fetchPicks()),
    shownStars,
    rvIndex,
    rvBlobs,
    caBlobs,
  };
};
