import type { MatchDetail, MatchShot } from '../../domain/clubs/footballRecords';
import type { Match, MatchMark } from '../../domain/match/match';
import type { MatchVideo } from '../../providers/matchVideos';
import type { Celebrations } from './useCelebrationPicture';

/** What the live tab is told about a match. Whatever hasn't been answered yet is undefined. */
export interface LiveMatchProps {
  match: Match;
  timeline?: readonly MatchMark[];
  detail?: MatchDetail | null;
  celebrations?: Celebrations | null;
  /** Of a finished match. */
  shots?: readonly MatchShot[] | null;
  clips?: readonly MatchVideo[] | null;
}
