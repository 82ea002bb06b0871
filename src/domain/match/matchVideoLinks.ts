import { isRecord } from '../base/isRecord';
import { toList } from '../base/toList';

export const MAX_MATCH_VIDEOS = 20;
/** The error that a moderator reads when a match can take no further link. */
export const MATCH_VIDEOS_FULL = `A match can have ${MAX_MATCH_VIDEOS} video links. Remove one first.`;

/** A video that a moderator attached to a match. */
export interface MatchVideoLink {
  url: string;
  kind: 'highlights' | 'goal' | 'clip';
  title: string;
  ts: number;
  /** The scorer, and the minute. */
  who?: string;
  min?: number;
}

export const matchVideoLinks = (stored: unknown): MatchVideoLink[] =>
  toList<MatchVideoLink>(stored).filter(link => isRecord(link) && typeof link.url === 'string');
