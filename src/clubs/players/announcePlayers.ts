/** For live alerts, which tell the goals of followed players. */
export const announcePlayersChanged = (): void => {
  window.dispatchEvent(new Event('trovalo:players-changed'));
};
