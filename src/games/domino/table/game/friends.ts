import { createExtra } from '../motion/extra';

/** The screens of tables with friends. Whoever plays bots does without them. */
export const friends = createExtra(() => import('./friendsScreens'));
