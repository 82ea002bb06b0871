import { DominoBots } from './bots';
import { DominoEngine } from './engine';
import { DominoLayout } from './layout';
import { DominoLocal } from './localTransport';
import { DominoRoom } from './room';
import { DominoMeta } from './stats';
import { DominoBanter2 } from './talk/banter2';
import { DominoBanter } from './talk/catalogue';
import { DominoTalk } from './talk/reader';
import { DominoVoice } from './talk/voicePacks';

/** The game's modules by the names that the page knows them by, in the order they are registered. */
const MODULES = {
  DominoEngine,
  DominoBots,
  DominoRoom,
  DominoLayout,
  DominoBanter2,
  DominoVoice,
  DominoBanter,
  DominoTalk,
  DominoMeta,
  DominoLocal,
};

/** For hosts and the console; the game itself imports what it needs. */
export const registerGlobals = (page: object = globalThis): void => {
  Object.assign(page, MODULES);
};
