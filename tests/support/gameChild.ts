import { createGame } from '../../backend/game';

/** The program behind `startGameProcess`. */
process.on('disconnect', () => process.exit());
const game = await createGame(JSON.parse(process.argv[2] ?? '{}'));
process.on('message', (path: string) => process.send?.(game.database.read(path) ?? null));
process.send?.({ origin: game.origin, port: game.port, people: game.people });
