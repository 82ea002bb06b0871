import { createExtra } from '../motion/extra';

/** The screens of tables with friends. Somebody who plays against bots never loads them. */
export const friends = createExtra(() => import('./friendsScreens'));
