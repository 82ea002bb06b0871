import * as game from '../../../../games/domino/table/DominoGame';
import * as registry from '../../../../games/registry';
import { broken } from '../../broken';

const { DominoGame } = game;
const { engine, room } = DominoGame;

export default [
  broken('dominoLoads', 'every deal gives the first hand twice', game, 'DominoGame', {
    ...DominoGame,
    engine: {
      ...engine,
      newRound: (...deal) => {
        const round = engine.newRound(...deal);
        return { ...round, hands: [round.hands[1]!, ...round.hands.slice(1)] };
      },
    },
  }),
  broken('dominoLoads', 'tables start at another speed', game, 'DominoGame', {
    ...DominoGame,
    room: {
      ...room,
      create: (spec, now) => room.create({ ...spec, cfg: { pace: 'slow' } }, now),
    },
  }),
  broken('dominoLoads', 'no dominoes in the list', registry, 'GAMES', []),
];
