/** What stands around the pages, fetched as one once the first picture is there. */
export { ClockBanner } from './ClockBanner';
export { DeniedBanner } from './DeniedBanner';
export { PopUps } from './PopUps';
export { UpdateBanner } from './UpdateBanner';
