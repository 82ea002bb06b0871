import * as gameStore from '../../../../core/stores/gameStore';
import * as gameHost from '../../../../games/gameHost';
import * as registry from '../../../../games/registry';
import { broken } from '../../broken';

const { GAMES } = registry;
const { createGameStore } = gameStore;

export default [
  broken('gamesSlot', 'everybody sees every game', registry, 'visibleGames', () => [...GAMES]),
  broken('gamesSlot', 'a game that comes soon has code', registry, 'GAMES', [
    { ...GAMES[0]!, stage: 'soon' },
  ]),
  broken('gamesSlot', 'a game saves where it likes', gameStore, 'createGameStore', db => ({
    scope: id => ({
      ...createGameStore(db).scope(id),
      get: path => db.get(path),
    }),
  })),
  broken('gamesSlot', 'tables share one chat', gameHost, 'tableRoomId', () => 'g-domino'),
];
