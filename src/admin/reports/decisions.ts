import type { Services } from '../../core/services';
import type { ReportSummary } from '../../core/stores/reportStore';
import { shownContent } from '../../core/stores/shownContent';
import { forgetAvatarPhoto } from '../../core/ui/Avatar';
import { PLAIN_AVATAR } from '../../domain/people/profile';
import type { ReportStatus } from '../../domain/rooms/reportCase';

type Stores = Pick<Services, 'reports' | 'social' | 'profiles' | 'room'>;

const partsOf = ({ key }: ReportSummary): string[] => key.split(':').slice(1);

/** The room that a reported message was written in; null when it is about something else. */
export const roomOf = (report: ReportSummary): string | null => {
  const [place = ''] = partsOf(report);
  return report.type === 'comment' && place.startsWith('m') ? place.slice(1) : null;
};

/** Returns whether it was still there. It can't be brought back. */
const deleteContent = async (stores: Stores, report: ReportSummary): Promise<boolean> => {
  const { social, profiles, room } = stores;
  const { type, about } = report;
  const [first = '', second = ''] = partsOf(report);
  const roomId = roomOf(report);
  if (type === 'comment') {
    await (roomId === null ? social.deleteComment(first, second) : room.remove(roomId, second));
    return true;
  }
  // Nobody loses a bio or photo that wasn't the reported one.
  if (about !== undefined && about !== (await shownContent(profiles, type, first))) return false;
  if (type === 'avatar') await profiles.clearPhoto(first);
  await profiles.change(first, type === 'avatar' ? { avatar: PLAIN_AVATAR } : { bio: '' });
  forgetAvatarPhoto(first);
  return true;
};

/** Deleted comments don't come back, and people were never hidden. */
const comesBack = ({ type, hidden, status }: ReportSummary): boolean =>
  hidden && type !== 'user' && status !== 'removed';

/** What the owner can do about a report. Each returns what became of it, in words for the screen. */
export const decisionsOn = (stores: Stores, report: ReportSummary, by: string) => {
  const { reports, room, profiles } = stores;
  const { key, type, ts } = report;
  const [first = ''] = partsOf(report);
  /** Older reports don't say which bio or photo they mean: for those, it is the one that the owner sees. */
  const meant = async (): Promise<string | undefined> =>
    report.about ?? (await shownContent(profiles, type, first));
  const decide = async (status: ReportStatus, about?: string): Promise<void> =>
    reports.decide(key, status, by, { about: about ?? (await meant()), ts });
  return {
    remove: async (): Promise<string> => {
      const about = await meant();
      const wasThere = await deleteContent(stores, report);
      await decide('removed', about);
      return wasThere ? 'Deleted.' : 'They have changed it already: nothing was deleted.';
    },
    hide: async (): Promise<string> => {
      await decide('hidden');
      return type === 'user'
        ? 'Noted. Nobody is hidden by it: a ban under Users keeps somebody out.'
        : 'Stays hidden.';
    },
    restore: async (): Promise<string> => {
      const roomId = roomOf(report);
      // A room hides its messages by their reporters' marks.
      if (roomId !== null) await room.clearReports(roomId, partsOf(report)[1]!);
      await decide('cleared');
      return comesBack(report) ? 'It shows again.' : 'Marked as fine.';
    },
    clear: async (): Promise<string> => {
      await reports.dismiss(key);
      return 'Report cleared.';
    },
  };
};

export type Decision = keyof ReturnType<typeof decisionsOn>;
