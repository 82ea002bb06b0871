import type { MatchDetail } from '../../domain/clubs/footballRecords';
import { groupMatchStats } from '../stats/statGroups';

export const ROOM_TAB_LABELS = {
  live: '📣 Live',
  chat: '💬 Chat',
  lineups: '👕 Line-ups',
  stats: '📊 Stats',
  insights: '🔬 Insights',
} as const;
export type RoomTab = keyof typeof ROOM_TAB_LABELS;

interface Situation {
  /** Finished, or it must be by now. */
  over: boolean;
  finished: boolean;
  detail?: Pick<MatchDetail, 'lineups' | 'stats'> | null;
}

/** The sections that a room has. Once a match is over, whatever is missing won't come any more. */
export const roomTabs = ({ over, finished, detail }: Situation): RoomTab[] => [
  'live',
  'chat',
  ...(!over || detail?.lineups ? (['lineups'] as const) : []),
  ...(!over || groupMatchStats(detail?.stats).total > 0 ? (['stats'] as const) : []),
  ...(finished ? (['insights'] as const) : []),
];
