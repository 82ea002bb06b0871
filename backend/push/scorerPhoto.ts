import { isRecord } from '../../src/domain/base/isRecord';
import { isSecureLink } from '../../src/domain/base/links';
import { squadPhotoMatcher } from '../../src/domain/clubs/names/squadPhotos';
import {
  findPhotoEntry,
  type PlayerPhotoIndex,
  resolvePlayerPhoto,
} from '../../src/domain/clubs/playerPhotos';
import { tagSquad } from '../../src/domain/clubs/squads';
import type { TeamRef } from '../../src/domain/match/match';
import type { Database } from '../database/database';

/** The picture of a scorer as the pages show it; none when it lies in the database, where no phone gets it. */
export const scorerPhoto = (
  { read }: Database,
  team: TeamRef,
  name: string,
): string | undefined => {
  const decisions = (read('app_data/playerphotos') ?? {}) as PlayerPhotoIndex;
  const reported = Object.values(read('app_data/photoflags') ?? {}).map(flag =>
    isRecord(flag) ? flag.photo : null,
  );
  const squad = tagSquad(read(`cache_v2/teams/${team.id}`) as { squad?: unknown } | null);
  const photoOf = squadPhotoMatcher(
    squad.map(player => ({
      name: player.name,
      photo: findPhotoEntry(player, decisions)?.p.blob
        ? null
        : resolvePlayerPhoto(player, decisions),
    })),
  );
  const photo = photoOf(name);
  return isSecureLink(photo) && !reported.includes(photo) ? photo : undefined;
};
