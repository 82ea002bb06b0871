import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { setTimeout as wait } from 'node:timers/promises';
import { setFlagsFromString } from 'node:v8';
import { runInNewContext } from 'node:vm';
import { createDatabase, type Database } from '../../backend/database/database';
import { openTreeStore } from '../../backend/database/treeStore';
import { createTables, type Tables } from '../../backend/tables/tables';
import { legalFor } from '../../src/games/domino/bots';
import { clientView } from '../../src/games/domino/room';
import { BOT_LEVELS, type BotLevel } from '../../src/games/domino/types';
import { type Figures, median } from '../figures';

const FEW = 10;
const MANY = 1000;
const MEASURED_MS = 4000;
const PROBE_MS = 20;
/** How often a person looks at the table, and plays when it is their turn. */
const THINK_MS = 2500;
const MINUTE = 60_000;

setFlagsFromString('--expose_gc');
const collectGarbage = runInNewContext('gc') as () => void;

const usedMegabytes = (): number => {
  collectGarbage();
  return process.memoryUsage().heapUsed / 2 ** 20;
};

interface World {
  database: Database;
  tables: Tables;
  skip(ms: number): Promise<void>;
}

interface Player {
  name: string;
  roomId: string;
}

/** Changes so far, as the tables count them. */
const stepsOf = ({ database }: World, players: readonly Player[]): number =>
  players.reduce((sum, { roomId }) => {
    const pub = JSON.parse(String(database.read(`game_domino/rooms/${roomId}/pub`)));
    return sum + pub.seq;
  }, 0);

const sitDown = async ({ tables }: World, name: string, botLevel: BotLevel): Promise<Player> => {
  const cfg = { botLevel, turnSeconds: 90, banter: 'spicy' };
  const { roomId } = await tables.create(name, cfg);
  const started = await tables.command(name, roomId, { type: 'start' });
  if (!started.ok) throw new Error(started.error);
  return { name, roomId: roomId! };
};

const playOn = async ({ database, tables }: World, { name, roomId }: Player): Promise<void> => {
  const pub = JSON.parse(String(database.read(`game_domino/rooms/${roomId}/pub`)));
  if (pub.phase === 'roundEnd' || pub.phase === 'gameEnd') {
    await tables.command(name, roomId, { type: 'continue' });
  } else if (pub.round.turn === 0) {
    const hand = JSON.parse(String(database.read(`game_domino/hands/${roomId}/${name}`)));
    const move = legalFor(clientView(pub, hand, name).round!)[0];
    if (move) await tables.command(name, roomId, { type: 'play', ...move });
  }
};

/** Tables with one person and three bots each, at their normal pace; answers how long a command takes, in ms. */
const measure = async (world: World, count: number, level: BotLevel) => {
  const before = usedMegabytes();
  const players = await Promise.all(
    Array.from({ length: count }, (_, place) => sitDown(world, `${level}${place}`, level)),
  );
  const persons = players.map(player => {
    const look = (): void => void playOn(world, player);
    return setTimeout(() => {
      look();
      persons.push(setInterval(look, THINK_MS));
    }, Math.random() * THINK_MS);
  });
  await wait(THINK_MS);

  const times: number[] = [];
  const stepsBefore = stepsOf(world, players);
  const end = performance.now() + MEASURED_MS;
  for (let probe = 0; performance.now() < end; probe++) {
    const { name, roomId } = players[probe % count]!;
    // A command that arrives while a bot thinks waits for it, so the time runs from when it was due.
    const due = performance.now() + PROBE_MS;
    await wait(PROBE_MS);
    await world.tables.command(name, roomId, { type: 'ready', ready: true });
    times.push(performance.now() - due);
  }
  const steps = stepsOf(world, players) - stepsBefore - times.length;
  const megabytes = usedMegabytes() - before;
  for (const person of persons) clearTimeout(person);
  await Promise.all(
    players.map(({ name, roomId }) => world.tables.command(name, roomId, { type: 'leave' })),
  );
  await world.skip(5);
  await world.skip(2 * MINUTE);
  return { time: median(times), megabytes, steps: (steps * 1000) / MEASURED_MS };
};

/** What 1,000 tables with friends cost the server, beside 10. */
export default async function tables(): Promise<Figures> {
  const folder = await mkdtemp(join(tmpdir(), 'trovalo-bench-'));
  const tree = await openTreeStore(folder);
  let skipped = 0;
  const clock = (): number => Date.now() + skipped;
  const database = createDatabase(tree, clock);
  const world: World = {
    database,
    tables: createTables(database, clock),
    skip: async ms => {
      skipped += ms;
      await world.tables.catchUp();
    },
  };
  const figures: Figures = {};
  for (const level of BOT_LEVELS) {
    const few = await measure(world, FEW, level);
    const many = await measure(world, MANY, level);
    figures[`ms a command takes at one of 10 tables, ${level}`] = few.time;
    figures[`times as long at one of 1,000 tables, ${level}`] = {
      is: many.time / few.time,
      most: 3,
    };
    figures[`steps a second that 1,000 tables take, ${level}`] = many.steps;
    figures[`MB for 100 tables, ${level}`] = { is: many.megabytes / (MANY / 100), most: 15 };
  }
  const left = ['game_domino/rooms', 'game_domino/hands', 'server_private/domino'];
  figures['records left of closed tables'] = {
    is: left.flatMap(database.keys).length,
    most: 0,
  };
  world.tables.close();
  await tree.close();
  await rm(folder, { recursive: true });
  return figures;
}
