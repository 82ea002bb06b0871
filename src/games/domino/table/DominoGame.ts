import { DominoBots } from '../bots';
import { DominoEngine } from '../engine';
import { DominoRoom } from '../room';
import { mount } from './game/mount';
import { DominoAudio } from './sound/audio';
import { DominoI18n } from './texts/i18n';

/** The whole game as one object: what a host mounts, and the modules behind it. */
export const DominoGame = {
  mount,
  engine: DominoEngine,
  bots: DominoBots,
  room: DominoRoom,
  i18n: DominoI18n,
  audio: DominoAudio,
};

export default DominoGame;
