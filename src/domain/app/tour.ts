export const TOUR_STEPS = [
  {
    id: 'avatar',
    title: 'Pick your look',
    text: 'Choose a ready-made avatar or upload your own photo.',
  },
  {
    id: 'favourites',
    title: 'Your favourites',
    text: 'Tap the clubs and players you support (up to 25 of each) to find them fast.',
  },
  {
    id: 'interests',
    title: 'What you like',
    text: 'Pick a few interests and write a short bio. All of this is optional.',
  },
] as const;
export type TourStepId = (typeof TOUR_STEPS)[number]['id'];

/** Where the device remembers that this person finished ("done") or left ("skipped") the tour. */
export const tourKey = (name: string): string => `trovalo:tour:${name}`;

/** Raised on the window to show the tour again. */
export const OPEN_TOUR_EVENT = 'trovalo:open-tour';
