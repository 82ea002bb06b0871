import type { Services } from '../../core/services';
import type { ReportSummary } from '../../core/stores/reportStore';
import { forgetAvatarPhoto } from '../../core/ui/Avatar';
import { PLAIN_AVATAR } from '../../domain/people/profile';

type Stores = Pick<Services, 'reports' | 'social' | 'profiles' | 'room'>;

const partsOf = ({ key }: ReportSummary): string[] => key.split(':').slice(1);

/** The room that a reported message was written in; null when it is about something else. */
export const roomOf = (report: ReportSummary): string | null => {
  const [place = ''] = partsOf(report);
  return report.type === 'comment' && place.startsWith('m') ? place.slice(1) : null;
};

/** Takes away what was reported. It can't be brought back. */
const deleteContent = async (stores: Stores, report: ReportSummary): Promise<void> => {
  const { social, profiles, room } = stores;
  const [first = '', second = ''] = partsOf(report);
  const roomId = roomOf(report);
  if (roomId !== null) return room.remove(roomId, second);
  if (report.type === 'comment') return social.deleteComment(first, second);
  if (report.type === 'avatar') await profiles.clearPhoto(first);
  const profile = await profiles.fetch(first);
  const change = report.type === 'avatar' ? { avatar: PLAIN_AVATAR } : { bio: '' };
  if (profile) await profiles.save(first, { ...profile, ...change });
  forgetAvatarPhoto(first);
};

/** What the owner can do about a report. */
export const decisionsOn = (stores: Stores, report: ReportSummary, by: string) => {
  const { reports } = stores;
  return {
    remove: async () => {
      await deleteContent(stores, report);
      await reports.decide(report.key, 'removed', by);
    },
    hide: () => reports.decide(report.key, 'hidden', by),
    restore: () => reports.decide(report.key, 'cleared', by),
    clear: () => reports.dismiss(report.key),
  };
};

export type Decision = keyof ReturnType<typeof decisionsOn>;
