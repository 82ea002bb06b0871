import { DominoBots } from '../bots';
import { DominoEngine } from '../engine';
import { DominoLayout } from '../layout';
import { DominoLocal } from '../localTransport';
import { DominoRoom } from '../room';
import { DominoMeta } from '../stats';
import { DominoBanter2 } from '../talk/banter2';
import { DominoBanter } from '../talk/catalogue';
import { DominoTalk } from '../talk/reader';
import { DominoVoice } from '../talk/voicePacks';
import { DominoGame } from './DominoGame';
import { DominoUI } from './DominoUI';
import { DominoHandImg } from './motion/handPictures';
import { DominoAudio } from './sound/audio';
import { ar } from './texts/ar';
import { DominoI18n } from './texts/i18n';

/** The game's modules by the names under which pages know them, in the order in which they are registered. */
const MODULES = {
  DominoEngine,
  DominoBots,
  DominoRoom,
  DominoLayout,
  DominoAudio,
  DominoHandImg,
  DominoBanter2,
  DominoVoice,
  DominoBanter,
  DominoTalk,
  DominoI18n,
  DominoMeta,
  DominoLocal,
  DominoUI,
  DominoGame,
};

/** For hosts and the console; the game itself imports what it needs. */
export const registerGlobals = (page: object = globalThis): void => {
  DominoI18n.learn('ar', ar);
  for (const lang of DominoI18n.langs()) DominoI18n.learn(lang, DominoBanter.dict(lang));
  Object.assign(page, MODULES);
};
