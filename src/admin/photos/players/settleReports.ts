import type { Services } from '../../../core/services';
import type { PhotoPlayer } from '../../../domain/clubs/playerPhotos';
import type { Reports } from './playerState';

export type DeskServices = Pick<Services, 'matches' | 'playerPhotos' | 'photoFlags' | 'starPicks'>;
export type PhotoWriter = Pick<Services['playerPhotos'], 'setUrl' | 'setBlob' | 'hide' | 'clear'>;

/** Writes pictures like the store does. Replacing or hiding a reported picture also settles the report. */
export const settleReports = (
  { playerPhotos, photoFlags }: Pick<DeskServices, 'playerPhotos' | 'photoFlags'>,
  reports: Reports,
  me: string,
): PhotoWriter => {
  const settle = async ({ id }: PhotoPlayer): Promise<void> => {
    const report = reports.get(String(id));
    // The picture has been changed even if this fails; the report then just stays in the list.
    if (report) await photoFlags.resolve(me, report, 'remove').catch(() => {});
  };
  return {
    setUrl: async (player, url, by) => {
      await playerPhotos.setUrl(player, url, by);
      await settle(player);
    },
    setBlob: async (player, picture, by) => {
      await playerPhotos.setBlob(player, picture, by);
      await settle(player);
    },
    hide: async (player, by) => {
      await playerPhotos.hide(player, by);
      await settle(player);
    },
    clear: player => playerPhotos.clear(player),
  };
};
