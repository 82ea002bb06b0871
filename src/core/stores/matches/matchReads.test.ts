import { expect, test, vi } from 'vitest';
import { createMemoryAdapter } from '../../../domain/base/memoryAdapter';
import { createMatchesService } from '../matchesService';

const serviceWith = (cache_v2: unknown) => createMatchesService(createMemoryAdapter({ cache_v2 }));

test('everything about one match', async () => {
  const duel = { date: '2025-01-01', home: 'A', away: 'B', hg: 1, ag: 0 };
  const shot = { k: 'goal', s: 0, m: 5, n: 'Omar', x: 0, y: 50 };
  const matches = serviceWith({
    h2h: { 501: { total: 1, matches: [duel] }, 502: { empty: true } },
    ai: { 501: { kind: 'recap', text: 'x'.repeat(700) }, 502: { kind: 'joke', text: 'x' } },
    sdetail: { 501: { final: true, shots: [shot] }, 502: { shots: [shot] } },
    idmap: { 501: { sf: 12_345 }, 502: { sf: '12/34' } },
    meta: { livefeed: { 2021: { espn: 5 } } },
  });
  expect(await matches.fetchH2H(501)).toEqual({ total: 1, matches: [duel] });
  expect((await matches.fetchAI(501))?.text).toHaveLength(600);
  expect(await matches.fetchSDetail(501)).toEqual({
    stats: [],
    shots: [shot],
    graph: [],
    inc: [],
    best: {},
    ts: null,
  });
  expect(await matches.fetchSofaId(501)).toBe('12345');
  expect(await matches.fetchLiveFeed(2021)).toEqual({ espn: 5 });
  const { fetchH2H, fetchAI, fetchSDetail, fetchSofaId } = matches;
  const unusable = [fetchH2H, fetchAI, fetchSDetail, fetchSofaId].map(read => read(502));
  expect(await Promise.all(unusable)).toEqual([null, null, null, null]);
});

test('goals and cards arrive as they happen', async () => {
  const goal = { kind: 'og', side: 'home', name: 'Omar', min: 5 };
  const card = { kind: 'red', side: 'away', name: 'Sami', min: 9 };
  const timeline = [
    { ...goal, side: 'away' },
    card,
    { ...card, kind: 'dance' },
    { ...card, name: '' },
  ];
  const matches = serviceWith({
    events: {
      data: { 501: { goals: [goal, { ...goal, side: 'left' }], timeline }, 502: { timeline } },
      detail: { 501: { stats: [{ label: 'Corners', home: 1, away: 2 }] } },
    },
  });
  const [goals, marks, detail] = [vi.fn(), vi.fn(), vi.fn()];
  matches.subscribeEvents(goals);
  matches.subscribeTimeline(501, marks);
  matches.subscribeDetail(501, detail);
  await vi.waitFor(() => expect(detail).toHaveBeenCalledWith({ stats: [expect.anything()] }));
  expect(goals).toHaveBeenCalledWith({ 501: [goal] });
  expect(marks).toHaveBeenCalledWith(timeline.slice(0, 2));
});
