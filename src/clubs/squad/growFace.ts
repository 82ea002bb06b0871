import { mediaMatches, REDUCED_MOTION } from '../../effects/device';
import './growFace.css';

/** A page marks the face that another one grows into with this attribute. */
const LANDING = 'data-face';
/** What this transition calls the face, before and after. */
const NAME = 'player-face';
/** Nobody waits longer than this for a page that is slow to come. */
const PATIENCE_MS = 500;
const LOOK_EVERY_MS = 16;

const landing = async (): Promise<HTMLElement | null> => {
  const until = Date.now() + PATIENCE_MS;
  while (Date.now() < until) {
    const face = document.querySelector<HTMLElement>(`#page [${LANDING}]`);
    if (face) return face;
    // No frames are drawn meanwhile, so there are none to count.
    await new Promise(done => setTimeout(done, LOOK_EVERY_MS));
  }
  return null;
};

/** Opens a player's page; the face grows out of the card into it. */
export const growFace = (face: HTMLElement | null | undefined, open: () => void): void => {
  const isCalm = mediaMatches(REDUCED_MOTION);
  if (!face || isCalm || !document.startViewTransition) {
    open();
    return;
  }
  face.style.viewTransitionName = NAME;
  let grown: HTMLElement | null = null;
  const transition = document.startViewTransition(async () => {
    face.style.viewTransitionName = '';
    open();
    grown = await landing();
    if (grown) grown.style.viewTransitionName = NAME;
  });
  const letGo = (): void => {
    if (grown) grown.style.viewTransitionName = '';
  };
  // A hidden page skips the transition, and the player's page is open all the same.
  transition.ready.catch(() => {});
  transition.finished.then(letGo, letGo);
};
