import { asNumber } from '../base/asNumber';
import { asText } from '../base/asText';
import { childrenOf } from '../base/childrenOf';
import { isRecord } from '../base/isRecord';
import { longHash } from '../base/longHash';
import { normalizeProfile } from '../people/profile';
import { type ReportReason, reportReason } from './communityReports';

/** What somebody said about a thing. */
interface Said {
  /** The bio or photo that was meant, as these can change. When missing, it counts for any. */
  about?: string;
  ts: number;
}

export interface ReportVote extends Said {
  reason: ReportReason;
}

export type ReportStatus = 'hidden' | 'removed' | 'cleared';

/** The owner's decision. */
export interface ReportState extends Said {
  status: ReportStatus;
  by: string;
}

/**
 * What a profile shows now, as reports name it: a bio as it is written, a face by its mark. Undefined for everything
 * that stays as it is.
 */
export const shownInProfile = (
  type: string,
  stored: unknown,
  photo: unknown,
): string | undefined => {
  const { bio, avatar } = normalizeProfile(stored);
  if (type === 'bio') return bio;
  if (type !== 'avatar') return undefined;
  return avatar.type === 'preset' ? avatar.id : longHash(asText(photo));
};

/** A person, or a message in a match room: what was fine so far can be reported again, and counts from one. */
const GOES_ON = /^(?:user|comment:m[^:]*):/;

const readSaid = (stored: unknown): Said => {
  const { about, ts } = isRecord(stored) ? stored : {};
  return { about: typeof about === 'string' ? about : undefined, ts: asNumber(ts) || 0 };
};

const readVote = ([name, stored]: [string, unknown]) => ({
  name,
  reason: reportReason(isRecord(stored) && stored.reason),
  ...readSaid(stored),
});

/**
 * Who reported this bio or photo, and what was decided about it; what was said about another one is over. Without
 * `now`, it is about the one that the latest report meant.
 */
export const reportCase = (key: string, by: unknown, state: unknown, now?: string) => {
  const decision = readSaid(state);
  const all = childrenOf(by)
    .map(readVote)
    // A vote that doesn't say meant the same as the decision that followed it.
    .map(vote => (vote.ts > decision.ts ? vote : { ...vote, about: vote.about ?? decision.about }));
  const latest = Math.max(0, ...all.map(({ ts }) => ts));
  const about = now ?? all.find(({ ts }) => ts === latest)?.about;
  const isMeant = (said: Said): boolean =>
    said.about === undefined || about === undefined || said.about === about;

  const status = isRecord(state) && isMeant(decision) ? asText(state.status) : '';
  const isOpenAgain = status === 'cleared' && GOES_ON.test(key) && latest > decision.ts;
  return {
    about,
    votes: all.filter(vote => isMeant(vote) && (!isOpenAgain || vote.ts > decision.ts)),
    status: isOpenAgain ? null : ((status || null) as ReportStatus | null),
  };
};
