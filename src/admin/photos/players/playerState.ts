import type { OpenPhotoReport } from '../../../core/stores/photoReportStore';
import {
  choosePlayerPhoto,
  findPhotoEntry,
  type LoadedPictures,
  type PlayerPhotoIndex,
  resolvePlayerPhoto,
} from '../../../domain/clubs/playerPhotos';
import type { SquadPlayer } from '../../../domain/clubs/squads';
import { type LeagueGroup, leagueGroup } from '../../../domain/match/leagues';

type Tiered = Parameters<typeof leagueGroup>[0];

const TIER_GROUPS = [
  ['top', 'Top leagues'],
  ['other', 'Other leagues'],
  ['intl', 'National teams'],
] as const satisfies readonly (readonly [string, LeagueGroup])[];
export type Tier = (typeof TIER_GROUPS)[number][0];

/** The leagues as the desk sorts them. */
export const TIERS = TIER_GROUPS.map(
  ([key, label]) => [key, label, (league: Tiered) => leagueGroup(league) === label] as const,
);

export const tierOf = (league: Tiered): Tier => TIERS.find(([, , test]) => test(league))![0];

/** What state a player's picture can be in, in the order in which the desk lists them. */
export const PLAYER_STATES = ['reported', 'missing', 'borrowed', 'fixed', 'ok'] as const;
export type PlayerPhotoState = (typeof PLAYER_STATES)[number];

export const needsWork = (state: PlayerPhotoState): boolean =>
  state === 'reported' || state === 'missing' || state === 'borrowed';

export type Reports = ReadonlyMap<string, OpenPhotoReport>;

export const reportsById = (reports: readonly OpenPhotoReport[]): Reports =>
  new Map(reports.map(report => [report.playerId, report]));

interface Known {
  reports: Reports;
  index: PlayerPhotoIndex;
  /** The picture that people see. */
  photo: string | null;
}

export const playerState = (
  player: Pick<SquadPlayer, 'id' | 'name' | 'national' | 'photoLinked'>,
  { reports, index, photo }: Known,
): PlayerPhotoState => {
  if (reports.has(String(player.id))) return 'reported';
  if (findPhotoEntry(player, index)) return 'fixed';
  if (!photo) return 'missing';
  return player.photoLinked ? 'borrowed' : 'ok';
};

/** The picture that people see: from the statistics or the squad, after the editors' decision. */
export const shownPhoto = (
  player: SquadPlayer,
  index: PlayerPhotoIndex,
  blobs: LoadedPictures,
  overrides?: Record<string, { photo?: string | null }> | null,
): string | null =>
  resolvePlayerPhoto({ ...player, photo: choosePlayerPhoto(player, overrides) }, index, blobs);
