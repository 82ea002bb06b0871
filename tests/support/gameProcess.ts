import { type ChildProcess, fork } from 'node:child_process';
import { once } from 'node:events';
import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { GameOptions } from '../../backend/game';
import type { SignIn } from '../../backend/opening/people';

interface Started {
  origin: string;
  port: number;
  people: SignIn[];
}

/** A game in a process of its own, which can be killed in the middle of its work. */
export const startGameProcess = async (startAt: number) => {
  const dataDir = await mkdtemp(join(tmpdir(), 'trovalo-killed-'));
  const pageFolder = process.env.PAGE_FOLDER || 'dist';
  let child: ChildProcess;
  const answer = async <T>(): Promise<T> => (await once(child, 'message'))[0];
  const start = (options: Partial<GameOptions>): Promise<Started> => {
    const all = JSON.stringify({ dataDir, pageFolder, seed: 1, ...options });
    const program = join(import.meta.dirname, 'gameChild.ts');
    child = fork(program, [all], { execArgv: ['--import', 'tsx'] });
    return answer();
  };
  const kill = async (): Promise<void> => {
    const exit = once(child, 'exit');
    if (child.kill('SIGKILL')) await exit;
  };
  const { origin, port, people } = await start({ startAt });
  return {
    origin,
    people,
    kill,
    /** On the same port, with what the killed one had stored. */
    restart: (now: number) => start({ startAt: now, port }),
    /** What the running one has stored. */
    read: (path: string): Promise<unknown> => {
      const value = answer();
      child.send(path);
      return value;
    },
    end: async () => {
      await kill();
      await rm(dataDir, { recursive: true, force: true });
    },
  };
};
