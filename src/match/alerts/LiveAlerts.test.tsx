// @vitest-environment happy-dom
import { render } from 'preact';
import { act } from 'preact/test-utils';
import { expect, test, vi } from 'vitest';
import { followLine } from '../../core/line/line';
import type { openAlertDesk } from './alertDesk';
import { LiveAlerts } from './LiveAlerts';

let sources: Parameters<typeof openAlertDesk>[0];
vi.mock('./alertDesk', () => ({
  openAlertDesk: (given: typeof sources) => {
    sources = given;
    return { stop: () => {} };
  },
}));

test('followed players who were lost with the line raise alerts once the line is back', async () => {
  let tell!: (connected: boolean) => void;
  followLine(watch => {
    tell = watch;
  });
  const players = [{ name: 'Salah' }];
  const fetchFollowedPlayers = vi.fn(async () => players);
  fetchFollowedPlayers.mockRejectedValueOnce(new Error('offline'));
  const social = { fetchFollowedPlayers } as never;
  const alerts = <LiveAlerts matchesRepo={{} as never} social={social} user={{}} name="Lina" />;
  await act(() => render(alerts, document.createElement('div')));
  expect(sources.players()).toEqual([]);
  tell(true);
  await expect.poll(() => sources.players()).toEqual(players);
});
