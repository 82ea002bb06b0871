import { childrenOf } from '../../../domain/base/childrenOf';
import type { OnError, Stop } from '../../../domain/base/dbAdapter';
import { isRecord } from '../../../domain/base/isRecord';
import { toList } from '../../../domain/base/toList';
import type {
  AiNote,
  HeadToHead,
  LiveFeedState,
  MatchDetail,
  MatchStats,
} from '../../../domain/clubs/footballRecords';
import type { MatchMark } from '../../../domain/match/match';
import { type FootballNodes, numberOrNull } from './footballNodes';

type Id = number | string;

const MAX_NOTE = 600;
const MARK_KINDS: readonly unknown[] = ['goal', 'pen', 'og', 'yellow', 'red'];
const SOFA_ID = /^\d{4,12}$/;

const hasNameAndSide = (mark: MatchMark): boolean =>
  Boolean(mark.name) && (mark.side === 'home' || mark.side === 'away');

const readGoals = (node: unknown): Record<string, MatchMark[]> => {
  const goals: Record<string, MatchMark[]> = {};
  for (const [matchId, events] of childrenOf(node)) {
    const scored = toList<MatchMark>(isRecord(events) ? events.goals : null).filter(hasNameAndSide);
    if (scored.length) goals[matchId] = scored;
  }
  return goals;
};

/** What is known about one match, before, during and after it. */
export const createMatchReads = (nodes: FootballNodes) => ({
  fetchH2H: async (matchId: Id): Promise<HeadToHead | null> => {
    const record = await nodes.one('h2h', matchId);
    if (!isRecord(record) || record.empty || !record.total) return null;
    return { ...record, matches: toList(record.matches) } as unknown as HeadToHead;
  },

  fetchAI: async (matchId: Id): Promise<AiNote | null> => {
    const note = await nodes.one('ai', matchId);
    if (!isRecord(note) || typeof note.text !== 'string' || !note.text.trim()) return null;
    const { kind, text, ts } = note;
    if (kind !== 'preview' && kind !== 'recap') return null;
    return { kind, text: text.slice(0, MAX_NOTE), ts: numberOrNull(ts) };
  },

  fetchSDetail: async (matchId: Id): Promise<MatchStats | null> => {
    const detail = await nodes.one('sdetail', matchId);
    if (!isRecord(detail) || !detail.final) return null;
    const { stats, shots, graph, inc, best, ts } = detail;
    if (!Array.isArray(stats) && !Array.isArray(shots)) return null;
    return {
      stats: toList(stats),
      shots: toList(shots),
      graph: toList(graph),
      inc: toList(inc),
      best: isRecord(best) ? best : {},
      ts: numberOrNull(ts),
    };
  },

  /** The goals of all current matches, each for the side that it counts for. */
  subscribeEvents: (
    onGoals: (goals: Record<string, MatchMark[]>) => void,
    onError?: OnError,
  ): Stop => nodes.watchAll('events/data', node => onGoals(readGoals(node)), onError),

  /** Goals and cards of one match, each on the player's own side. */
  subscribeTimeline: (
    matchId: Id,
    onMarks: (marks: MatchMark[]) => void,
    onError?: OnError,
  ): Stop =>
    nodes.watchOne(
      'events/data',
      matchId,
      node => {
        const marks = toList<MatchMark>(isRecord(node) ? node.timeline : null);
        onMarks(marks.filter(mark => hasNameAndSide(mark) && MARK_KINDS.includes(mark.kind)));
      },
      onError,
    ),

  subscribeDetail: (
    matchId: Id,
    onDetail: (detail: MatchDetail | null) => void,
    onError?: OnError,
  ): Stop =>
    nodes.watchOne(
      'events/detail',
      matchId,
      node => onDetail(isRecord(node) ? (node as MatchDetail) : null),
      onError,
    ),

  /** The match's number at the source of its statistics. */
  fetchSofaId: async (matchId: Id): Promise<string | null> => {
    const ids = await nodes.one('idmap', matchId).catch(() => null);
    const id = String(isRecord(ids) ? ids.sf : '');
    return SOFA_ID.test(id) ? id : null;
  },

  /** The state of a league's live feed. */
  fetchLiveFeed: async (leagueId: Id): Promise<LiveFeedState | null> => {
    const state = await nodes.one('meta/livefeed', leagueId).catch(() => null);
    return isRecord(state) ? (state as LiveFeedState) : null;
  },
});
