import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { createGame } from '../../../backend/game';

/** The app in a program of its own, so that its memory and its processor time are the server's alone. */

export interface Usage {
  /** Processor time so far, in ms. */
  cpu: number;
  /** Memory in bytes. */
  memory: number;
  /**
   * The longest that everybody waited while one piece of work was done, since the last question; in ms of processor time,
   * which other programs on the machine don't stretch.
   */
  longest: number;
}

const dataDir = await mkdtemp(join(tmpdir(), 'trovalo-bench-'));
const game = await createGame({
  dataDir,
  startAt: Date.parse('2027-03-06T15:00:00Z'),
  seed: 7,
  // Behind a proxy, each request names the address that it comes from.
  publicOrigin: 'http://localhost',
});

const cpuMs = (): number => {
  const { user, system } = process.cpuUsage();
  return (user + system) / 1000;
};
let longest = 0;
let last = cpuMs();
setInterval(() => {
  const now = cpuMs();
  longest = Math.max(longest, now - last);
  last = now;
}, 2).unref();

process.on('message', async (order: 'usage' | string[]) => {
  if (order === 'usage') {
    process.send!({ cpu: cpuMs(), memory: process.memoryUsage().rss, longest } satisfies Usage);
    longest = 0;
    return;
  }
  await Promise.all(order.map(name => game.accounts.ensure(name, { password: name })));
  process.send!('done');
});
process.on('disconnect', async () => {
  await game.stop();
  await rm(dataDir, { recursive: true, force: true });
  process.exit(0);
});
process.send!(game.port);
