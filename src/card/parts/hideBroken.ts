/** A picture or clip that can't be loaded leaves no broken frame behind. */
export const hideBroken = ({ currentTarget }: { currentTarget: HTMLElement }): void => {
  currentTarget.style.display = 'none';
};
