import { addSheet } from '../look/injectStyles';
import look from '../look/saybox.css?inline';

/** All that a table needs to talk. It is twice as big as the rest of the game, so it is only loaded when wanted. */

addSheet('dm-css-talk', look);

export { DominoBanter } from '../../talk/catalogue';
export { DominoTalk } from '../../talk/reader';
export { calledName, spokenLine } from '../../talk/spokenLine';
export { ReplyChips } from './ReplyChips';
export { SayBox } from './SayBox';
