/** What stands around the pages, fetched as one once the first picture is there. */
export { NotificationBell } from '../alerts/inbox/NotificationBell';
export { DeniedBanner } from './DeniedBanner';
export { PopUps } from './PopUps';
