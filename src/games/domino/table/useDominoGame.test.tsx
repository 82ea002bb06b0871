// @vitest-environment happy-dom
import { render } from 'preact';
import { useRef } from 'preact/hooks';
import { afterEach, expect, test, vi } from 'vitest';
import { readHeldRolesWith } from '../../../core/session/heldRoles';
import type { Role } from '../../../domain/people/roles';
import type { GameHost } from '../../gameHost';
import { useDominoGame } from './useDominoGame';

// Unmounting runs the hook's cleanup, which ends the game before the next case.
afterEach(() => render(null, document.body));

/**
 * Every online call gets the same answer. The cast is needed because only some of a host's members
 * are here.
 */
const hostWith = (roles: string[], answer: object): GameHost =>
  ({
    user: { name: 'Sabine', isAdmin: false, roles },
    online: { getToken: async () => 'token', call: async () => ({ json: answer }) },
    leave() {},
    link: String,
  }) as unknown as GameHost;

// Vitest moves this above the imports, so the mock is in place before the hook's modules load.
vi.mock('../../../core/session/secureSession', () => ({ secureClaims: async () => ({}) }));

// After the refusal, a player with roles gets a note and no online button, and the roles held now
// decide which note. Without any roles there is no note, and the button stays.
test.each<[string, Role[], Role[], string, number]>([
  ['new', ['gametester'], ['gametester'], 'new_role', 0],
  ['taken away', ['gametester'], [], 'no_access', 0],
  ['missing', [], [], 'null', 1],
])('a player whose role is %s', async (_, roles, now, note, roads) => {
  readHeldRolesWith(async () => now);
  const host = hostWith(roles, { ok: false, error: 'not_allowed' });
  const Game = () => {
    const stage = useRef<HTMLDivElement>(null);
    const game = useDominoGame(stage, host, '');
    return <div ref={stage} data-state={game.state} data-note={String(game.note)} />;
  };
  render(<Game />, document.body);
  const { dataset } = document.querySelector<HTMLElement>('[data-state]')!;
  // Opening imports the game's real modules, which can take far longer than the usual wait.
  await vi.waitFor(() => expect(dataset.state).toBe('open'), 20_000);
  await vi.waitFor(() => expect(dataset.note).toBe(note));
  expect(document.querySelectorAll('[data-act=online]')).toHaveLength(roads);
});
